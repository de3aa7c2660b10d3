namespace Ordovan.Core.Asset;

/// <summary>The bundles that are open. From any thread: loads in the background open them too.</summary>
public static class BundleCache
{
    static readonly Lock gate = new();
    static readonly Dictionary<string, Pack> mAllBundleCachaeDic = [];
    /// <summary>Stay open whatever happens.</summary>
    static readonly HashSet<string> mCommonResList = [];

    static BundleCache() => StaticState.OnReset(() =>
    {
        ClearComCacheRes();
        ClearAllBundleCache();
    });

    /// <summary>The bundle, opened if it was not; null when it cannot be.</summary>
    public static Pack? Open(string name)
    {
        lock (gate)
        {
            if (!mAllBundleCachaeDic.TryGetValue(name, out var bundle) && (bundle = BundleLoad.LoadAB(name)) is not null) mAllBundleCachaeDic[name] = bundle;
            return bundle;
        }
    }

    /// <summary>One that turned out to be damaged.</summary>
    public static void Discard(string name)
    {
        lock (gate)
            if (mAllBundleCachaeDic.Remove(name, out var bundle)) bundle.Close(assetsToo: false);
        BundleLoad.Discard(name);
    }

    public static Pack? GetBundleCache(string name) { lock (gate) return mAllBundleCachaeDic.GetValueOrDefault(name); }
    public static bool HadBundleCache(string name) => GetBundleCache(name) is not null;

    public static void AddComCacheRes(string name) { lock (gate) mCommonResList.Add(name); }
    public static void ClearComCacheRes() { lock (gate) mCommonResList.Clear(); }
    public static bool IsCommonRes(string name) { lock (gate) return mCommonResList.Contains(name); }

    /// <summary>What was loaded from it lives on.</summary>
    public static void ClearBundleCache(string name)
    {
        lock (gate)
            if (!mCommonResList.Contains(name) && mAllBundleCachaeDic.Remove(name, out var bundle)) bundle.Close(assetsToo: false);
    }

    public static void ClearAllBundleCache()
    {
        lock (gate)
            foreach (var name in mAllBundleCachaeDic.Keys.ToArray()) ClearBundleCache(name);
    }
}
