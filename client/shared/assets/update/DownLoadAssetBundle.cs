namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// Asks for a patch and downloads it beside the frames. The update library reports from threads of its own: what it says is
/// kept, and told once a frame on the main thread. Of several reports of a kind only the latest counts.
/// </summary>
public sealed class DownLoadAssetBundle : Component
{
    const string mConfig1 = "version.ini", mConfig3 = "localfile.files";
    const int InitFailed = 100, QueryFailed = 101, PackagedFileMissing = 103, WriteFailed = 201;
    const uint NextPackage = 0, Finished = 1, Failed = 2, TotalKnown = 3, WholePackagesFinished = 10, WholePackagesFailed = 11;
    const int PatienceAtEnd = 2000;

    /// <summary>Holds all that the library's threads write.</summary>
    readonly Lock gate = new();
    uint? mResult, mEerror;
    (float Speed, float Percent, float Size)? progress;
    (float All, float Package)? extracted;
    float mTotalDownSize, mHaveDownSize, mCurrentDownPackageSize;

    UpdateCallBack? UpdateCallBackEvent;
    UpdateError? UpdateErrorEvent;
    UpdateProgress? UpdateProgressEvent;
    ExtractProgress? ExtractProgressEvent;
    Task<(int Due, string Local, string Server)>? question;
    AsyncTask? update;

    public string LocalVersion { get; private set; } = "";
    public string ServerVersion { get; private set; } = "";
    public bool Updating => update is { IsCompleted: false };

    public void Check(string address, string languagesDir, bool overwrite, UpdateCallBack callback, UpdateError error)
    {
        (UpdateCallBackEvent, UpdateErrorEvent) = (callback, error);
        lock (gate)
        {
            mResult = null;
            mEerror = null;
            progress = null;
            extracted = null;
            mTotalDownSize = mHaveDownSize = mCurrentDownPackageSize = 0;
        }
        if (overwrite) BundleHelper.ClearLocalCacheAB();
        if (CopyUpdateConfigFile(overwrite) is { } failed) Report(failed);
        else if (!CDownLoadFunction.Init(LaunchInfo.GetAssetbundletPath(""), AssetBundleUpdateInfo, AssetBundleProgressInfo, ExtractProgressInfo,
            languagesDir, address)) Report(InitFailed);
        // The server may take its time, and the launch screen goes on meanwhile.
        else question = Underway.Add(AsyncTask.Run(() => (CDownLoadFunction.IsNeedUpdate(out var local, out var server), local, server)));
    }

    public void StartUpdate(UpdateProgress onProgress, ExtractProgress onExtract)
    {
        (UpdateProgressEvent, ExtractProgressEvent) = (onProgress, onExtract);
        // One that has failed may not have returned yet.
        var before = update;
        update = Underway.AddShown(AsyncTask.Factory.StartNew(() =>
        {
            before?.Wait();
            CDownLoadFunction.Update();
        }, TaskCreationOptions.LongRunning));
    }

    public bool IsNeedUpdateGamePackage()
    {
        var answer = CDownLoadFunction.IsNeedUpdateGamePackage();
        if (answer < 0) Report(QueryFailed);
        return answer == 1;
    }

    protected override void WhenFrame()
    {
        if (question is { IsCompleted: false }) return;
        if (question is { Result: var answer })
        {
            question = null;
            (LocalVersion, ServerVersion) = (answer.Local, answer.Server);
            if (answer.Due < 0) Report(QueryFailed);
            else if (answer.Due == 1) UpdateCallBackEvent?.Invoke(isUpdate: true, mTotalDownSize, isExtract: false);
        }
        Tell();
    }

    protected override void WhenPaused(bool paused)
    {
        if (!Updating) return;
        if (paused) CDownLoadFunction.PauseDownload();
        else CDownLoadFunction.RestartDownload();
    }

    protected override void WhenDestroyed()
    {
        CDownLoadFunction.UnInit();
        update?.Wait(PatienceAtEnd);
    }

    void Tell()
    {
        uint? result, error;
        (float Speed, float Percent, float Size)? loaded;
        (float All, float Package)? unpacked;
        lock (gate)
        {
            result = mResult;
            error = mEerror;
            loaded = progress;
            unpacked = extracted;
            mResult = null;
            mEerror = null;
            progress = null;
            extracted = null;
        }
        if (loaded is var (speed, percent, size)) UpdateProgressEvent?.Invoke(speed, percent, size);
        if (unpacked is var (all, package)) ExtractProgressEvent?.Invoke(all, package);
        if (error is { } code) Report(code);
        else if (result is Finished or WholePackagesFinished)
            UpdateCallBackEvent?.Invoke(isUpdate: false, sumUpdateSize: 0, isExtract: result == WholePackagesFinished);
    }

    void Report(long error)
    {
        CDownLoadFunction.UnInit();
        UpdateErrorEvent?.Invoke($"{error}");
    }

    /// <summary>A new installation brings what its resources are; later patches write it anew.</summary>
    static int? CopyUpdateConfigFile(bool overwrite)
    {
        foreach (var name in (string[])[mConfig1, mConfig3])
        {
            var (from, to) = (LaunchInfo.GetStreamAssetPath(name), LaunchInfo.GetAssetbundletPath(name));
            if (!overwrite && File.Exists(to)) continue;
            if (!File.Exists(from)) return PackagedFileMissing;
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

    int AssetBundleUpdateInfo(uint result, uint haveDownSize, uint totalDownSize, uint nextPackageSize, uint error)
    {
        lock (gate)
        {
            switch (result)
            {
                case NextPackage: (mHaveDownSize, mCurrentDownPackageSize) = (haveDownSize, nextPackageSize); break;
                case TotalKnown: mTotalDownSize = totalDownSize; break;
                case Failed: mEerror = error; break;
                // The player is in the game: the next start goes on with them.
                case WholePackagesFailed: mResult = WholePackagesFinished; break;
                default: mResult = result; break;
            }
        }
        return 0;
    }

    int AssetBundleProgressInfo(uint downSpeed, float percent)
    {
        lock (gate)
        {
            var size = mCurrentDownPackageSize * percent * 0.01f + mHaveDownSize;
            progress = (downSpeed, size / mTotalDownSize * 100, size);
        }
        return 0;
    }

    int ExtractProgressInfo(float fProgress, float fSinglePackageProgress)
    {
        lock (gate) extracted = (fProgress, fSinglePackageProgress);
        return 0;
    }
}
