namespace Ordovan.Lanuch.DownLoad;

/// <param name="isUpdate">A patch of so many bytes is due; otherwise there is nothing left to do.</param>
/// <param name="isExtract">The whole packages are there, which were fetched in the background.</param>
public delegate void UpdateCallBack(bool isUpdate, float sumUpdateSize, bool isExtract);
public delegate void UpdateError(string error);
/// <summary>Bytes a second, percent of the whole patch, bytes that are there.</summary>
public delegate void UpdateProgress(float curUpdateSpeed, float curProgress, float curUpdateSize);
public delegate void ExtractProgress(float fProgress, float fSinglePackageProgress);

/// <summary>The patch of the resources, as the start-up asks for it. All answers come on the main thread.</summary>
public sealed class DownLoadAssetBundleManager : Singleton<DownLoadAssetBundleManager>
{
    DownLoadAssetBundle? _downLoadABUpdate;

    public DownLoadAssetBundle DownLoadABUpdate =>
        _downLoadABUpdate != null ? _downLoadABUpdate! : _downLoadABUpdate = BundleHelper.BundleLoadIns.Owner.Add<DownLoadAssetBundle>();

    /// <param name="overwrite">The game was installed anew: what older patches brought is of no use.</param>
    public void CheckUpdateAssetBundle(string downloadAddress, UpdateCallBack callback, UpdateError updateError, bool overwrite, string languagesDir) =>
        DownLoadABUpdate.Check(downloadAddress, languagesDir, overwrite, callback, updateError);

    public void StartUpdate(UpdateProgress updateProgress, ExtractProgress extractProgress) => DownLoadABUpdate.StartUpdate(updateProgress, extractProgress);

    /// <summary>The start-up has no more use for it.</summary>
    public void UnUpdate()
    {
        EngineObject.Destroy(_downLoadABUpdate);
        _downLoadABUpdate = null;
    }

    public bool IsNeedUpdateGamePackage() => DownLoadABUpdate.IsNeedUpdateGamePackage();
    public void UpdateGameWholePackagesOnBackground(uint uiLimitDownloadSpeed = 0) =>
        AsyncTask.Run(() => CDownLoadFunction.UpdateGameWholePackagesOnBackground(uiLimitDownloadSpeed));

    public bool SetLimitDownloadSpeed(uint nSpeed) => CDownLoadFunction.SetLimitDownloadSpeed(nSpeed);
    public bool PauseDownload() => CDownLoadFunction.PauseDownload();
    public bool RestartDownload() => CDownLoadFunction.RestartDownload();

    public string GetLocalVersion() => DownLoadABUpdate.LocalVersion;
    public string GetServerVersion() => DownLoadABUpdate.ServerVersion;
}
