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
    public override void CreateService()
    {
        // The game doesn't make the requests for these answers yet.
        RegisterHandler(TrackInCallbackDefine.ON_TRIM_MEMORY_LISTENER, data =>
            mOnTrackTrimMemoryHandler?.Invoke(Number(GetAndroidStr(data)[0]))
        );
        RegisterHandler(TrackInCallbackDefine.ON_SEND_UPDATE_INFO, AnswerTwo);
        RegisterHandler(TrackInCallbackDefine.ON_SEND_KARTUN_TO_SERVER, AnswerTwo);
        RegisterHandler(TrackInCallbackDefine.ON_UPLOAD_LOG_FILE, AnswerThree);
        RegisterHandler(TrackInCallbackDefine.ON_UPLOAD_LOG_FILE_BY_ZIP, AnswerThree);
        RegisterHandler(TrackInCallbackDefine.ON_SYNC_UPLOAD_LOG_FILE_BY_ZIP, AnswerThree);
        base.CreateService();
    }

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
        CallSdk(SdkMethod.ADS_ONSTART, TrackServeriOS.iOSTrackAdsOnStart, mediaID, account, ParseGameId(gameid));

    public void AdsTrackOnStop(string mediaID, string account, string gameid) =>
        CallSdk(SdkMethod.ADS_ONSTOP, TrackServeriOS.iOSTrackAdsOnStop, mediaID, account, ParseGameId(gameid));

    public void AdsTrackEvent(string eventid, string mediaID, string account, string gameid) =>
        CallSdk(SdkMethod.ADS_ONEVENT, TrackServeriOS.iOSTrackAdsEvent, eventid, mediaID, account, ParseGameId(gameid));

    public void MobileTrackActionInit(string gameid, string channelid, string address, bool abroad)
    {
        CallSdk(SdkMethod.ACTION_INIT, TrackServeriOS.iOSTrackActionInit, ParseGameId(gameid), channelid);
        if (LaunchInfo.bAndroid)
            CallUtility(SdkMethod.DATA_COLLECT_INIT, address, abroad);
    }

    public void MobileTrackActionOnStart() => CallSdk(SdkMethod.ACTION_ON_START, TrackServeriOS.iOSTrackActionOnStart);

    public void MobileTrackActionOnStop() => CallSdk(SdkMethod.ACTION_ON_STOP, TrackServeriOS.iOSTrackActionOnStop);

    public void MobileTrackEngineStart() => CallSdk(SdkMethod.ENGINE_START, TrackServeriOS.iOSTrackEngineStart);

    public void MobileTrackInitChannel() => CallSdk(SdkMethod.INIT_CHANNEL_SDK, TrackServeriOS.iOSTrackInitChannel);

    public void MobileTrackActionActivate() =>
        CallSdk(SdkMethod.ACTION_ACTIVATE, TrackServeriOS.iOSTrackActionActivate);

    public void MobileTrackActionLaunch() => CallSdk(SdkMethod.ACTION_LAUNCH, TrackServeriOS.iOSTrackActionLaunch);

    public void MobileTrackUpdateResSuccess() =>
        CallSdk(SdkMethod.UPDATE_RES_SUCCESS, TrackServeriOS.iOSTrackUpdateResSuccess);

    /// <summary>Reports whether the game's resources could be loaded.</summary>
    /// <param name="actTime">The duration in milliseconds.</param>
    public void MobileTrackActionLoadResource(bool isSuccess, int actTime) =>
        CallSdk(SdkMethod.ACTION_LOAD_RESOURCE, TrackServeriOS.iOSTrackActionLoadResource, isSuccess, actTime);

    /// <summary>Reports the creation of a role. The SDK expects the time before the result.</summary>
    public void MobileTrackActionCreateRole(string rolename, bool isSuccess, int actTime) =>
        CallSdk(SdkMethod.ACTION_CREATE_ROLE, TrackServeriOS.iOSTrackActionCreateRole, rolename, actTime, isSuccess);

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
        CallSdk(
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

    public void MobileTrackEnterGame() => CallSdk(SdkMethod.ACTION_ENTER_GAME, TrackServeriOS.iOSTrackEnterGame);

    public void MobileTrackActionExit(int actTime) =>
        CallSdk(SdkMethod.ACTION_EXIT, TrackServeriOS.iOSTrackActionExit, actTime);

    /// <summary>Has no effect. It was only for iOS, where tracking is switched off.</summary>
    /// <param name="actTime">The duration in milliseconds.</param>
    public void MobileTrackActionOffLine(int actTime) => CallSdk("", TrackServeriOS.iOSTrackActionOffLine, actTime);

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
        CallSdk(
            SdkMethod.CRASH_INIT,
            TrackServeriOS.iOSTrackCrashInit,
            gameid,
            channelName,
            channelid,
            enbaleSubmitPhoneNumber,
            gameFilePath
        );

    public void MobileTrackCrashSetAccount(string account) =>
        CallSdk(SdkMethod.CRASH_SET_ACCOUNT, TrackServeriOS.iOSTrackCrashSetAccount, account);

    public void MobileTrackCrashSetRoleName(string rolename) =>
        CallSdk(SdkMethod.CRASH_SET_ROLENAME, TrackServeriOS.iOSTrackCrashhSetRoleName, rolename);

    public void MobileTrackCrashSetSceneId(string sceneId) =>
        CallSdk(SdkMethod.CRASH_SET_SCENEID, TrackServeriOS.iOSTrackCrashSetSceneId, sceneId);

    /// <summary>Calls a function of the platform's SDK, if the platform has it.</summary>
    /// <param name="method">The name of the SDK's method on Android. Empty if only iOS has this function.</param>
    static void CallSdk(string method, Action<object?[]> iOS, params object?[] objects)
    {
        if (LaunchInfo.bIPhone)
            iOS(objects);
        else if (LaunchInfo.bAndroid && method.Length > 0)
            CallUtility(method, objects);
    }

    /// <summary>Parses the game id. An invalid one is logged and becomes 0, so that the start can continue.</summary>
    static int ParseGameId(string gameid)
    {
        if (int.TryParse(gameid, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            return id;
        LogHelper.LogWarning("The game id is no number: ", gameid);
        return 0;
    }
}
