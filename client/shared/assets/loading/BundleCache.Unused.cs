/*
 * Looks up open bundles and marks names as common, so that ClearBundleCache skips them until
 * ClearComCacheRes runs.
 */
namespace Ordovan.Core.Asset;

// Members that nothing calls yet.
public static partial class BundleCache
{
    /// <summary>
    /// Unlike Open, returns null if the bundle isn't open.
    /// </summary>
    public static Pack? GetBundleCache(string name)
    {
        lock (gate)
            return mAllBundleCachaeDic.GetValueOrDefault(name);
    }

    public static bool HadBundleCache(string name) => GetBundleCache(name) is not null;

    /// <summary>
    /// The bundle needn't be open yet; repeated names count once.
    /// </summary>
    public static void AddComCacheRes(string name)
    {
        lock (gate)
            mCommonResList.Add(name);
    }

    public static bool IsCommonRes(string name)
    {
        lock (gate)
            return mCommonResList.Contains(name);
    }
}
