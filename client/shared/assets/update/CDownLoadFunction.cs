using Outside.Update;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// The calls to the update library. If the library throws an exception, it is logged and counts as a failure.
/// </summary>
public static class CDownLoadFunction
{
    static CDownLoadFunction() => UpdateSys.Log = text => LogHelper.LogWarning(text);

    /// <summary>Prepares the check for a patch. Returns false if that fails.</summary>
    public static bool Init(
        string pVerFilePath,
        CallBackUpdate callBackUpdate,
        CallBackProgress callBackProgress,
        CallBackExtract callBackExtract,
        string pLanguage,
        string pPatchbaseUrl,
        bool onlyAsks = false
    ) =>
        Guard(nameof(Init), () =>
            UpdateSys.Init_Vxd(
                pVerFilePath,
                callBackUpdate,
                callBackProgress,
                callBackExtract,
                pLanguage,
                pPatchbaseUrl,
                onlyAsks
            )
        );

    /// <summary>
    /// Asks the server whether a patch is due, and waits for the answer, which is one of the <see
    /// cref="UpdateAnswers"/>.
    /// </summary>
    public static int IsNeedUpdate(out string strCurVer, out string strLatestVer)
    {
        var current = "";
        var latest = "";
        var answer = Guard(
            nameof(IsNeedUpdate),
            () => UpdateSys.IsNeedUpdate_Vxd(out current, out latest),
            UpdateAnswers.Unknown
        );
        strCurVer = current;
        strLatestVer = latest;
        return answer;
    }

    /// <summary>Downloads and installs the patch. Returns when this has ended.</summary>
    public static void Update() => Guard(nameof(Update), UpdateSys.Update_Vxd);

    /// <summary>
    /// Ends the check that a running game has started. If there is none, ends the installation of the patch.
    /// </summary>
    public static void UnInit() => Guard(nameof(UnInit), UpdateSys.UnInit_Vxd);

    /// <summary>
    /// Returns whether there are packages to download during the game, as one of the <see cref="UpdateAnswers"/>.
    /// </summary>
    public static int IsNeedUpdateGamePackage() =>
        Guard(nameof(IsNeedUpdateGamePackage), UpdateSys.IsNeedUpdateGamePackage_Vxd, UpdateAnswers.Unknown);

    /// <summary>Downloads the packages that the next start installs. Returns when the download has ended.</summary>
    public static bool UpdateGameWholePackagesOnBackground(uint uiLimitDownloadSpeed) =>
        Guard(nameof(UpdateGameWholePackagesOnBackground), () =>
            UpdateSys.UpdateGameWholePackagesOnBackground_Vxd(uiLimitDownloadSpeed)
        );

    public static bool PauseDownload() => Guard(nameof(PauseDownload), UpdateSys.PauseDownload_Vxd);

    /// <summary>Continues a paused download.</summary>
    public static bool RestartDownload() => Guard(nameof(RestartDownload), UpdateSys.RestartDownload_Vxd);

    /// <summary>Returns the result of a call, or <paramref name="otherwise"/> if it throws an exception.</summary>
    static T? Guard<T>(string name, Func<T> call, T? otherwise = default)
    {
        try
        {
            return call();
        }
        catch (Exception e)
        {
            LogHelper.LogError("CDownLoadFunction::", name, " ", e);
            return otherwise;
        }
    }

    // ---------- not in use

    public static bool StopDownload() => Guard(nameof(StopDownload), UpdateSys.StopDownload_Vxd);

    /// <summary>Limits the speed of the download.</summary>
    /// <param name="nSpeed">Bytes per second, or 0 for no limit.</param>
    public static bool SetLimitDownloadSpeed(uint nSpeed) =>
        Guard(nameof(SetLimitDownloadSpeed), () => UpdateSys.SetLimitDownloadSpeed_Vxd(nSpeed));
}
