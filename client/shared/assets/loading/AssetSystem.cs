namespace Ordovan.Core.Asset;

/// <summary>
/// The loading of assets by path, without extension: from a patch's bundle if it has the asset, otherwise from the
/// files shipped with the game. Simultaneous requests for one path in a bundle share a single load.
/// </summary>
public sealed partial class AssetSystem : ISystem
{
    readonly Dictionary<string, LoadingInfo> mLoadMapping = [];
    readonly ResourceLoadAsync mLoadAsync = new();
    readonly Dictionary<string, Shader> mResShaderDic = [];

    public override void OnSystemCreate() => SetPrior(SystemPrior.PRIOR_HIGH);

    public T? LoadAsset<T>(string path)
        where T : class
    {
        if (IsEmpty(path, "LoadAsset"))
            return null;
        if (!BundleHelper.IsContainAsset(path))
            return Assets.Load<T>(path);
        T? asset = null;
        BundleHelper.LoadAsset<T>(path, (result, _) => asset = result as T, asynchronous: false);
        return asset;
    }

    public Sprite[] LoadAllSpriteAsset(string path) =>
        IsEmpty(path, "LoadAllAsset") ? [] : LoadAsset<Sprite[]>(path) ?? [];

    /// <summary>Returns a shader by its name, from a patch if possible.</summary>
    public Shader? LoadShader(string name) =>
        IsEmpty(name, "LoadAsset") ? null : FindPatchedShader(name) ?? Assets.Shader(name);

    public void LoadAssetAsync<T>(string path, AssetCallback? callback, VarStore? varStore)
        where T : class
    {
        if (string.IsNullOrEmpty(path))
            return;
        if (BundleHelper.IsContainAsset(path))
            JoinOrStartLoad<T>(path, callback, varStore);
        else
            mLoadAsync.Load<T>(path, callback, varStore);
    }

    /// <summary>
    /// Loads an asset and returns the request, so that the caller can show the progress. Returns null if loading can't
    /// start. The callback only runs for assets from bundles. For an asset that was shipped with the game, the caller
    /// takes the result from the request.
    /// </summary>
    public Request? LoadAssetAsyncProgress(
        string path,
        AssetCallback? callback,
        VarStore? varStore,
        out ResLoader.AsyncType type
    )
    {
        type = ResLoader.AsyncType.Resourece;
        if (string.IsNullOrEmpty(path))
            return null;
        if (!BundleHelper.IsContainAsset(path))
            return Assets.LoadAsync(path);
        type = ResLoader.AsyncType.AB;
        return JoinOrStartLoad<object>(path, callback, varStore)?.resReq;
    }

    public override void OnSystemUpdate() => mLoadAsync.Update();

    /// <summary>Cancels all running loads. Their callbacks never run.</summary>
    public override void OnSystemUnload()
    {
        mLoadAsync.UnLoad();
        mLoadMapping.Clear();
        mResShaderDic.Clear();
        BundleHelper.ClearAllDepends();
    }

    public override void OnSystemDestroy() => OnSystemUnload();

    /// <summary>
    /// Returns the running load of this path, or starts one. Returns null if the load has already ended with an error.
    /// All callbacks have run in that case.
    /// </summary>
    LoadingInfo? JoinOrStartLoad<T>(string path, AssetCallback? callback, VarStore? varStore)
        where T : class
    {
        if (mLoadMapping.TryGetValue(path, out var load))
        {
            load.Add(callback, varStore);
            return load;
        }
        mLoadMapping[path] = load = LoadingInfo.CreateInfo(path);
        load.Add(callback, varStore);
        return BundleHelper.LoadAsset<T>(path, OnAssetLoaded, asynchronous: true, load) ? load : null;
    }

    void OnAssetLoaded(object? asset, string path)
    {
        // The load is missing from the list if all loads were cancelled in the meantime.
        if (!mLoadMapping.Remove(path, out var load))
            return;
        load.Finish(asset);
        load.Destroy();
    }

    Shader? FindPatchedShader(string name)
    {
        const string folder = "shaders/";
        if (mResShaderDic.TryGetValue(name, out var cachedShader))
            return cachedShader;
        if (!BundleHelper.IsContainAsset(folder + name) || LoadAsset<TextAsset>(folder + name) is not { } source)
            return null;
        var shader = new Shader(name, source.Text);
        mResShaderDic[name] = shader;
        return shader;
    }

    static bool IsEmpty(string path, string operation)
    {
        if (!string.IsNullOrEmpty(path))
            return false;
        LogHelper.LogWarning(operation, " fileName is empty!");
        return true;
    }
}
