using System.Globalization;
using System.Text.Json;

namespace Ordovan.GameLogic.Tools;

/// <summary>Asks whether the game has moved on since this client started. A question that fails means no: nobody is kept from playing.</summary>
public static class CheckUpdateUtils
{
    public delegate void HasNewVersion(bool isNew);
    public delegate void HasRemoteLibVersion(LibVersionData? newer);
    /// <summary>Shows the box. Only a program that the servers take no more keeps the player out; else he may say no and goes on.</summary>
    public delegate void UpdateOffer(Action goOn);

    const float AskAgainAfter = 600;

    static readonly HashSet<string> offered = [];
    static float mLastCheckTime;
    static bool mustInstall, asking;
    static Action<UpdateOffer?>? askers;

    static CheckUpdateUtils() => StaticState.OnReset(() =>
    {
        mTotalDownSize = 0;
        mLastCheckTime = 0;
        mustInstall = false;
        asking = false;
        askers = null;
        offered.Clear();
    });

    public static uint mTotalDownSize { get; private set; }

    /// <summary>Asks all three questions at once, beside the frames.</summary>
    /// <param name="answered">Hears what to offer the player; null when there is nothing.</param>
    public static void AskForUpdates(Action<UpdateOffer?> answered)
    {
        askers += answered;
        if (!asking) API.UpdateFrame.StartRoutine!(AskAll());
    }

    static IEnumerator<Wait?> AskAll()
    {
        asking = true;
        var (programKnown, libraryKnown, newProgram) = (false, false, false);
        LibVersionData? library = null;
        CheckNewVersion(isNew => (programKnown, newProgram) = (true, isNew));
        CheckLibUpdate(newer => (libraryKnown, library) = (true, newer));
        var patch = Underway.Add(AsyncTask.Run(static () =>
            (IsDue: CheckUpdate(out var size, out _, out var remote), Size: size, Version: remote.Split('_')[0])));
        Action<UpdateOffer?>? answered;
        try
        {
            while (!programKnown || !libraryKnown || !patch.IsCompleted) yield return null;
            CheckEnd();
        }
        finally
        {
            // Another language may end the wait: whoever asks then asks anew.
            (answered, asking, askers) = (askers, false, null);
        }
        var (isDue, bytes, version) = patch.Result;
        answered?.Invoke(newProgram ? OfferProgram
            : isDue && !offered.Contains(version) ? goOn => OfferRestart(Megabytes(bytes), version, goOn)
            : library is not null && !offered.Contains(library.md5Field) ? goOn => OfferRestart(Megabytes((uint)Tolerant.Int(library.size)), library.version, goOn, library.md5Field)
            : null);
    }

    static string Megabytes(uint bytes) => Math.Round(bytes / 1024.0 / 1024.0, 2).ToString(Language.Culture);

    static void OfferProgram(Action goOn) =>
        Helper.Sdk.Aided.CheckNewVersionUpdate(Config.ClientInstallUrl, static answer => LogHelper.LogWarning("StartGuide::OnCheckVersionUpdate:", answer));

    /// <summary>The start fetches the files. Offered once a run: who said no, or whom a restart did not help, wants to play.</summary>
    static void OfferRestart(string size, string version, Action goOn, string? mark = null)
    {
        offered.Add(mark ?? version);
        API.CommonUI.ShowMsgBox(API.Text.GetSysString("system_need_update", size, version), MessageBoxType.OK_CANCEL,
            static _ => App.Instance.ResetApp(), cancelCall: _ => goOn());
    }

    /// <summary>
    /// Whether a patch of the resources waits, how large it is, and the versions. Waits for the server's answer.
    /// <see cref="CheckEnd"/> follows.
    /// </summary>
    public static bool CheckUpdate(out uint size, out string local, out string remote)
    {
        (size, local, remote) = (0, "", "");
        if (LaunchInfo.bUWP || !CDownLoadFunction.Init(LaunchInfo.GetAssetbundletPath(""), AssetBundleUpdateInfo, (_, _) => 0, (_, _) => 0,
            Language.GetDownloadCountryName(), Config.GetRemoatepatchbasePath(true), onlyAsks: true)) return false;
        var due = CDownLoadFunction.IsNeedUpdate(out local, out remote) == 1;
        if (due) size = mTotalDownSize;
        return due;
    }

    public static void CheckEnd() => CDownLoadFunction.UnInit();

    /// <summary>Whether a newer program must be installed.</summary>
    public static void CheckNewVersion(HasNewVersion callback)
    {
        if (mustInstall || GameTime.Time - mLastCheckTime < AskAgainAfter || LaunchInfo.bGM)
        {
            callback(mustInstall);
            return;
        }
        mLastCheckTime = GameTime.Time;
        WebStreamLoader.Any.ReadStream(Config.ClientInstallUrl, (_, status, content, _) =>
        {
            mustInstall = status == WebLoadStatus.WLS_SUCCESS && MustInstall(content);
            callback(mustInstall);
        });
    }

    /// <summary>Whether the server has another game logic library: that one, or null.</summary>
    public static void CheckLibUpdate(HasRemoteLibVersion callback)
    {
        if (!LibSignature.HasKey)
        {
            callback(null);
            return;
        }
        WebStreamLoader.Any.ReadStream($"{Config.GetRemoteStreamPath(true)}/{LibVersionData.LIB_VERSION}", (url, status, content, _) =>
        {
            var remote = status == WebLoadStatus.WLS_SUCCESS ? LibVersionData.ParserResVersionList(content) : new();
            if (remote.md5Field.Length == 0) LogHelper.LogWarning("Remote LibVersion Config is Empty : ", url);
            callback(remote.IsNewer() ? remote : null);
        });
    }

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
