namespace Ordovan.Lanuch.DownLoad;

/// <summary>Called when the check for a patch or the download of a patch has ended.</summary>
/// <param name="isUpdate">Whether a patch of <paramref name="sumUpdateSize"/> bytes is due. Otherwise nothing is left
/// to install.</param>
/// <param name="isExtract">Whether the end of the background download of whole packages is reported.</param>
public delegate void UpdateCallBack(bool isUpdate, float sumUpdateSize, bool isExtract);
public delegate void UpdateError(string error);

/// <summary>
/// Reports the speed in bytes per second, the progress of the whole patch in percent, and the number of downloaded
/// bytes.
/// </summary>
public delegate void UpdateProgress(float curUpdateSpeed, float curProgress, float curUpdateSize);
public delegate void ExtractProgress(float fProgress, float fSinglePackageProgress);

/// <summary>The download of resource patches during the start-up. All callbacks run on the main thread.</summary>
public sealed class DownLoadAssetBundleManager : Singleton<DownLoadAssetBundleManager>
{
    DownLoadAssetBundle? _downLoadABUpdate;

    public DownLoadAssetBundle DownLoadABUpdate
    {
        get
        {
            if (_downLoadABUpdate == null)
                _downLoadABUpdate = BundleHelper.BundleLoadIns.Owner.Add<DownLoadAssetBundle>();
            return _downLoadABUpdate!;
        }
    }

    /// <summary>Checks in the background whether a patch is due, and reports the result to the callbacks.</summary>
    /// <param name="overwrite">Whether this version of the game has been newly installed. The files of older patches
    /// are deleted then.</param>
    public void CheckUpdateAssetBundle(
        string downloadAddress,
        UpdateCallBack callback,
        UpdateError updateError,
        bool overwrite,
        string languagesDir
    ) => DownLoadABUpdate.Check(downloadAddress, languagesDir, overwrite, callback, updateError);

    public void StartUpdate(UpdateProgress updateProgress, ExtractProgress extractProgress) =>
        DownLoadABUpdate.StartUpdate(updateProgress, extractProgress);

    /// <summary>Destroys the downloader. Called when there is nothing left to download.</summary>
    public void UnUpdate()
    {
        EngineObject.Destroy(_downLoadABUpdate);
        _downLoadABUpdate = null;
    }

    /// <summary>Returns whether there are packages that can be downloaded during the game.</summary>
    public bool IsNeedUpdateGamePackage() => DownLoadABUpdate.IsNeedUpdateGamePackage();

    /// <summary>Downloads the packages in the background. The next start of the game installs them.</summary>
    /// <param name="uiLimitDownloadSpeed">Bytes per second, or 0 for no limit.</param>
    public void UpdateGameWholePackagesOnBackground(uint uiLimitDownloadSpeed = 0) =>
        AsyncTask.Run(() => CDownLoadFunction.UpdateGameWholePackagesOnBackground(uiLimitDownloadSpeed));

    /// <summary>
    /// Returns the version of the installed resources. It is empty until the check for a patch has ended.
    /// </summary>
    public string GetLocalVersion() => DownLoadABUpdate.LocalVersion;

    /// <summary>
    /// Returns the version of the server's resources. It is empty until the check for a patch has ended.
    /// </summary>
    public string GetServerVersion() => DownLoadABUpdate.ServerVersion;

    // ---------- not in use

    public bool SetLimitDownloadSpeed(uint nSpeed) => CDownLoadFunction.SetLimitDownloadSpeed(nSpeed);

    public bool PauseDownload() => CDownLoadFunction.PauseDownload();

    public bool RestartDownload() => CDownLoadFunction.RestartDownload();
}
