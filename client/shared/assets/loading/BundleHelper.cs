using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The assets that patches have brought. The resource index says which bundle an asset lies in, the manifest lists the
/// bundles and their dependencies. Without these files the game uses only the shipped assets.
/// </summary>
public static partial class BundleHelper
{
    public const string ResConfigName = "ResourceInfoList.xml";
    public const string ABConfigName = "AssetBundles";
    const string ResourceRoot = "Assets/Resources/";

    /// <summary>An entry of the resource index.</summary>
    /// <param name="AssetName">The path of the asset's file, including the resource root and the extension.</param>
    public sealed record AssetBundleInfo(string ABName, string AssetName);

    /// <summary>
    /// The resource index by asset path. Background loads can read it at any time, so it is never modified, but
    /// replaced as a whole.
    /// </summary>
    static Dictionary<string, AssetBundleInfo>? mResABInfoDic;

    static PackList? mABManifest;
    static System.Version mVersion = new(0, 0);
    static BundleLoad? _bundleLoadIns;

    static BundleHelper() =>
        StaticState.OnReset(() =>
        {
            mResABInfoDic = null;
            mABManifest = null;
            mVersion = new(0, 0);
            _bundleLoadIns = null;
            mABRequestInfoList.Clear();
            mDependsToTimes.Clear();
            mObjectsToDepends.Clear();
        });

    /// <summary>The major version of the resource index, or "0" without one.</summary>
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

    /// <summary>
    /// Reads the resource index and the manifest. Called at each start, after a patch has been installed or skipped.
    /// The continuation also runs if these files don't exist.
    /// </summary>
    public static void LoadResourceConfig(Action? continuation) =>
        BundleLoadIns.ReadResourceListXml(ResConfigName, text =>
        {
            // Drop the index of an earlier start: the files may have been deleted since.
            mResABInfoDic = null;
            mABManifest = null;
            if (text is not null && ParsingResListXml(text, ref mResABInfoDic))
                mABManifest = LoadAssetBundleManifest(BundleLoad.LoadAB(ABConfigName));
            else if (text is not null)
                BundleLoad.Discard(ResConfigName);
            PatchedAssets.Use(mABManifest is null ? [] : mResABInfoDic!);
            continuation?.Invoke();
        });

    /// <summary>
    /// Parses the resource index. If the text is invalid, logs the reason, returns false and leaves <paramref
    /// name="index"/> unchanged.
    /// </summary>
    public static bool ParsingResListXml(string text, ref Dictionary<string, AssetBundleInfo>? index)
    {
        try
        {
            var root = Config.Parse(text);
            if (root.GetNodeList("Assets") is not { Count: > 0 } groups)
                throw new FormatException("it has no assets");
            var version = ((XMLNode)groups[0]!).GetValue("@Version");
            if (!string.IsNullOrEmpty(version))
                mVersion = System.Version.Parse(version);
            LogHelper.LogWarning("BundleHelper Version = ", version);
            index = ReadEntries(groups.OfType<XMLNode>());
            return true;
        }
        catch (Exception e)
        {
            LogHelper.LogError("BundleHelper::ParsingResListXml --> ", e.Message);
            return false;
        }
    }

    static Dictionary<string, AssetBundleInfo> ReadEntries(IEnumerable<XMLNode> groups)
    {
        var entries = new Dictionary<string, AssetBundleInfo>();
        foreach (var node in groups.SelectMany(group => group.GetNodeList("Assets")?.OfType<XMLNode>() ?? []))
        {
            var asset = node.GetValue("@Asset") ?? "";
            var bundle = node.GetValue("@BName") ?? "";
            var path = asset.Replace(ResourceRoot, "")[..^Path.GetExtension(asset).Length];
            if (path.Length == 0)
                continue;
            if (entries.ContainsKey(path))
                LogHelper.LogWarning("AssetbundleInfo key repeat!!!", path);
            entries[path] = new(bundle.ToLowerInvariant(), asset);
        }
        return entries;
    }

    /// <summary>Returns whether a patch contains the asset.</summary>
    public static bool IsContainAsset(string path) =>
        mABManifest is not null && mResABInfoDic?.ContainsKey(path) == true;

    /// <summary>
    /// Returns the index entry of an asset that can be loaded. Otherwise returns null and calls the callback with null.
    /// </summary>
    public static AssetBundleInfo? CheckAssetVaild(string path, OnLoadCallBack? callback)
    {
        var entry = mResABInfoDic?.GetValueOrDefault(path);
        if (mABManifest is not null && entry is not null && mABManifest.HashOf(entry.ABName) is not null)
            return entry;
        LogHelper.LogWarning(
            mABManifest is null || entry is null
                ? "A::mABManifest is null or mResABInfoDic not has this path!"
                : "A::hash is null!",
            path
        );
        callback?.Invoke(null, path);
        return null;
    }

    /// <summary>Deletes all patched files, which resets the assets to the installed ones.</summary>
    public static void ClearLocalCacheAB()
    {
        var manifest = LaunchInfo.GetAssetbundletPath(ABConfigName);
        if (!File.Exists(manifest) || LoadAssetBundleManifest(Pack.Open(manifest)) is not { } list)
            return;
        ClearAllDepends();
        foreach (var bundle in list.Names)
            if (PlainName.Is(bundle))
                DeleteFile(LaunchInfo.GetAssetbundletPath(bundle));
        DeleteFile(manifest);
        DeleteFile(manifest + ".xml");
        DeleteFile(LaunchInfo.GetAssetbundletPath(ResConfigName));
    }

    /// <summary>Deletes a file. Returns false and logs an error if that fails.</summary>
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

    /// <summary>Reads the list of bundles and closes the manifest's bundle.</summary>
    static PackList? LoadAssetBundleManifest(Pack? bundle)
    {
        bundle?.Close(assetsToo: false);
        return bundle?.List;
    }

    // ---------- not in use

    /// <summary>Returns all indexed paths that contain the text, or null without an index.</summary>
    public static List<string>? IsContainAssePath(string text) =>
        mABManifest is null
            ? null
            : mResABInfoDic?.Keys.Where(path => path.Contains(text, StringComparison.Ordinal)).ToList();
}
