namespace Ordovan.GameLogic.Guide;

// The patch: checks for it, asks the player, and shows the progress.
public sealed partial class Updater
{
    /// <summary>
    /// The size in bytes below which a patch is installed without asking the player, whatever their network and free
    /// disk space.
    /// </summary>
    const float MaxSilentBytes = 5120;

    const float MegaByte = 1024 * 1024;

    /// <summary>Megabytes that must stay free on the player's disk.</summary>
    const int MinFreeSpace = 300;

    bool mbDomainAddress = true;
    bool hasFailedBefore;

    static DownLoadAssetBundleManager Patch => DownLoadAssetBundleManager.Instance;

    /// <summary>Starts the check for a patch.</summary>
    /// <param name="bDomainAddress">Whether to use the server's domain name instead of its IP address.</param>
    void CheckResUpdate(bool bDomainAddress)
    {
        mbDomainAddress = bDomainAddress;
        var address = Config.GetRemoatepatchbasePath(bDomainAddress);
        var overwrite = CheckFirstInstall();
        LogHelper.LogWarning("patchbase.ini version folder remote address:", address, " clear cache = ", overwrite);
        Patch.CheckUpdateAssetBundle(
            address,
            DownLoadABFinish,
            DownLoadABError,
            overwrite,
            Language.GetDownloadCountryName()
        );
    }

    /// <summary>
    /// Returns whether this version of the game has been newly installed. If so, deletes the older patches, because the
    /// installed resources are newer.
    /// </summary>
    static bool CheckFirstInstall()
    {
        var version = Config.InstallationVersion ?? "";
        if (!API.Setting.GetClientVersion(version))
            return false;
        BundleHelper.ClearLocalCacheAB();
        API.Setting.SetClientVersion(version);
        Prefs.Save();
        return true;
    }

    /// <summary>
    /// Offers the patch if one is due. Otherwise continues the start, unless the game is already running.
    /// </summary>
    void DownLoadABFinish(bool isUpdate, float sumUpdateSize, bool isExtract)
    {
        if (isUpdate)
            OfferPatch(sumUpdateSize);
        else if (isExtract)
        {
            // The background download of whole packages has ended. The player is already in the game, so there is
            // nothing to start.
            LogHelper.LogWarning("other pack download complete");
            Patch.UnUpdate();
        }
        else
        {
            if (Patch.IsNeedUpdateGamePackage())
                Patch.UpdateGameWholePackagesOnBackground();
            else
                Patch.UnUpdate();
            GameDataCollection.Instance.StartCollect(DataCollectionEvent.resource_load);
            Helper.Sdk.LoginBefore();
            LoadGameData();
        }
    }

    void OfferPatch(float bytes)
    {
        LogHelper.LogWarning("begin download！");
        var size = Math.Round((double)(bytes / MegaByte), 2);
        if (bytes < MaxSilentBytes)
        {
            Patch.StartUpdate(DownLoadABProgress, ExtractABProgress);
            return;
        }
        if (size >= Helper.Sdk.Aided.GetRestSDCardSpace() - MinFreeSpace)
        {
            // "There is not enough free space for the update. Make some…"
            Ask(GuideUI.RetryExitBox, "promptisdownloadassetsARM", () => OfferPatch(bytes), OnNoDownLoadAssets);
            return;
        }
        switch ((NetStateType)Helper.Sdk.Aided.GetNetworkType())
        {
            case NetStateType.NONE:
                Ask(GuideUI.RetryExitBox, "CantConnectToHost", OnYesDownLoadAssets, OnNoDownLoadAssets);
                break;
            case NetStateType.WIFI:
                OnYesDownLoadAssets();
                break;
            // Players who decline the patch can play without it, so use a message box without a "quit" button.
            default:
                // "An update of {0} MB is ready. Download it now?"
                Ask(GuideUI.OkCancelBox, "promptisdownloadassets", OnYesDownLoadAssets, LoadGameData, size);
                break;
        }
    }

    static void Ask(int box, string key, Action yes, Action? no, double size = 0) =>
        GuideUI.Instance.ShowMBox(
            box,
            string.Format(Language.Culture, LaunchInfo.GetUdpateLangage(key), size),
            yes,
            no
        );

    void OnYesDownLoadAssets()
    {
        var guide = GuideUI.Instance;
        guide.Create(GuideState.Updater);
        guide.ShowRate(on: true);
        guide.SetRate(percent: 0);
        guide.ShowInfo(LaunchInfo.GetUdpateLangage("UpdateRemoteConfig"));
        guide.SetVersion(Patch.GetLocalVersion(), Patch.GetServerVersion());
        Patch.StartUpdate(DownLoadABProgress, ExtractABProgress);
    }

    /// <summary>Shows the speed of the download and its progress.</summary>
    void DownLoadABProgress(float curUpdateSpeed, float curProgress, float curUpdateSize)
    {
        // Unlike the offer of the patch, this text counts a million bytes as a megabyte.
        const float million = 1_000_000;
        if (curProgress == 0)
            return;
        var size = curUpdateSize / million;
        GuideUI.Instance.ShowInfo(
            string.Format(
                Language.Culture,
                LaunchInfo.GetUdpateLangage("DownLoadInfo"),
                GetSubFloat(curUpdateSpeed / million),
                GetSubFloat(size),
                GetSubFloat(size * 100 / curProgress)
            )
        );
        GuideUI.Instance.SetRate((int)curProgress);
    }

    void ExtractABProgress(float fProgress, float fSinglePackageProgress)
    {
        GuideUI.Instance.ShowInfo($"{LaunchInfo.GetUdpateLangage("Extracting")}{Language.PercentOf(fProgress / 100)}");
        GuideUI.Instance.SetRate((int)fProgress);
    }

    /// <summary>
    /// Tries the other address after the first failure. After the second one, shows the error and lets the player retry
    /// or quit.
    /// </summary>
    void DownLoadABError(string error)
    {
        if (!hasFailedBefore)
        {
            hasFailedBefore = true;
            CheckResUpdate(!mbDomainAddress);
            return;
        }
        LogHelper.LogWarning("DownLoadABError ", error);
        GuideUI.Instance.ShowMBox(
            GuideUI.RetryExitBox,
            LaunchInfo.GetUdpateLangage("DownloadErrorCode_" + error),
            TryAgain,
            OnNoDownLoadAssets
        );
    }

    void TryAgain()
    {
        hasFailedBefore = false;
        CheckResUpdate(bDomainAddress: true);
    }

    static void OnNoDownLoadAssets()
    {
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.resource_update, result: false);
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.quit_game, result: true);
        API.Quit();
    }
}
