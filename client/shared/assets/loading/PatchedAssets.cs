namespace Ordovan.Core.Asset;

/// <summary>
/// The source of patched assets, which come before the shipped ones. Layouts and atlases get patched pictures this way
/// without knowing about bundles.
/// </summary>
sealed class PatchedAssets : IBackgroundSource
{
    const string LayoutExtension = ".ui";

    static bool isAdded;

    /// <summary>
    /// The resource index by asset path. Background loads can read it at any time, so it is never modified, but
    /// replaced as a whole.
    /// </summary>
    static Dictionary<string, BundleHelper.AssetBundleInfo> entries = [];

    static PatchedAssets() =>
        StaticState.OnReset(() =>
        {
            isAdded = false;
            entries = [];
        });

    /// <summary>Makes the game use these assets from patches instead of the shipped ones.</summary>
    public static void Use(Dictionary<string, BundleHelper.AssetBundleInfo> patched)
    {
        if (patched.Count == 0 && entries.Count == 0)
            return;
        entries = patched;
        if (!isAdded)
            Assets.AddSource(new PatchedAssets(), first: true);
        isAdded = true;
        Assets.ClearCache();
        Layouts.Replace(
            patched
                .Where(p => p.Value.AssetName.EndsWith(LayoutExtension, StringComparison.Ordinal))
                .Select(p => (Name: Path.GetFileName(p.Key), Text: Assets.Load<TextAsset>(p.Key)?.Text))
                .Where(layout => layout.Text is not null)
                .ToDictionary(layout => layout.Name, layout => layout.Text!)
        );
    }

    /// <summary>Returns an asset from its patch, or null if it must be loaded from the shipped files.</summary>
    public object? Open(string path, Type type)
    {
        // Patches must not replace files of the installation, such as the public key that verifies downloaded program
        // code.
        if (path.StartsWith(LocalDefine.Config, StringComparison.Ordinal))
            return null;
        if (!entries.TryGetValue(path, out var entry) || BundleCache.Open(entry.ABName) is not IAssetSource bundle)
            return null;
        try
        {
            return bundle.Open(path, type);
        }
        // The game was restarted during the load, which closed the bundle. The asset is no longer needed.
        catch (ObjectDisposedException)
        {
            return null;
        }
        catch (InvalidDataException e)
        {
            LogHelper.LogWarning("The bundle ", entry.ABName, " is damaged: ", e.Message);
            BundleCache.Discard(entry.ABName);
            return null;
        }
    }
}
