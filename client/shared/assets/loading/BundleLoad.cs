namespace Ordovan.Core.Asset;

/// <summary>Finds and opens the files that patches bring. A downloaded one holds over the one that was shipped.</summary>
public sealed class BundleLoad : Component
{
    /// <summary>Installed beside the game by some stores, which then also bring its updates.</summary>
    const string StorePack = "install_time_asset_pack";

    static bool FromStore => LaunchInfo.bInternet && LaunchInfo.bAndroid
        && Config.strChannelUniqueName is Config.UnnamedChannel or "android_official_oversea_cafebazaar" or "android_official_oversea_Arab";

    /// <summary>From any thread. Null, with a line in the log, when it cannot be opened. A downloaded one goes then.</summary>
    public static Pack? LoadAB(string name)
    {
        if (!PlainName.Is(name))
        {
            LogHelper.LogWarning("BundleLoad: no name of a bundle: ", name);
            return null;
        }
        if (Pack.Open(FromStore ? GetAssetPackPath(name) : Find(name)) is { } bundle) return bundle;
        Discard(name);
        return null;
    }

    /// <summary>A damaged file that a patch brought: what was shipped stands in for it, and the next start fetches it anew.</summary>
    public static void Discard(string name) => BundleHelper.DeleteFile(LaunchInfo.GetAssetbundletPath(name));

    public static string GetAssetPackPath(string name) => LaunchInfo.GetStreamAssetPath(Path.Combine(StorePack, name));

    /// <summary>Reads a text file beside the bundles; null when there is none.</summary>
    public void ReadResourceListXml(string name, Action<string?> callback) => Run(LoadResourceList(Find(name), callback));

    protected override void WhenCreated() => GameDontDestroys.Instance.DontDestroyOnLoad(Owner);
    protected override void WhenFrame() => BundleHelper.Update();

    static IEnumerator<Wait?> LoadResourceList(string path, Action<string?> callback)
    {
        var reading = File.Exists(path) ? Underway.Add(File.ReadAllTextAsync(path)) : null;
        if (reading is not null) yield return Wait.Until(() => reading.IsCompleted);
        if (reading is { IsFaulted: true }) LogHelper.LogWarning("Bundle [", path, "] Error:", reading.Exception!.InnerException!.Message);
        callback(reading is { IsCompletedSuccessfully: true } ? reading.Result : null);
    }

    static string Find(string name) =>
        LaunchInfo.GetAssetbundletPath(name) is var downloaded && File.Exists(downloaded) ? downloaded : LaunchInfo.GetStreamAssetPath(name);
}
