using System.Runtime.CompilerServices;

namespace Ordovan.Core.Helpers;

/// <summary>Loads assets out of bundles, and counts what each bundle is used for.</summary>
public static partial class BundleHelper
{
    public delegate void OnLoadCallBack(object? asset, string path);

    readonly record struct ABRequestInfo(string ABName, string OrignFileName, OnLoadCallBack? lCallback, Request ABRequest);

    static readonly List<ABRequestInfo> mABRequestInfoList = new(16);
    /// <summary>Which bundle an asset came from, for as long as somebody has the asset.</summary>
    static readonly ConditionalWeakTable<object, string> mObjectsToDepends = [];
    static readonly Dictionary<string, int> mDependsToTimes = [];

    /// <summary>Opens all that is needed at once. Only the asset itself is read later when it is asked for so.</summary>
    /// <returns>False when it failed: then the callback has run already, with null.</returns>
    public static bool LoadAsset<T>(string path, OnLoadCallBack? callback, bool asynchronous, LoadingInfo? loading = null) where T : class
    {
        if (CheckAssetVaild(path, callback) is not { } info) return false;
        foreach (var needed in mABManifest!.NeededBy(info.ABName))
            if (BundleCache.Open(needed) is null) LogHelper.LogError("A::LoadAsset 加载依赖资源失败strFileName：", path, "     strDepend:", needed);
        // Without it, what was shipped is found under the same path.
        if (BundleCache.Open(info.ABName) is null) LogHelper.LogWarning("LoadAssetObject mMainAB is null");
        RefDepends(info.ABName);
        if (!asynchronous)
        {
            var asset = Assets.Load<T>(path);
            PushObjects(asset, info.ABName);
            callback?.Invoke(asset, path);
            return true;
        }
        var request = Assets.LoadAsync(path, typeof(T));
        mABRequestInfoList.Add(new(info.ABName, path, callback, request));
        if (loading is not null) loading.resReq = request;
        return true;
    }

    /// <summary>Once a frame: hands out what has arrived.</summary>
    public static void Update()
    {
        for (var i = mABRequestInfoList.Count - 1; i >= 0; i--)
        {
            var info = mABRequestInfoList[i];
            if (!info.ABRequest.Done) continue;
            mABRequestInfoList.RemoveAt(i);
            PushObjects(info.ABRequest.Result, info.ABName);
            info.lCallback?.Invoke(info.ABRequest.Result, info.OrignFileName);
        }
    }

    public static void PushObjects(object? asset, string bundle)
    {
        if (asset is not null && bundle.Length > 0) mObjectsToDepends.TryAdd(asset, bundle);
    }

    public static void RefDepends(string bundle) => mDependsToTimes[bundle] = mDependsToTimes.GetValueOrDefault(bundle) + 1;

    /// <summary>The last one to go closes the bundle.</summary>
    public static void RemoveObjectsDepends(object? asset)
    {
        if (asset is null || !mObjectsToDepends.TryGetValue(asset, out var bundle)) return;
        mObjectsToDepends.Remove(asset);
        if (!mDependsToTimes.TryGetValue(bundle, out var times)) return;
        if (times > 1)
        {
            mDependsToTimes[bundle] = times - 1;
            return;
        }
        mDependsToTimes.Remove(bundle);
        BundleCache.ClearBundleCache(bundle);
    }

    /// <summary>Keeps a bundle open for good.</summary>
    public static void CacheAssetBundle(string bundle) => BundleCache.AddComCacheRes(bundle);

    public static void ClearAllDepends()
    {
        mObjectsToDepends.Clear();
        mDependsToTimes.Clear();
        BundleCache.ClearAllBundleCache();
    }
}
