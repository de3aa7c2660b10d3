namespace Ordovan.Core.Asset;

/// <summary>
/// The files of patches. A downloaded file usually takes precedence over the shipped one. Some app stores deliver the
/// patches themselves.
/// </summary>
public sealed class BundleLoad : Component
{
    /// <summary>The folder that some app stores install beside the game. These stores also update it.</summary>
    const string StorePack = "install_time_asset_pack";

    static bool HasStorePack =>
        LaunchInfo.bInternet
        && LaunchInfo.bAndroid
        && Config.strChannelUniqueName is SalesChannels.Unnamed or SalesChannels.Cafebazaar or SalesChannels.Arab;

    /// <summary>
    /// Opens a bundle. Can be called from any thread. If the bundle can't be opened, deletes its downloaded file and
    /// returns null.
    /// </summary>
    public static Pack? LoadAB(string name)
    {
        if (!PlainName.Is(name))
        {
            LogHelper.LogWarning("BundleLoad: no name of a bundle: ", name);
            return null;
        }
        if (Pack.Open(HasStorePack ? GetAssetPackPath(name) : Find(name)) is { } bundle)
            return bundle;
        Discard(name);
        return null;
    }

    /// <summary>
    /// Deletes a damaged file of a patch. The game uses the shipped file instead, and the next start downloads the
    /// patch again.
    /// </summary>
    public static void Discard(string name) => BundleHelper.DeleteFile(LaunchInfo.GetAssetbundletPath(name));

    /// <summary>Returns the path of a bundle in the folder that some app stores install.</summary>
    public static string GetAssetPackPath(string name) => LaunchInfo.GetStreamAssetPath(Path.Combine(StorePack, name));

    /// <summary>
    /// Reads a text file from the folder of the bundles. The callback gets null when the file is missing or can't be
    /// read.
    /// </summary>
    public void ReadResourceListXml(string name, Action<string?> callback) =>
        Run(LoadResourceList(Find(name), callback));

    protected override void WhenCreated() => GameDontDestroys.Instance.DontDestroyOnLoad(Owner);

    protected override void WhenFrame() => BundleHelper.Update();

    static IEnumerator<Wait?> LoadResourceList(string path, Action<string?> callback)
    {
        var reading = File.Exists(path) ? BackgroundWork.Add(File.ReadAllTextAsync(path)) : null;
        if (reading is not null)
            yield return Wait.Until(() => reading.IsCompleted);
        if (reading is { IsFaulted: true })
            LogHelper.LogWarning("Bundle [", path, "] Error:", reading.Exception!.InnerException!.Message);
        callback(reading is { IsCompletedSuccessfully: true } ? reading.Result : null);
    }

    /// <summary>Returns the path of the downloaded file if it exists, otherwise that of the shipped one.</summary>
    static string Find(string name)
    {
        var downloaded = LaunchInfo.GetAssetbundletPath(name);
        return File.Exists(downloaded) ? downloaded : LaunchInfo.GetStreamAssetPath(name);
    }
}
