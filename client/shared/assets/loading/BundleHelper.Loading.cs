using System.Runtime.CompilerServices;

namespace Ordovan.Core.Helpers;

// The loading of assets from bundles. The loads from each bundle are counted, so that RemoveObjectsDepends can close a
// bundle that is no longer needed. Nothing calls that method yet.
public static partial class BundleHelper
{
    public delegate void OnLoadCallBack(object? asset, string path);

    /// <summary>A bundle that is being opened, and the callback for the asset in it.</summary>
    readonly record struct ABRequestInfo(
        string ABName,
        string OrignFileName,
        OnLoadCallBack? lCallback,
        Request ABRequest
    );

    static readonly List<ABRequestInfo> mABRequestInfoList = new(16);

    /// <summary>
    /// Opens the asset's bundle and all bundles that it depends on, then reads the asset, in the background if
    /// <paramref name="asynchronous"/> is set.
    /// </summary>
    /// <returns>False if no patch contains the asset. The callback has already run with null then.</returns>
    public static bool LoadAsset<T>(
        string path,
        OnLoadCallBack? callback,
        bool asynchronous,
        LoadingInfo? loading = null
    )
        where T : class
    {
        if (CheckAssetVaild(path, callback) is not { } entry)
            return false;
        foreach (var dependency in mABManifest!.NeededBy(entry.ABName))
            if (BundleCache.Open(dependency) is null)
                // "Could not load a required resource"
                LogHelper.LogError("A::LoadAsset 加载依赖资源失败strFileName：", path, "     strDepend:", dependency);
        // If the bundle can't be opened, the load below falls back to the shipped asset of the same path.
        if (BundleCache.Open(entry.ABName) is null)
            LogHelper.LogWarning("LoadAssetObject mMainAB is null");
        RefDepends(entry.ABName);
        if (!asynchronous)
        {
            var asset = Assets.Load<T>(path);
            PushObjects(asset, entry.ABName);
            callback?.Invoke(asset, path);
            return true;
        }
        var request = Assets.LoadAsync(path, typeof(T));
        mABRequestInfoList.Add(new(entry.ABName, path, callback, request));
        if (loading is not null)
            loading.resReq = request;
        return true;
    }

    /// <summary>Runs the callbacks of all finished background loads. Called once a frame.</summary>
    public static void Update()
    {
        for (var i = mABRequestInfoList.Count - 1; i >= 0; i--)
        {
            var load = mABRequestInfoList[i];
            if (!load.ABRequest.Done)
                continue;
            mABRequestInfoList.RemoveAt(i);
            PushObjects(load.ABRequest.Result, load.ABName);
            load.lCallback?.Invoke(load.ABRequest.Result, load.OrignFileName);
        }
    }

    // ---------- counting the loads from each bundle

    /// <summary>
    /// The bundle from which each asset was loaded. An entry disappears when its asset is no longer used.
    /// </summary>
    static readonly ConditionalWeakTable<object, string> mObjectsToDepends = [];

    /// <summary>The number of loads from each bundle.</summary>
    static readonly Dictionary<string, int> mDependsToTimes = [];

    /// <summary>Remembers from which bundle an asset was loaded.</summary>
    public static void PushObjects(object? asset, string bundle)
    {
        if (asset is not null && bundle.Length > 0)
            mObjectsToDepends.TryAdd(asset, bundle);
    }

    /// <summary>Counts another load from a bundle.</summary>
    public static void RefDepends(string bundle) =>
        mDependsToTimes[bundle] = mDependsToTimes.GetValueOrDefault(bundle) + 1;

    /// <summary>Forgets which assets came from which bundle, and closes all bundles except the common ones.</summary>
    public static void ClearAllDepends()
    {
        mObjectsToDepends.Clear();
        mDependsToTimes.Clear();
        BundleCache.ClearAllBundleCache();
    }
}
