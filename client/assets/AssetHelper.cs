/*
 * Passes loading, copying and destroying on to Assets and EngineObject, and handles the completion
 * of asynchronous loads itself. LoadAssetAsync puts each request in a list, and Update polls that
 * list and hands finished results to their callbacks, so nothing is delivered unless Update runs.
 * Configuration tables take the same routes, with TableFile turning the bytes of a text asset into
 * a Serializer.
 */
namespace Ordovan.Core.Helpers;

/// <summary>The front through which features load, copy and destroy assets.</summary>
public class AssetHelper : BaseHelper, IUpdate
{
    readonly List<(Request Request, string Path, AssetCallback? Callback, VarStore? Arguments)> loading = [];

    public object? LoadAsset(string path, VarStore? varStore = null) => Assets.Load(path);
    public T? LoadAsset<T>(string path, VarStore? varStore = null) where T : class => Assets.Load<T>(path);

    public void LoadAssetAsync(string path, AssetCallback? callback, VarStore? varStore = null) => loading.Add((Assets.LoadAsync(path), path, callback, varStore));

    public void UnLoadAsset(object? asset) => Assets.Unload(asset);

    /// <summary>A configuration table of the caller's own; null when it is missing or damaged.</summary>
    public Serializer? LoadSerializer(string path, VarStore? varStore = null)
    {
        if (LoadAsset<TextAsset>(path) is not { } file) return null;
        var table = TableFile.Read(path, file.Bytes);
        // The file is needed only until its bytes are read; the caller keeps the table and gives
        // it back through UnLoadSerializer.
        UnLoadAsset(file);
        return table;
    }

    /// <summary>
    /// The callback runs even when the result is not a TextAsset, and then gets a null table.
    /// </summary>
    public void LoadSerializerAsync(string path, OnSerializerLoaded callback, VarStore? varStore = null) =>
        LoadAssetAsync(path, (file, name, store) => callback(name, file is TextAsset text ? TableFile.Read(name, text.Bytes) : null, store), varStore ?? VarStore.CreateVarStore());

    public void UnLoadSerializer(Serializer? table) => table?.Destroy();

    public object? Instantiate(EngineObject oPrefab) => EngineObject.Copy(oPrefab);
    public void Destroy(EngineObject? oObject) => EngineObject.Destroy(oObject);
    public void DestroyImmediate(EngineObject? oObject) => EngineObject.DestroyNow(oObject);

    public Shader? LoadShader(string strName) => Assets.Shader(strName);
    public Sprite[] LoadAllSpriteAsset(string strPath, VarStore? varStore = null) => Assets.Sprites(strPath);

    public SceneObject? Instantiate(SceneObject? oPrefab, Vector3 vPosition, Quaternion qRotation)
    {
        if (oPrefab == null) return null;
        var copy = EngineObject.Copy(oPrefab!);
        copy.Transform.Position = vPosition;
        copy.Transform.Rotation = qRotation;
        return copy;
    }

    public void UnloadUnusedAssets() => Assets.UnloadUnused();

    public override int Prior => SystemPrior.PRIOR_HIGH;

    public void Update()
    {
        // The index moves on only past unfinished requests, because RemoveAt shifts the next entry
        // into the same slot: when entry 0 is removed, the old entry 1 is looked at next as entry
        // 0.
        for (var i = 0; i < loading.Count;)
        {
            var (request, path, callback, arguments) = loading[i];
            if (!request.Done) { i++; continue; }
            // Removed before the callback runs, so a callback that throws is not called again, and
            // one that starts another load merely appends to the list.
            loading.RemoveAt(i);
            // A null Target means a static method, which has no owner to check; otherwise the
            // result is dropped when the owner is no longer valid.
            if (callback is not null && (callback.Target is null || SafeHelper.IsTargetValid(callback.Target))) callback(request.Result, path, arguments);
        }
    }
}
