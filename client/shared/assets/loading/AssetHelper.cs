namespace Ordovan.Core.Helpers;

/// <summary>The front through which features load, copy and destroy assets. Nothing here throws: what cannot be had is null.</summary>
public class AssetHelper : BaseHelper, IUpdate
{
    readonly AssetSystem mAsset = new();

    public AssetHelper()
    {
        Init(mAsset);
        mAsset.OnSystemCreate();
    }

    public void Update() => mAsset.OnSystemUpdate();

    public object? LoadAsset(string path, VarStore? varStore = null) => mAsset.LoadAsset<object>(path);
    public T? LoadAsset<T>(string path, VarStore? varStore = null) where T : class => mAsset.LoadAsset<T>(path);
    public Sprite[] LoadAllSpriteAsset(string path, VarStore? varStore = null) => mAsset.LoadAllSpriteAsset(path);
    /// <summary>Of a picture sheet all pictures; elsewhere a path has one asset of a kind.</summary>
    public T[] LoadAllAsset<T>(string path, VarStore? varStore = null) where T : class => mAsset.LoadAllAsset<T>(path);
    public Shader? LoadShader(string strName) => mAsset.LoadShader(strName);

    /// <summary>The callback comes in a later frame, with null when there is no such asset.</summary>
    public void LoadAssetAsync(string path, AssetCallback? callback, VarStore? varStore = null) => mAsset.LoadAssetAsync<object>(path, callback, varStore);
    public void LoadAssetAsync<T>(string path, AssetCallback? callback, VarStore? varStore = null) where T : class =>
        mAsset.LoadAssetAsync<T>(path, callback, varStore);

    /// <inheritdoc cref="AssetSystem.LoadAssetAsyncProgress"/>
    public Request? LoadAssetAsyncProgress(string path, AssetCallback? callback, VarStore? varStore, out ResLoader.AsyncType type) =>
        mAsset.LoadAssetAsyncProgress(path, callback, varStore, out type);

    /// <summary>Starts a scene by its build index; the callback hears of it in every frame until it is there.</summary>
    public void LoadSceneAsync(int index, SceneLoadCallback? callback) => mAsset.LoadSceneAsync(index, callback);

    public void UnLoadAsset(object? asset) => Assets.Unload(asset);
    public void UnloadUnusedAssets() => Assets.UnloadUnused();

    /// <summary>A configuration table of the caller's own; null when it is missing or damaged.</summary>
    public Serializer? LoadSerializer(string path, VarStore? varStore = null) => ReadTable(path, LoadAsset<TextAsset>(path));

    public void LoadSerializerAsync(string path, OnSerializerLoaded callback, VarStore? varStore = null) =>
        LoadAssetAsync<TextAsset>(path, (file, name, store) =>
        {
            var table = ReadTable(name, file as TextAsset);
            if (callback.Target is null || SafeHelper.IsTargetValid(callback.Target)) callback(name, table, store);
        }, varStore ?? VarStore.CreateVarStore());

    /// <summary>The same for a large table, whose rows are read beside the frames.</summary>
    public Task<Serializer?> ReadSerializer(string path)
    {
        var file = LoadAsset<TextAsset>(path);
        Assets.Unload(file);
        return Underway.Add(Task.Run(() => file is null ? null : TableFile.Read(path, file.Bytes)));
    }

    public void UnLoadSerializer(Serializer? table) => table?.Destroy();

    public object? Instantiate(EngineObject oPrefab) => EngineObject.Copy(oPrefab);
    public SceneObject? Instantiate(SceneObject oPrefab, Transform? parent) => EngineObject.Copy(oPrefab, parent);

    public SceneObject? Instantiate(SceneObject? oPrefab, Vector3 vPosition, Quaternion qRotation)
    {
        try
        {
            var copy = EngineObject.Copy(oPrefab ?? throw new ArgumentNullException(nameof(oPrefab)));
            copy.Transform.Position = vPosition;
            copy.Transform.Rotation = qRotation;
            return copy;
        }
        catch (Exception e)
        {
            LogHelper.LogWarning("AssetHelper::Instantiate = ", e.Message, " oPrefab = ", oPrefab?.Name);
            return null;
        }
    }

    /// <summary>At the end of the frame.</summary>
    public void Destroy(EngineObject? oObject) => EngineObject.Destroy(oObject);
    public void DestroyImmediate(EngineObject? oObject) => EngineObject.DestroyNow(oObject);

    /// <summary>The file has done its work once the table is read.</summary>
    static Serializer? ReadTable(string path, TextAsset? file)
    {
        if (file == null) return null;
        var table = TableFile.Read(path, file!.Bytes);
        Assets.Unload(file);
        return table;
    }
}
