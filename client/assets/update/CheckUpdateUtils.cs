using System.Text.Json;

namespace Ordovan.GameLogic.Tools;

/// <summary>Asks whether the game has moved on since this client started. A question that fails means no: nobody is kept from playing.</summary>
public static class CheckUpdateUtils
{
    public delegate void HasNewVersion(bool isNew);
    public delegate void HasRemoteLibVersion(bool asked);

    const float AskAgainAfter = 600;

    static float mLastCheckTime;
    static bool askedForRestart;

    static CheckUpdateUtils() => StaticState.OnReset(() => (mTotalDownSize, mLastCheckTime, askedForRestart) = (0, 0, false));

    public static uint mTotalDownSize { get; private set; }

    /// <summary>Whether a patch of the resources waits, how large it is, and the versions. Waits for the server's answer. <see cref="CheckEnd"/> follows.</summary>
    public static bool CheckUpdate(out uint size, out string local, out string remote)
    {
        (size, local, remote) = (0, "", "");
        if (LaunchInfo.bUWP || !CDownLoadFunction.Init(LaunchInfo.GetAssetbundletPath(""), AssetBundleUpdateInfo, (_, _) => 0, (_, _) => 0,
            Language.GetDownloadCountryName(), Config.GetRemoatepatchbasePath(true))) return false;
        var due = CDownLoadFunction.IsNeedUpdate(out local, out remote) == 1;
        if (due) size = mTotalDownSize;
        return due;
    }

    public static void CheckEnd() => CDownLoadFunction.UnInit();

    /// <summary>Whether a newer program must be installed.</summary>
    public static void CheckNewVersion(HasNewVersion callback)
    {
        if (GameTime.Time - mLastCheckTime < AskAgainAfter || LaunchInfo.bGM)
        {
            callback(false);
            return;
        }
        mLastCheckTime = GameTime.Time;
        WebStreamLoader.Any.ReadStream(Config.ClientInstallUrl, (_, status, content, _) => callback(status == WebLoadStatus.WLS_SUCCESS && MustInstall(content)));
    }

    /// <summary>Offers a restart when the server has another game logic library. True when the player was asked.</summary>
    public static void CheckLibUpdate(HasRemoteLibVersion callback) =>
        WebStreamLoader.Any.ReadStream($"{Config.GetRemoteStreamPath(true)}/{LibVersionData.LIB_VERSION}", (url, status, content, _) =>
        {
            var remote = status == WebLoadStatus.WLS_SUCCESS ? LibVersionData.ParserResVersionList(content) : new();
            if (remote.md5Field.Length == 0) LogHelper.LogWarning("Remote LibVersion Config is Empty : ", url);
            // Once a run: a player who said no, or whom a restart did not help, wants to play.
            var ask = remote.md5Field.Length > 0 && !askedForRestart && !remote.IsHere();
            if (ask)
            {
                askedForRestart = true;
                API.CommonUI.ShowMsgBox(API.Text.GetSysString("system_need_update", remote.size, remote.version), MessageBoxType.OK_CANCEL, _ => App.Instance.ResetApp());
            }
            callback(ask);
        });

    static bool MustInstall(string content)
    {
        try
        {
            var answer = JsonDocument.Parse(content).RootElement;
            return Tolerant.Bool(answer.GetProperty("isforce").ToString())
                && AidedService.CheckAppVersion(Helper.Sdk.Aided.GetAppPackageVersion(), answer.GetProperty("appversion").ToString());
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            LogHelper.LogWarning("Remote Version.json parse error .");
            return false;
        }
    }

    static int AssetBundleUpdateInfo(uint result, uint haveDownSize, uint totalDownSize, uint nextPackageSize, uint error)
    {
        const uint totalKnown = 3;
        if (result == totalKnown) mTotalDownSize = totalDownSize;
        return 0;
    }
}
