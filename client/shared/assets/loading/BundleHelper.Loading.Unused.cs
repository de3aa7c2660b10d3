namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class BundleHelper
{
    /// <summary>Releases an asset. When all assets of its bundle have been released, the bundle is closed.</summary>
    public static void RemoveObjectsDepends(object? asset)
    {
        if (asset is null || !mObjectsToDepends.TryGetValue(asset, out var bundle))
            return;
        mObjectsToDepends.Remove(asset);
        if (!mDependsToTimes.TryGetValue(bundle, out var times))
            return;
        if (times > 1)
        {
            mDependsToTimes[bundle] = times - 1;
            return;
        }
        mDependsToTimes.Remove(bundle);
        BundleCache.ClearBundleCache(bundle);
    }

    /// <summary>Marks a bundle as common, so that it stays open.</summary>
    public static void CacheAssetBundle(string bundle) => BundleCache.AddComCacheRes(bundle);
}
