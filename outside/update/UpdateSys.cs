namespace Outside.Update;

/// <summary>What an update reports to <see cref="CallBackUpdate"/>.</summary>
public static class UpdateResults
{
    /// <summary>The next file begins. Reported with its size, and with what has been downloaded so far.</summary>
    public const uint NextFile = 0;

    /// <summary>The update is finished, or there is none.</summary>
    public const uint Finished = 1;

    /// <summary>The update has failed. Reported with the error.</summary>
    public const uint Failed = 2;

    /// <summary>The total size is known.</summary>
    public const uint TotalKnown = 3;

    /// <summary>The packages that are downloaded during the game are finished.</summary>
    public const uint PackagesFinished = 10;

    /// <summary>The download of packages during the game has failed. Reported with the error.</summary>
    public const uint PackagesFailed = 11;
}

/// <summary>
/// The answers of <see cref="UpdateSys.IsNeedUpdate_Vxd"/> and <see cref="UpdateSys.IsNeedUpdateGamePackage_Vxd"/>.
/// </summary>
public static class UpdateAnswers
{
    /// <summary>There is something to install.</summary>
    public const int Due = 1;

    public const int NotDue = 0;

    /// <summary>The check has failed, or none has been started.</summary>
    public const int Unknown = -1;
}

/// <summary>Receives the progress of an update. What the callback returns is ignored.</summary>
/// <param name="result">One of the <see cref="UpdateResults"/>.</param>
public delegate int CallBackUpdate(
    uint result,
    uint haveDownSize,
    uint totalDownSize,
    uint nextPackageSize,
    uint error
);

/// <summary>
/// Receives the download speed in bytes a second, and how much of the present file is done in percent. What the
/// callback returns is ignored.
/// </summary>
public delegate int CallBackProgress(uint downSpeed, float progress);

/// <summary>
/// Receives how many of the files are installed, and how much of the present one, both in percent. What the callback
/// returns is ignored.
/// </summary>
public delegate int CallBackExtract(float fProgress, float fSinglePackageProgress);

/// <summary>
/// The entry points of the update library. There is one run at a time, from <see cref="Init_Vxd"/> to <see
/// cref="UnInit_Vxd"/>, and a running game can check for patches in addition. Callbacks are called on the thread of the
/// call that they belong to.
/// </summary>
public static class UpdateSys
{
    static PatchRun? patchRun;
    static PatchRun? check;

    /// <summary>Receives details for the log.</summary>
    public static Action<string>? Log { get; set; }

    /// <summary>
    /// Prepares a check for a patch, and its installation. Unless <paramref name="onlyAsks"/> is set, an earlier
    /// installation that was interrupted is completed first.
    /// </summary>
    /// <param name="pVerFilePath">The folder with "version.ini" and "localfile.files", which contains the
    /// resources.</param>
    /// <param name="pPatchbaseUrl">The address of the server's folder, normally without "https://" or
    /// "http://".</param>
    /// <param name="onlyAsks">Whether the game is running and only wants to check for a patch. No file changes, and a
    /// download of packages continues.</param>
    /// <returns>False if there is no folder to patch or no address, or if an earlier installation can't be
    /// completed.</returns>
    public static bool Init_Vxd(
        string pVerFilePath,
        CallBackUpdate? callBackUpdate,
        CallBackProgress? callBackProgress,
        CallBackExtract? callBackExtract,
        string? pLanguage,
        string? pPatchbaseUrl,
        bool onlyAsks = false
    )
    {
        End(ref check);
        if (!onlyAsks)
            End(ref patchRun);
        var folder = new PatchFolder(pVerFilePath, pLanguage ?? "");
        if (!folder.Exists || string.IsNullOrEmpty(pPatchbaseUrl))
            return false;
        var next = new PatchRun(
            folder,
            new(pVerFilePath, pLanguage ?? "", PatchFolder.PackagesName, PatchFiles.PackagesFile),
            pPatchbaseUrl,
            callBackUpdate,
            callBackProgress,
            callBackExtract
        );
        if (onlyAsks)
        {
            check = next;
            return true;
        }
        DownloadFlow.Resume();
        patchRun = next;
        return patchRun.FinishLastOne();
    }

    /// <summary>
    /// Checks for a patch, and blocks meanwhile. Returns one of the <see cref="UpdateAnswers"/>. A successful check
    /// first reports the size of the patch, or that there is none.
    /// </summary>
    public static int IsNeedUpdate_Vxd(out string strCurVer, out string strLatestVer)
    {
        strCurVer = strLatestVer = "";
        return (check ?? patchRun)?.Check(out strCurVer, out strLatestVer) ?? UpdateAnswers.Unknown;
    }

    /// <summary>Downloads and installs the patch. Blocks until it is installed, has failed or was stopped.</summary>
    public static bool Update_Vxd() => patchRun?.Update() ?? false;

    /// <summary>
    /// Ends the additional check if there is one, otherwise the run. It can be called from callbacks, and several
    /// times.
    /// </summary>
    public static bool UnInit_Vxd()
    {
        if (check is not null)
            End(ref check);
        else
            End(ref patchRun);
        return true;
    }

    static void End(ref PatchRun? ended)
    {
        ended?.Stop();
        ended = null;
    }

    /// <summary>
    /// Returns whether there are packages that can be downloaded during the game, as one of the <see
    /// cref="UpdateAnswers"/>. Call <see cref="IsNeedUpdate_Vxd"/> before, because it asks the server.
    /// </summary>
    public static int IsNeedUpdateGamePackage_Vxd() =>
        patchRun switch
        {
            null => UpdateAnswers.Unknown,
            { HasPackages: true } => UpdateAnswers.Due,
            _ => UpdateAnswers.NotDue,
        };

    /// <summary>
    /// Downloads the packages. Blocks until all are there, the download has failed or it was stopped. The packages are
    /// installed at the next start.
    /// </summary>
    /// <param name="uiLimitDownloadSpeed">Bytes a second, or 0 for no limit.</param>
    public static bool UpdateGameWholePackagesOnBackground_Vxd(uint uiLimitDownloadSpeed)
    {
        DownloadFlow.Limit = uiLimitDownloadSpeed;
        return patchRun?.FetchPackages() ?? false;
    }

    /// <param name="nSpeed">Bytes a second, or 0 for no limit.</param>
    public static bool SetLimitDownloadSpeed_Vxd(uint nSpeed)
    {
        DownloadFlow.Limit = nSpeed;
        return true;
    }

    public static bool PauseDownload_Vxd()
    {
        DownloadFlow.Pause();
        return true;
    }

    public static bool RestartDownload_Vxd()
    {
        DownloadFlow.Resume();
        return true;
    }

    public static bool StopDownload_Vxd()
    {
        patchRun?.Stop();
        return true;
    }
}
