namespace Ordovan.Core.Asset;

/// <summary>
/// Puts what a patch brought in front of what was shipped, for everyone who loads an asset: a layout finds its patched
/// pictures, and an atlas its patched sheet, without knowing of bundles.
/// </summary>
sealed class PatchedAssets : IBackgroundSource
{
    const string LayoutExtension = ".ui";

    static bool used;

    /// <summary>Never written after it was set.</summary>
    static Dictionary<string, BundleHelper.AssetBundleInfo> index = [];

    static PatchedAssets() => StaticState.OnReset(() => (used, index) = (false, []));

    public static void Use(Dictionary<string, BundleHelper.AssetBundleInfo> patched)
    {
        if (patched.Count + index.Count == 0) return;
        index = patched;
        if (!used) Assets.Use(new PatchedAssets(), first: true);
        used = true;
        Assets.Forget();
        Layouts.Replace(patched.Where(p => p.Value.AssetName.EndsWith(LayoutExtension, StringComparison.Ordinal))
            .Select(p => (Name: Path.GetFileName(p.Key), Text: Assets.Load<TextAsset>(p.Key)?.Text))
            .Where(layout => layout.Text is not null).ToDictionary(layout => layout.Name, layout => layout.Text!));
    }

    public object? Open(string path, Type type)
    {
        // What belongs to the installation, as the key by which program code is known as its maker's, no server changes.
        if (path.StartsWith(LocalDefine.Config, StringComparison.Ordinal)) return null;
        if (!index.TryGetValue(path, out var info) || BundleCache.Open(info.ABName) is not IAssetSource bundle) return null;
        try { return bundle.Open(path, type); }
        // A restart closed it meanwhile: nobody waits for the answer any more.
        catch (ObjectDisposedException) { return null; }
        catch (InvalidDataException e)
        {
            LogHelper.LogWarning("The bundle ", info.ABName, " is damaged: ", e.Message);
            BundleCache.Discard(info.ABName);
            return null;
        }
    }
}
