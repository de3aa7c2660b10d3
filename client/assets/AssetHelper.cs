namespace Ordovan.Core.Helpers;

public sealed class AssetHelper : BaseHelper, IUpdate
{
    public override int Prior => SystemPrior.PRIOR_HIGH;
    public void Update() { }
    public void UnloadUnusedAssets() { }

    public object? LoadAsset(string strPath, VarStore? varStore = null) => Assets.Load(strPath);
    public Shader? LoadShader(string strName) => Assets.Shader(strName);
    public Sprite[] LoadAllSpriteAsset(string strPath, VarStore? varStore = null) => Assets.Sprites(strPath);
    public void LoadAssetAsync(string strFileName, AssetCallback? callback, VarStore? varStore = null) => callback?.Invoke(LoadAsset(strFileName, varStore), strFileName, varStore);

    public SceneObject? Instantiate(SceneObject? layout, Vector3 position, Quaternion rotation)
    {
        if (layout == null) return null;
        var copy = EngineObject.Copy(layout!);
        copy.Transform.Position = position;
        copy.Transform.Rotation = rotation;
        return copy;
    }
}
