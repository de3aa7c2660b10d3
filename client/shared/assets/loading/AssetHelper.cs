namespace Ordovan.Core.Helpers;

/// <summary>
/// Loads, copies and destroys assets for all features. Methods that load a single asset return null if it doesn't
/// exist. Only methods that load in the background use their parameter "varStore": they pass it to the callback.
/// </summary>
public partial class AssetHelper : BaseHelper, IUpdate
{
    readonly AssetSystem mAsset = new();

    public AssetHelper()
    {
        Init(mAsset);
        mAsset.OnSystemCreate();
    }

    public void Update() => mAsset.OnSystemUpdate();

    public object? LoadAsset(string path, VarStore? varStore = null) => mAsset.LoadAsset<object>(path);

    public T? LoadAsset<T>(string path, VarStore? varStore = null)
        where T : class => mAsset.LoadAsset<T>(path);

    public Sprite[] LoadAllSpriteAsset(string path, VarStore? varStore = null) => mAsset.LoadAllSpriteAsset(path);

    public Shader? LoadShader(string strName) => mAsset.LoadShader(strName);

    /// <summary>
    /// Loads an asset in the background, and then calls the callback. The asset is null if it couldn't be loaded.
    /// </summary>
    public void LoadAssetAsync(string path, AssetCallback? callback, VarStore? varStore = null) =>
        mAsset.LoadAssetAsync<object>(path, callback, varStore);

    /// <summary>
    /// Loads an asset in the background, and then calls the callback. Does nothing if the path is empty.
    /// </summary>
    public void LoadAssetAsync<T>(string path, AssetCallback? callback, VarStore? varStore = null)
        where T : class => mAsset.LoadAssetAsync<T>(path, callback, varStore);

    /// <inheritdoc cref="AssetSystem.LoadAssetAsyncProgress"/>
    public Request? LoadAssetAsyncProgress(
        string path,
        AssetCallback? callback,
        VarStore? varStore,
        out ResLoader.AsyncType type
    ) => mAsset.LoadAssetAsyncProgress(path, callback, varStore, out type);

    public void UnLoadAsset(object? asset) => Assets.Unload(asset);

    public void UnloadUnusedAssets() => Assets.UnloadUnused();

    /// <summary>
    /// Reads a configuration table that the caller then owns. Returns null when the file is missing or damaged.
    /// </summary>
    public Serializer? LoadSerializer(string path, VarStore? varStore = null) =>
        ReadTable(path, LoadAsset<TextAsset>(path));

    /// <summary>
    /// Loads a configuration table in the background. The callback gets null if that fails, and isn't called if its
    /// owner has been destroyed.
    /// </summary>
    public void LoadSerializerAsync(string path, OnSerializerLoaded callback, VarStore? varStore = null) =>
        LoadAssetAsync<TextAsset>(
            path,
            (file, name, store) =>
            {
                var table = ReadTable(name, file as TextAsset);
                if (callback.Target is null || SafeHelper.IsTargetValid(callback.Target))
                    callback(name, table, store);
            },
            varStore ?? VarStore.CreateVarStore()
        );

    /// <summary>Reads a large configuration table on a background thread.</summary>
    public Task<Serializer?> ReadSerializer(string path)
    {
        var file = LoadAsset<TextAsset>(path);
        Assets.Unload(file);
        return BackgroundWork.Add(Task.Run(() => file is null ? null : TableFile.Read(path, file.Bytes)));
    }

    public object? Instantiate(EngineObject oPrefab) => EngineObject.Copy(oPrefab);

    public SceneObject? Instantiate(SceneObject oPrefab, Transform? parent) => EngineObject.Copy(oPrefab, parent);

    /// <summary>Returns a copy at this position, or null if there is nothing to copy.</summary>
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

    /// <summary>Destroys an object at the end of the frame.</summary>
    public void Destroy(EngineObject? oObject) => EngineObject.Destroy(oObject);

    /// <summary>Reads the table and unloads its file, which isn't needed afterwards.</summary>
    static Serializer? ReadTable(string path, TextAsset? file)
    {
        if (file == null)
            return null;
        var table = TableFile.Read(path, file!.Bytes);
        Assets.Unload(file);
        return table;
    }
}
