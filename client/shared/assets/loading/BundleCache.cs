namespace Ordovan.Core.Asset;

/// <summary>The open bundles. All methods are thread-safe, because background loads open bundles too.</summary>
public static partial class BundleCache
{
    static readonly Lock gate = new();
    static readonly Dictionary<string, Pack> mAllBundleCachaeDic = [];

    /// <summary>
    /// Common bundles, which <see cref="ClearBundleCache"/> keeps open. Empty for now, because nothing marks any.
    /// </summary>
    static readonly HashSet<string> mCommonResList = [];

    static BundleCache() =>
        StaticState.OnReset(() =>
        {
            ClearComCacheRes();
            ClearAllBundleCache();
        });

    /// <summary>Returns the bundle and opens it if necessary. Returns null when it can't be opened.</summary>
    public static Pack? Open(string name)
    {
        lock (gate)
        {
            if (mAllBundleCachaeDic.TryGetValue(name, out var openBundle))
                return openBundle;
            var bundle = BundleLoad.LoadAB(name);
            if (bundle is not null)
                mAllBundleCachaeDic[name] = bundle;
            return bundle;
        }
    }

    /// <summary>Closes a damaged bundle and deletes its downloaded file.</summary>
    public static void Discard(string name)
    {
        lock (gate)
            if (mAllBundleCachaeDic.Remove(name, out var bundle))
                bundle.Close(assetsToo: false);
        BundleLoad.Discard(name);
    }

    /// <summary>Forgets which bundles are common, so that these can be closed, too.</summary>
    public static void ClearComCacheRes()
    {
        lock (gate)
            mCommonResList.Clear();
    }

    /// <summary>Closes the bundle, unless it is a common one. Assets that were loaded from it stay valid.</summary>
    public static void ClearBundleCache(string name)
    {
        lock (gate)
            if (!mCommonResList.Contains(name) && mAllBundleCachaeDic.Remove(name, out var bundle))
                bundle.Close(assetsToo: false);
    }

    /// <summary>Closes all bundles except the common ones.</summary>
    public static void ClearAllBundleCache()
    {
        lock (gate)
            foreach (var name in mAllBundleCachaeDic.Keys.ToArray())
                ClearBundleCache(name);
    }
}
