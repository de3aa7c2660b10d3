namespace Ordovan.Core.Helpers;

public sealed class AssetHelper
{
    public object? LoadAsset(string path, VarStore? args = null) => Assets.Load(path);
    public T? LoadAsset<T>(string path, VarStore? args = null) where T : class => Assets.Load<T>(path);

    /// <summary>Calls back with null when there is no such asset.</summary>
    public void LoadAssetAsync(string path, AssetCallback callback, VarStore? args = null) => callback(LoadAsset(path), path, args);

    public void UnLoadAsset(object? asset) => Assets.Unload(asset);

    /// <summary>A configuration table of the caller's own; null when it is missing or damaged.</summary>
    public Serializer? LoadSerializer(string path, VarStore? args = null)
    {
        if (LoadAsset<TextAsset>(path) is not { } file) return null;
        var table = TableFile.Read(path, file.Bytes);
        UnLoadAsset(file);
        return table;
    }

    public void LoadSerializerAsync(string path, OnSerializerLoaded callback, VarStore? args = null) =>
        LoadAssetAsync(path, (_, name, store) => callback(name, LoadSerializer(name), store), args ?? VarStore.CreateVarStore());

    public void UnLoadSerializer(Serializer? table) => table?.Destroy();
}
