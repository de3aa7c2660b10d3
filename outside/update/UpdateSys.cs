namespace Outside.Update;

/// <summary>
/// How a run stands. The result says which number counts: 3 the total to download, 0 what is done and the size of the next
/// file, 1 finished or nothing to do, 2 failed with the error. Nothing comes after 1 and 2, but for packages: 10 when they are there,
/// 11 when they failed.
/// </summary>
public delegate int CallBackUpdate(uint result, uint haveDownSize, uint totalDownSize, uint nextPackageSize, uint error);

/// <summary>Bytes a second, and percent of the file under way.</summary>
public delegate int CallBackProgress(uint downSpeed, float progress);

/// <summary>Percent of the files that took their place, and of the one under way.</summary>
public delegate int CallBackExtract(float fProgress, float fSinglePackageProgress);

/// <summary>
/// The entry points of the update library. One run at a time: it begins with <see cref="Init_Vxd"/> and ends with
/// <see cref="UnInit_Vxd"/>. A game that runs may ask beside it. The callbacks come from whatever thread the call that they belong to runs on.
/// </summary>
public static class UpdateSys
{
    static PatchRun? run, question;

    /// <summary>Hears what a number alone does not say.</summary>
    public static Action<string>? Log { get; set; }

    /// <param name="pVerFilePath">The folder with "version.ini" and "localfile.files", in which the resources are kept.</param>
    /// <param name="pPatchbaseUrl">Where the server publishes them, without "https://".</param>
    /// <param name="onlyAsks">The game runs: no file changes under it, and packages that it fetches go on coming.</param>
    /// <returns>False without a folder to patch or an address to ask.</returns>
    public static bool Init_Vxd(string pVerFilePath, CallBackUpdate? callBackUpdate, CallBackProgress? callBackProgress,
        CallBackExtract? callBackExtract, string? pLanguage, string? pPatchbaseUrl, bool onlyAsks = false)
    {
        End(ref question);
        if (!onlyAsks) End(ref run);
        var folder = new PatchFolder(pVerFilePath, pLanguage ?? "");
        if (!folder.Exists || string.IsNullOrEmpty(pPatchbaseUrl)) return false;
        var next = new PatchRun(folder, new(pVerFilePath, pLanguage ?? "", PatchFolder.PackagesName, PatchFiles.PackagesFile), pPatchbaseUrl,
            callBackUpdate, callBackProgress, callBackExtract);
        if (onlyAsks)
        {
            question = next;
            return true;
        }
        Flow.Go();
        run = next;
        return run.FinishLastOne();
    }

    /// <summary>Blocks while it asks. 1: a patch is due, its size was reported; 0: nothing is due, which was reported; -1: no answer.</summary>
    public static int IsNeedUpdate_Vxd(out string strCurVer, out string strLatestVer)
    {
        strCurVer = strLatestVer = "";
        return (question ?? run)?.Check(out strCurVer, out strLatestVer) ?? -1;
    }

    /// <summary>Blocks until the patch is in place, has failed or was stopped.</summary>
    public static bool Update_Vxd() => run?.Update() ?? false;

    /// <summary>Ends the question, or else the run, also from within its callbacks, and as often as one likes.</summary>
    public static bool UnInit_Vxd()
    {
        if (question is not null) End(ref question);
        else End(ref run);
        return true;
    }

    static void End(ref PatchRun? ended)
    {
        ended?.Stop();
        ended = null;
    }

    /// <summary>Known since <see cref="IsNeedUpdate_Vxd"/> asked. 1: whole packages are due that can come while the player plays.</summary>
    public static int IsNeedUpdateGamePackage_Vxd() => run switch { null => -1, { HasPackages: true } => 1, _ => 0 };

    /// <summary>Blocks until they are there, which result 10 tells, or 11 that they are not. They take their places at the next start.</summary>
    /// <param name="uiLimitDownloadSpeed">Bytes a second; 0 is no limit.</param>
    public static bool UpdateGameWholePackagesOnBackground_Vxd(uint uiLimitDownloadSpeed)
    {
        Flow.Limit = uiLimitDownloadSpeed;
        return run?.FetchPackages() ?? false;
    }

    /// <param name="nSpeed">Bytes a second; 0 is no limit.</param>
    public static bool SetLimitDownloadSpeed_Vxd(uint nSpeed)
    {
        Flow.Limit = nSpeed;
        return true;
    }

    public static bool PauseDownload_Vxd()
    {
        Flow.Pause();
        return true;
    }

    public static bool RestartDownload_Vxd()
    {
        Flow.Go();
        return true;
    }

    public static bool StopDownload_Vxd()
    {
        run?.Stop();
        return true;
    }
}
