using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>
/// What a patch brought: the resource index says which asset lies in which bundle, the manifest which bundles there are and
/// what each one needs. Without them the game runs on what was shipped.
/// </summary>
public static partial class BundleHelper
{
    public const string ResConfigName = "ResourceInfoList.xml", ABConfigName = "AssetBundles";
    const string ResourceRoot = "Assets/Resources/";

    /// <param name="AssetName">The asset's file below the resource root, with that root and its extension.</param>
    public sealed record AssetBundleInfo(string ABName, string AssetName);

    /// <summary>By asset path. Never written after it was set: loads in the background look into it too.</summary>
    static Dictionary<string, AssetBundleInfo>? mResABInfoDic;
    static PackList? mABManifest;
    static System.Version mVersion = new(0, 0);
    static BundleLoad? _bundleLoadIns;

    static BundleHelper() => StaticState.OnReset(() =>
    {
        mResABInfoDic = null;
        mABManifest = null;
        mVersion = new(0, 0);
        _bundleLoadIns = null;
        mABRequestInfoList.Clear();
        mDependsToTimes.Clear();
        mObjectsToDepends.Clear();
    });

    /// <summary>The main number of the index; "0" without one.</summary>
    public static string Version => mVersion.Major.ToString(CultureInfo.InvariantCulture);

    public static BundleLoad BundleLoadIns
    {
        get
        {
            if (_bundleLoadIns == null)
            {
                var root = SceneObject.Find("BundleLoadRoot") ?? new SceneObject("BundleLoadRoot");
                _bundleLoadIns = root.Get<BundleLoad>() ?? root.Add<BundleLoad>();
            }
            return _bundleLoadIns!;
        }
    }

    /// <summary>At each start, when the patch is in place. The continuation runs in every case.</summary>
    public static void LoadResourceConfig(Action? continuation) => BundleLoadIns.ReadResourceListXml(ResConfigName, text =>
    {
        // What an earlier start of this run has read may be gone.
        (mResABInfoDic, mABManifest) = (null, null);
        if (text is not null && ParsingResListXml(text, ref mResABInfoDic)) mABManifest = LoadAssetBundleManifest(BundleLoad.LoadAB(ABConfigName));
        else if (text is not null) BundleLoad.Discard(ResConfigName);
        PatchedAssets.Use(mABManifest is null ? [] : mResABInfoDic!);
        continuation?.Invoke();
    });

    /// <summary>False, with the reason in the log, when the text is no index; the map then keeps what it had.</summary>
    public static bool ParsingResListXml(string text, ref Dictionary<string, AssetBundleInfo>? index)
    {
        try
        {
            var root = Config.Parse(text);
            if (root.GetNodeList("Assets") is not { Count: > 0 } groups) throw new FormatException("it has no assets");
            var version = ((XMLNode)groups[0]!).GetValue("@Version");
            if (!string.IsNullOrEmpty(version)) mVersion = System.Version.Parse(version);
            LogHelper.LogWarning("BundleHelper Version = ", version);
            var found = new Dictionary<string, AssetBundleInfo>();
            foreach (var node in groups.OfType<XMLNode>().SelectMany(group => group.GetNodeList("Assets")?.OfType<XMLNode>() ?? []))
            {
                var (asset, bundle) = (node.GetValue("@Asset") ?? "", node.GetValue("@BName") ?? "");
                var key = asset.Replace(ResourceRoot, "")[..^Path.GetExtension(asset).Length];
                if (key.Length == 0) continue;
                if (found.ContainsKey(key)) LogHelper.LogWarning("AssetbundleInfo key repeat!!!", key);
                found[key] = new(bundle.ToLowerInvariant(), asset);
            }
            index = found;
            return true;
        }
        catch (Exception e)
        {
            LogHelper.LogError("BundleHelper::ParsingResListXml --> ", e.Message);
            return false;
        }
    }

    public static bool IsContainAsset(string path) => mABManifest is not null && mResABInfoDic?.ContainsKey(path) == true;

    /// <summary>All indexed paths with this text in them; null without an index.</summary>
    public static List<string>? IsContainAssePath(string text) =>
        mABManifest is null ? null : mResABInfoDic?.Keys.Where(path => path.Contains(text, StringComparison.Ordinal)).ToList();

    /// <summary>The index entry of an asset that can be loaded. Otherwise the callback hears at once that there is none.</summary>
    public static AssetBundleInfo? CheckAssetVaild(string path, OnLoadCallBack? callback)
    {
        var info = mResABInfoDic?.GetValueOrDefault(path);
        if (mABManifest is not null && info is not null && mABManifest.HashOf(info.ABName) is not null) return info;
        LogHelper.LogWarning(mABManifest is null || info is null ? "A::mABManifest is null or mResABInfoDic not has this path!" : "A::hash is null!", path);
        callback?.Invoke(null, path);
        return null;
    }

    /// <summary>Removes what patches brought, so that the game is as it was installed.</summary>
    public static void ClearLocalCacheAB()
    {
        var manifest = LaunchInfo.GetAssetbundletPath(ABConfigName);
        if (!File.Exists(manifest) || LoadAssetBundleManifest(Pack.Open(manifest)) is not { } list) return;
        ClearAllDepends();
        foreach (var bundle in list.Names)
            if (PlainName.Is(bundle)) DeleteFile(LaunchInfo.GetAssetbundletPath(bundle));
        DeleteFile(manifest);
        DeleteFile(manifest + ".xml");
        DeleteFile(LaunchInfo.GetAssetbundletPath(ResConfigName));
    }

    public static bool DeleteFile(string path)
    {
        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(e.Message);
            return false;
        }
    }

    /// <summary>The bundle is closed again; its list stays.</summary>
    static PackList? LoadAssetBundleManifest(Pack? bundle)
    {
        bundle?.Close(assetsToo: false);
        return bundle?.List;
    }
}
