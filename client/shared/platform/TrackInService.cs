using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>The names of the messages with which the platform SDK answers <see cref="TrackInService"/>.</summary>
public static class TrackInCallbackDefine
{
    public const string ON_TRIM_MEMORY_LISTENER = "onVexaTrimMemoryListener";
    public const string ON_SEND_UPDATE_INFO = "onSendUpdateInfo";
    public const string ON_SEND_KARTUN_TO_SERVER = "onSendkartunToServer";
    public const string ON_UPLOAD_LOG_FILE = "onUploadLogFile";
    public const string ON_UPLOAD_LOG_FILE_BY_ZIP = "onUploadLogFileByZip";
    public const string ON_SYNC_UPLOAD_LOG_FILE_BY_ZIP = "onSyncUploadLogFileByZip";
}

/// <summary>
/// Reports to the platform SDK what the player does, from the start to the end of the game, and the data for the SDK's
/// crash log.
/// </summary>
public sealed partial class TrackInService : IPlatformService
{
    /// <summary>
    /// Returns the id of the advertising medium, which the advertising statistics of this build contain.
    /// </summary>
    public string AdsTrackGetMediaID()
    {
        if (LaunchInfo.bAndroid)
            return AskMain<string>(SdkMethod.GET_MEDIA_ID) ?? "";
        return LaunchInfo.bIPhone ? LaunchiOS.iOSGetMediaID() : "";
    }

    public void AdsTrackOnStart(string mediaID, string account, string gameid) =>
        Utility(SdkMethod.ADS_ONSTART, TrackServeriOS.iOSTrackAdsOnStart, mediaID, account, Game(gameid));

    public void AdsTrackOnStop(string mediaID, string account, string gameid) =>
        Utility(SdkMethod.ADS_ONSTOP, TrackServeriOS.iOSTrackAdsOnStop, mediaID, account, Game(gameid));

    public void AdsTrackEvent(string eventid, string mediaID, string account, string gameid) =>
        Utility(SdkMethod.ADS_ONEVENT, TrackServeriOS.iOSTrackAdsEvent, eventid, mediaID, account, Game(gameid));

    public void MobileTrackActionInit(string gameid, string channelid, string address, bool abroad)
    {
        Utility(SdkMethod.ACTION_INIT, TrackServeriOS.iOSTrackActionInit, Game(gameid), channelid);
        if (LaunchInfo.bAndroid)
            CallUtility(SdkMethod.DATA_COLLECT_INIT, address, abroad);
    }

    public void MobileTrackActionOnStart() => Utility(SdkMethod.ACTION_ON_START, TrackServeriOS.iOSTrackActionOnStart);

    public void MobileTrackActionOnStop() => Utility(SdkMethod.ACTION_ON_STOP, TrackServeriOS.iOSTrackActionOnStop);

    public void MobileTrackEngineStart() => Utility(SdkMethod.ENGINE_START, TrackServeriOS.iOSTrackEngineStart);

    public void MobileTrackInitChannel() => Utility(SdkMethod.INIT_CHANNEL_SDK, TrackServeriOS.iOSTrackInitChannel);

    public void MobileTrackActionActivate() =>
        Utility(SdkMethod.ACTION_ACTIVATE, TrackServeriOS.iOSTrackActionActivate);

    public void MobileTrackActionLaunch() => Utility(SdkMethod.ACTION_LAUNCH, TrackServeriOS.iOSTrackActionLaunch);

    public void MobileTrackUpdateResSuccess() =>
        Utility(SdkMethod.UPDATE_RES_SUCCESS, TrackServeriOS.iOSTrackUpdateResSuccess);

    /// <summary>Reports whether the game's resources could be loaded.</summary>
    /// <param name="actTime">The duration in milliseconds.</param>
    public void MobileTrackActionLoadResource(bool isSuccess, int actTime) =>
        Utility(SdkMethod.ACTION_LOAD_RESOURCE, TrackServeriOS.iOSTrackActionLoadResource, isSuccess, actTime);

    /// <summary>Reports the creation of a role. The SDK expects the time before the result.</summary>
    public void MobileTrackActionCreateRole(string rolename, bool isSuccess, int actTime) =>
        Utility(SdkMethod.ACTION_CREATE_ROLE, TrackServeriOS.iOSTrackActionCreateRole, rolename, actTime, isSuccess);

    /// <summary>Reports whether the player could log in.</summary>
    /// <param name="actTime">The duration of the login in milliseconds.</param>
    public void MobileTrackActionLogin(
        string account,
        string roleName,
        int serverId,
        string serverIp,
        bool isSuccess,
        int actTime
    )
    {
        if (Track)
            Log.Warning(
                $"account{account}RoleName{roleName}ServerID{serverId}ServerIPD{serverIp}isSuccess{isSuccess}actTime{actTime}"
            );
        Utility(
            SdkMethod.ACTION_LOGIN,
            TrackServeriOS.iOSTrackActionLogin,
            account,
            roleName,
            serverId,
            serverIp,
            isSuccess,
            actTime
        );
    }

    public void MobileTrackEnterGame() => Utility(SdkMethod.ACTION_ENTER_GAME, TrackServeriOS.iOSTrackEnterGame);

    public void MobileTrackActionExit(int actTime) =>
        Utility(SdkMethod.ACTION_EXIT, TrackServeriOS.iOSTrackActionExit, actTime);

    /// <summary>Has no effect. It was only for iOS, where tracking is switched off.</summary>
    /// <param name="actTime">The duration in milliseconds.</param>
    public void MobileTrackActionOffLine(int actTime) => Utility("", TrackServeriOS.iOSTrackActionOffLine, actTime);

    public void MobileTrackDeviceFrame(int frame) =>
        Utility(SdkMethod.ACTION_SEND_DEVICE_FRAME, TrackServeriOS.iOSTrackDeviceFrame, frame);

    /// <summary>Has no effect. It was only for iOS, where tracking is switched off.</summary>
    public void MobileTrackActionEvent(int eventid, string content) =>
        Utility("", TrackServeriOS.iOSTrackActionEvent, eventid, content);

    // ---------- crash log

    /// <summary>
    /// Starts the SDK's crash log. The addresses, the role and the account are not passed on, because the SDK has its
    /// own addresses and gets the rest later.
    /// </summary>
    public void MobileTrackCrashInit(
        string errorUrl,
        string uploadFileUrl,
        string nativeErrorUrl,
        string gameid,
        string channelName,
        string rolename,
        string account,
        string channelid,
        bool enbaleSubmitPhoneNumber,
        string gameFilePath
    ) =>
        Utility(
            SdkMethod.CRASH_INIT,
            TrackServeriOS.iOSTrackCrashInit,
            gameid,
            channelName,
            channelid,
            enbaleSubmitPhoneNumber,
            gameFilePath
        );

    public void MobileTrackCrashSetAccount(string account) =>
        Utility(SdkMethod.CRASH_SET_ACCOUNT, TrackServeriOS.iOSTrackCrashSetAccount, account);

    public void MobileTrackCrashSetRoleName(string rolename) =>
        Utility(SdkMethod.CRASH_SET_ROLENAME, TrackServeriOS.iOSTrackCrashhSetRoleName, rolename);

    public void MobileTrackCrashSetSceneId(string sceneId) =>
        Utility(SdkMethod.CRASH_SET_SCENEID, TrackServeriOS.iOSTrackCrashSetSceneId, sceneId);

    public void MobileTrackCrashTestNative() =>
        Utility(SdkMethod.CRASH_TEST_NATIVE, TrackServeriOS.iOSTrackCrashTestNative);

    public void MobileTrackCrashTestPlatform() =>
        Utility(SdkMethod.CRASH_TEST_JAVA, TrackServeriOS.iOSTrackCrashTestIOS);

    /// <summary>Calls a function of the platform's SDK, if the platform has it.</summary>
    /// <param name="method">The name of the SDK's method on Android. Empty if only iOS has this function.</param>
    static void Utility(string method, Action<object?[]> iOS, params object?[] objects)
    {
        if (LaunchInfo.bIPhone)
            iOS(objects);
        else if (LaunchInfo.bAndroid && method.Length > 0)
            CallUtility(method, objects);
    }

    /// <summary>Parses the game id. An invalid one is logged and becomes 0, so that the start can continue.</summary>
    static int Game(string gameid)
    {
        if (int.TryParse(gameid, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            return id;
        LogHelper.LogWarning("The game id is no number: ", gameid);
        return 0;
    }
}
