using System.Text.Json;
using Outside.Update;

namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The check whether the servers have a newer version of the game than the running one. A failed check counts as "no",
/// so that it never keeps the player from playing.
/// </summary>
public static class CheckUpdateUtils
{
    public delegate void HasNewVersion(bool isNew);
    public delegate void HasRemoteLibVersion(LibVersionData? newer);

    /// <summary>
    /// Offers an update to the player. <paramref name="goOn"/> runs if they decline. It never runs if they must install
    /// a new program before they can play.
    /// </summary>
    public delegate void UpdateOffer(Action goOn);

    const float AskAgainAfter = 600;

    static readonly HashSet<string> offeredVersions = [];
    static float mLastCheckTime;
    static bool mustInstall;
    static bool isChecking;
    static Action<UpdateOffer?>? pendingCallbacks;

    static CheckUpdateUtils() =>
        StaticState.OnReset(() =>
        {
            mTotalDownSize = 0;
            mLastCheckTime = 0;
            mustInstall = false;
            isChecking = false;
            pendingCallbacks = null;
            offeredVersions.Clear();
        });

    public static uint mTotalDownSize { get; private set; }

    /// <summary>
    /// Asks the servers for a newer program, a resource patch and a newer game logic library, all at the same time and
    /// in the background.
    /// </summary>
    /// <param name="onAnswer">Called with the offer to show to the player, or with null when there is none.</param>
    public static void AskForUpdates(Action<UpdateOffer?> onAnswer)
    {
        pendingCallbacks += onAnswer;
        if (!isChecking)
            API.UpdateFrame.StartRoutine!(CheckAll());
    }

    static IEnumerator<Wait?> CheckAll()
    {
        isChecking = true;
        bool? isProgramNew = null;
        var isLibraryChecked = false;
        LibVersionData? library = null;
        CheckNewVersion(isNew => isProgramNew = isNew);
        CheckLibUpdate(newer =>
        {
            isLibraryChecked = true;
            library = newer;
        });
        var patch = BackgroundWork.Add(AsyncTask.Run(AskForPatch));
        Action<UpdateOffer?>? onAnswer;
        try
        {
            while (isProgramNew is null || !isLibraryChecked || !patch.IsCompleted)
                yield return null;
            CheckEnd();
        }
        finally
        {
            // Changing the language can stop this routine. The next check would then wait for it forever, so reset
            // these fields in any case.
            onAnswer = pendingCallbacks;
            isChecking = false;
            pendingCallbacks = null;
        }
        if (isProgramNew == true)
            onAnswer?.Invoke(static _ => OfferNewProgram());
        else
            onAnswer?.Invoke(OfferPatch(patch.Result) ?? OfferLibrary(library));
    }

    /// <summary>A resource patch on the server.</summary>
    readonly record struct Patch(bool IsDue, uint Bytes, string Version);

    /// <summary>Asks the server for a patch and waits for the answer. Called on a background thread.</summary>
    static Patch AskForPatch()
    {
        var isDue = CheckUpdate(out var bytes, out _, out var remote);
        return new(isDue, bytes, remote.Split('_')[0]);
    }

    /// <summary>Returns the offer of a patch, or null if it isn't due or was offered before.</summary>
    static UpdateOffer? OfferPatch(Patch patch)
    {
        if (!patch.IsDue || offeredVersions.Contains(patch.Version))
            return null;
        return goOn => OfferRestart(FormatMegabytes(patch.Bytes), patch.Version, goOn, key: patch.Version);
    }

    /// <summary>
    /// Returns the offer of a newer game logic library, or null if there is none or it was offered before.
    /// </summary>
    static UpdateOffer? OfferLibrary(LibVersionData? library)
    {
        if (library == null || offeredVersions.Contains(library.md5Field))
            return null;
        var size = FormatMegabytes((uint)Tolerant.Int(library.size));
        return goOn => OfferRestart(size, library.version, goOn, key: library.md5Field);
    }

    static string FormatMegabytes(uint bytes)
    {
        const double megabyte = 1024 * 1024;
        return Math.Round(bytes / megabyte, digits: 2).ToString(Language.Culture);
    }

    /// <summary>Offers the player a newer version of the program, if there is one.</summary>
    public static void OfferNewProgram() =>
        Helper.Sdk.Aided.CheckNewVersionUpdate(Config.ClientInstallUrl, static answer =>
            LogHelper.LogWarning("StartGuide::OnCheckVersionUpdate:", answer)
        );

    /// <summary>
    /// Offers a restart, which downloads the files. Each version is offered once per run, so that players who declined,
    /// or whose restart didn't help, can play on. If an error message keeps the question from the screen, the next check
    /// offers the version again.
    /// </summary>
    /// <param name="key">Identifies the version among those that were already offered.</param>
    static void OfferRestart(string size, string version, Action goOn, string key)
    {
        var isShown = API.CommonUI.ShowMsgBox(
            API.Text.GetSysString("system_need_update", size, version),
            MessageBoxType.OK_CANCEL,
            static _ => App.Instance.ResetApp(),
            cancelCall: _ => goOn(),
            titleContent: "UINewVersion"
        );
        if (isShown)
            offeredVersions.Add(key);
    }

    /// <summary>
    /// Asks the server whether a resource patch is due, and waits for the answer. Returns its size in bytes and both
    /// versions, too. Call <see cref="CheckEnd"/> afterwards.
    /// </summary>
    public static bool CheckUpdate(out uint size, out string local, out string remote)
    {
        size = 0;
        local = "";
        remote = "";
        if (LaunchInfo.bUWP)
            return false;
        var isReady = CDownLoadFunction.Init(
            LaunchInfo.GetAssetbundletPath(""),
            AssetBundleUpdateInfo,
            callBackProgress: (_, _) => 0,
            callBackExtract: (_, _) => 0,
            Language.GetDownloadCountryName(),
            Config.GetRemoatepatchbasePath(domain: true),
            onlyAsks: true
        );
        if (!isReady)
            return false;
        var isUpdateDue = CDownLoadFunction.IsNeedUpdate(out local, out remote) == UpdateAnswers.Due;
        if (isUpdateDue)
            size = mTotalDownSize;
        return isUpdateDue;
    }

    /// <summary>Ends the check that <see cref="CheckUpdate"/> has started.</summary>
    public static void CheckEnd() => CDownLoadFunction.UnInit();

    /// <summary>Checks whether the player must install a newer program.</summary>
    public static void CheckNewVersion(HasNewVersion callback)
    {
        if (mustInstall || GameTime.Time - mLastCheckTime < AskAgainAfter || LaunchInfo.bGM)
        {
            callback(mustInstall);
            return;
        }
        mLastCheckTime = GameTime.Time;
        WebStreamLoader.Instance.ReadStream(Config.ClientInstallUrl, (_, status, content, _) =>
        {
            mustInstall = status == WebLoadStatus.WLS_SUCCESS && MustInstall(content);
            callback(mustInstall);
        });
    }

    /// <summary>
    /// Checks whether the server has a newer game logic library. The callback gets its version data, or null.
    /// </summary>
    public static void CheckLibUpdate(HasRemoteLibVersion callback)
    {
        if (!LibSignature.HasKey)
        {
            callback(null);
            return;
        }
        WebStreamLoader.Instance.ReadStream(
            $"{Config.GetRemoteStreamPath(domain: true)}/{LibVersionData.LIB_VERSION}",
            (url, status, content, _) => callback(LibVersionData.ReadNewer(url, status, content))
        );
    }

    static bool MustInstall(string content)
    {
        try
        {
            var answer = JsonDocument.Parse(content).RootElement;
            return Tolerant.Bool(answer.GetProperty("isforce").ToString())
                && AidedService.CheckAppVersion(
                    Helper.Sdk.Aided.GetAppPackageVersion(),
                    answer.GetProperty("appversion").ToString()
                );
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            LogHelper.LogWarning("Remote Version.json parse error .");
            return false;
        }
    }

    /// <summary>Stores the size of the patch when the update library reports it.</summary>
    static int AssetBundleUpdateInfo(
        uint result,
        uint haveDownSize,
        uint totalDownSize,
        uint nextPackageSize,
        uint error
    )
    {
        if (result == UpdateResults.TotalKnown)
            mTotalDownSize = totalDownSize;
        return 0;
    }
}
