namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// The updater of the downloaded game logic library, in builds that load the game from it. The usual build doesn't.
/// </summary>
public sealed class LibUpdater : Component
{
    const float Timeout = 30;

    Action? libUpdaterCallBack;
    WebStreamLoader webStreamLoader = null!;

    /// <summary>Checks for a newer game logic library, and downloads it if there is one.</summary>
    /// <param name="callback">Runs when the library to use has been chosen, see <see cref="LaunchInfo.useLibState"/>.
    /// Null keeps the callback of the last call.</param>
    public void StartUpdateLib(Action? callback)
    {
        libUpdaterCallBack = callback ?? libUpdaterCallBack;
        GuideUI.Instance.ShowInfo(LaunchInfo.GetUdpateLangage("CheckLibVersion"));
        var loader = new LoadUnNecessaryConfig(
            webStreamLoader,
            LaunchInfo.GetUdpateLangage("CustomInfoError"),
            repeatCount: 1
        );
        loader.Load(Config.GetPlatformConfig(domain: true), Config.GetPlatformConfig(domain: false), (_, _, text, _) =>
        {
            Config.SetUpdateGuideInfo(text);
            webStreamLoader.ReadStream(
                $"{Config.GetRemoteStreamPath(domain: true)}/{LibVersionData.LIB_VERSION}",
                Compare
            );
        });
    }

    /// <summary>Downloads a file. The callback gets an empty array when that fails.</summary>
    public static IEnumerator<Wait?> DownloadFile(string strFilePath, Action<byte[], bool, string> downLoadCallBack)
    {
        if (strFilePath.StartsWith("http:", StringComparison.Ordinal))
            strFilePath += "?p=" + LaunchUtils.GetHttpReqPlus();
        LogHelper.LogWarning("DownloadFile ", strFilePath);
        var request = Web.Get(strFilePath, Timeout);
        yield return Wait.For(request);
        downLoadCallBack(request.Result as byte[] ?? [], request.Error.Length == 0, strFilePath);
    }

    protected override void WhenCreated() => webStreamLoader = Owner.Add<WebStreamLoader>();

    void Compare(string url, WebLoadStatus status, string remoteContent, VarStore? varStore)
    {
        if (LibVersionData.ReadNewer(url, status, remoteContent) is not { } remote)
        {
            LibUpdaterComplete();
            return;
        }
        GuideUI.Instance.ShowInfo(LaunchInfo.GetUdpateLangage("UpdateGameLib"));
        Run(
            DownloadFile(
                $"{Config.GetRemoteStreamPath(domain: true)}/{remote.idField}{LibVersionData.Extension}",
                (bytes, _, _) => SaveLibrary(bytes, remote)
            )
        );
    }

    /// <summary>
    /// Saves the downloaded library if the publisher has signed it and it is exactly the announced version. If it
    /// isn't, or if it can't be saved, asks the player to retry.
    /// </summary>
    void SaveLibrary(byte[] bundle, LibVersionData remote)
    {
        if (LibVersionData.GetMd5(bundle) != remote.md5Field || LibSignature.Verify(bundle) is null)
        {
            AskAgain(GuideUI.RetryExitBox, LaunchInfo.GetUdpateLangage("PackageDownloadError"));
            return;
        }
        try
        {
            Directory.CreateDirectory(GameLibrary.Folder);
            WholeFile.Write(GameLibrary.PathOf(UseLibState.RemoteAssetBundle), bundle);
            LibUpdaterComplete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(e.Message);
            AskAgain(GuideUI.DownloadExitBox, LaunchInfo.GetUdpateLangage("LocalWriteError"));
        }
    }

    void AskAgain(int box, string text) =>
        GuideUI.Instance.ShowMBox(box, text, () => StartUpdateLib(callback: null), Host.Quit);

    void LibUpdaterComplete()
    {
        LaunchInfo.useLibState = GameLibrary.FindNewest().Source;
        libUpdaterCallBack?.Invoke();
    }
}
