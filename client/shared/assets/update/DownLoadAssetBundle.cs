using Outside.Update;
using static Outside.Update.UpdateResults;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// The check for a patch, and its download in the background. The update library reports from its own threads, so its
/// reports are stored and passed on once a frame on the main thread. Only the latest report of each kind is kept.
/// </summary>
public sealed class DownLoadAssetBundle : Component
{
    const string mConfig1 = "version.ini";
    const string mConfig3 = "localfile.files";

    // Error codes. The launcher has a text for each, such as "DownloadErrorCode_100".
    const int InitFailed = 100;
    const int QueryFailed = 101;
    const int PackagedFileMissing = 103;
    const int WriteFailed = 201;

    const float OnePercent = 0.01f;

    /// <summary>The maximum time to wait for a running update when this object is destroyed, in milliseconds.</summary>
    const int MaxWaitAtEnd = 2000;

    /// <summary>The lock for the reports and sizes below, which the update library's threads write.</summary>
    readonly Lock gate = new();

    uint? mResult;
    uint? mEerror;
    (float Speed, float Percent, float Size)? progress;
    (float All, float Package)? extractProgress;
    float mTotalDownSize;
    float mHaveDownSize;
    float mCurrentDownPackageSize;

    UpdateCallBack? UpdateCallBackEvent;
    UpdateError? UpdateErrorEvent;
    UpdateProgress? UpdateProgressEvent;
    ExtractProgress? ExtractProgressEvent;
    Task<(int Answer, string LocalVersion, string ServerVersion)>? updateCheck;
    AsyncTask? update;

    public string LocalVersion { get; private set; } = "";
    public string ServerVersion { get; private set; } = "";
    public bool Updating => update is { IsCompleted: false };

    /// <summary>Starts the check for a patch in the background. The callback receives the result.</summary>
    /// <param name="overwrite">Whether to delete all earlier patches first.</param>
    public void Check(string address, string languagesDir, bool overwrite, UpdateCallBack callback, UpdateError error)
    {
        UpdateCallBackEvent = callback;
        UpdateErrorEvent = error;
        lock (gate)
        {
            ClearReports();
            mTotalDownSize = mHaveDownSize = mCurrentDownPackageSize = 0;
        }
        if (overwrite)
            BundleHelper.ClearLocalCacheAB();
        if (CopyUpdateConfigFile(overwrite) is { } failed)
        {
            Report(failed);
            return;
        }
        var isReady = CDownLoadFunction.Init(
            LaunchInfo.GetAssetbundletPath(""),
            AssetBundleUpdateInfo,
            AssetBundleProgressInfo,
            ExtractProgressInfo,
            languagesDir,
            address
        );
        if (!isReady)
        {
            Report(InitFailed);
            return;
        }
        // Ask in the background: the server can be slow, and the launch screen must not freeze.
        updateCheck = BackgroundWork.Add(
            AsyncTask.Run(() => (CDownLoadFunction.IsNeedUpdate(out var local, out var server), local, server))
        );
    }

    /// <summary>Downloads and installs the patch in the background.</summary>
    public void StartUpdate(UpdateProgress onProgress, ExtractProgress onExtract)
    {
        UpdateProgressEvent = onProgress;
        ExtractProgressEvent = onExtract;
        // An earlier update may still be running, although it has reported an error. The new one must wait until it has
        // ended.
        var earlierUpdate = update;
        update = BackgroundWork.AddVisible(
            AsyncTask.Factory.StartNew(
                () =>
                {
                    earlierUpdate?.Wait();
                    CDownLoadFunction.Update();
                },
                TaskCreationOptions.LongRunning
            )
        );
    }

    /// <summary>
    /// Returns whether there are packages that can be downloaded during the game. Reports an error if the update
    /// library can't tell.
    /// </summary>
    public bool IsNeedUpdateGamePackage()
    {
        var answer = CDownLoadFunction.IsNeedUpdateGamePackage();
        if (answer == UpdateAnswers.Unknown)
            Report(QueryFailed);
        return answer == UpdateAnswers.Due;
    }

    protected override void WhenFrame()
    {
        if (updateCheck is { IsCompleted: false })
            return;
        if (updateCheck is not null)
        {
            (var answer, LocalVersion, ServerVersion) = updateCheck.Result;
            updateCheck = null;
            ReportCheck(answer);
        }
        RaiseProgressEvents();
    }

    /// <summary>
    /// Reports the result of the check for a patch. If none is due, this isn't necessary, because the update library
    /// reports that it has finished.
    /// </summary>
    void ReportCheck(int answer)
    {
        if (answer == UpdateAnswers.Unknown)
            Report(QueryFailed);
        else if (answer == UpdateAnswers.Due)
            UpdateCallBackEvent?.Invoke(isUpdate: true, GetPatchSize(), isExtract: false);
    }

    float GetPatchSize()
    {
        lock (gate)
            return mTotalDownSize;
    }

    protected override void WhenPaused(bool paused)
    {
        if (!Updating)
            return;
        if (paused)
            CDownLoadFunction.PauseDownload();
        else
            CDownLoadFunction.RestartDownload();
    }

    protected override void WhenDestroyed()
    {
        CDownLoadFunction.UnInit();
        update?.Wait(MaxWaitAtEnd);
    }

    void RaiseProgressEvents()
    {
        uint? result;
        uint? error;
        (float Speed, float Percent, float Size)? download;
        (float All, float Package)? extraction;
        lock (gate)
        {
            (result, error, download, extraction) = (mResult, mEerror, progress, extractProgress);
            ClearReports();
        }
        if (download is { } downloaded)
            UpdateProgressEvent?.Invoke(downloaded.Speed, downloaded.Percent, downloaded.Size);
        if (extraction is { } extracted)
            ExtractProgressEvent?.Invoke(extracted.All, extracted.Package);
        if (error is { } code)
            Report(code);
        else if (result is Finished or PackagesFinished)
            UpdateCallBackEvent?.Invoke(isUpdate: false, sumUpdateSize: 0, isExtract: result == PackagesFinished);
    }

    /// <summary>Removes the stored reports. The caller must hold the lock.</summary>
    void ClearReports()
    {
        mResult = null;
        mEerror = null;
        progress = null;
        extractProgress = null;
    }

    void Report(long error)
    {
        CDownLoadFunction.UnInit();
        UpdateErrorEvent?.Invoke($"{error}");
    }

    /// <summary>
    /// Copies the version files of the installed resources to the patch folder, where patches update them. Returns an
    /// error code, or null on success.
    /// </summary>
    /// <param name="overwrite">Whether to replace version files that are already in the patch folder.</param>
    static int? CopyUpdateConfigFile(bool overwrite)
    {
        foreach (var name in new string[] { mConfig1, mConfig3 })
        {
            var from = LaunchInfo.GetStreamAssetPath(name);
            var to = LaunchInfo.GetAssetbundletPath(name);
            if (!overwrite && File.Exists(to))
                continue;
            if (!File.Exists(from))
                return PackagedFileMissing;
            try
            {
                Directory.CreateDirectory(LaunchInfo.GetAssetbundletPath(""));
                WholeFile.Write(to, File.ReadAllBytes(from));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                LogHelper.LogWarning("CopyUpdateConfigFile ", e.Message);
                return WriteFailed;
            }
        }
        return null;
    }

    /// <summary>Stores what the update library reports, until the next frame passes it on.</summary>
    int AssetBundleUpdateInfo(uint result, uint haveDownSize, uint totalDownSize, uint nextPackageSize, uint error)
    {
        lock (gate)
        {
            switch (result)
            {
                case NextFile:
                    mHaveDownSize = haveDownSize;
                    mCurrentDownPackageSize = nextPackageSize;
                    break;
                case TotalKnown:
                    mTotalDownSize = totalDownSize;
                    break;
                case Failed:
                    mEerror = error;
                    break;
                // Don't report this as an error: the player is already in the game, and the next start continues the
                // download.
                case PackagesFailed:
                    mResult = PackagesFinished;
                    break;
                default:
                    mResult = result;
                    break;
            }
        }
        return 0;
    }

    /// <summary>Stores the progress of the download.</summary>
    /// <param name="percent">The progress of the current package, from 0 to 100.</param>
    int AssetBundleProgressInfo(uint downSpeed, float percent)
    {
        lock (gate)
        {
            var size = mCurrentDownPackageSize * percent * OnePercent + mHaveDownSize;
            progress = (downSpeed, size / mTotalDownSize * 100, size);
        }
        return 0;
    }

    int ExtractProgressInfo(float fProgress, float fSinglePackageProgress)
    {
        lock (gate)
            extractProgress = (fProgress, fSinglePackageProgress);
        return 0;
    }
}
