namespace Ordovan.Core.Asset;

/// <summary>
/// A running load from a bundle, with the callbacks of everyone who requested it. Finished instances are reused.
/// </summary>
public sealed class LoadingInfo
{
    const int miMaxLoadCount = 20;
    static readonly Stack<LoadingInfo> mLoadInfos = new(miMaxLoadCount);

    readonly List<(AssetCallback Call, VarStore? Store)> callback = [];

    LoadingInfo() { }

    public string strFileName { get; private set; } = "";
    public Request? resReq { get; set; }

    /// <summary>Returns an instance for a load of this path, and reuses a finished one if possible.</summary>
    public static LoadingInfo CreateInfo(string path)
    {
        var load = mLoadInfos.TryPop(out var usedLoad) ? usedLoad : new();
        load.strFileName = path;
        return load;
    }

    public void Add(AssetCallback? call, VarStore? varStore)
    {
        if (call is not null)
            callback.Add((call, varStore));
    }

    /// <summary>Runs all callbacks. Skips those whose owner has been destroyed, and goes on when one throws.</summary>
    public void Finish(object? asset)
    {
        for (var i = 0; i < callback.Count; i++)
        {
            var (call, store) = callback[i];
            if (call.Target is not null && !SafeHelper.IsTargetValid(call.Target))
                continue;
            try
            {
                call(asset, strFileName, store);
            }
            catch (Exception e)
            {
                LogHelper.LogError("Asset[", strFileName, "]callback Error!", e);
            }
        }
    }

    /// <summary>Clears this instance and keeps it for reuse.</summary>
    public void Destroy()
    {
        strFileName = "";
        callback.Clear();
        resReq = null;
        if (mLoadInfos.Count < miMaxLoadCount)
            mLoadInfos.Push(this);
    }
}
