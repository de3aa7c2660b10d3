namespace Ordovan.Core.Helpers;

/// <summary>Tracking on iOS. It is switched off, so nothing is sent.</summary>
public static class TrackServeriOS
{
    public static void iOSTrackAdsOnStart(params object?[] args) { }

    public static void iOSTrackAdsOnStop(params object?[] args) { }

    public static void iOSTrackAdsEvent(params object?[] args) { }

    public static void iOSTrackActionInit(params object?[] args) { }

    public static void iOSTrackActionOnStart(params object?[] args) { }

    public static void iOSTrackActionOnStop(params object?[] args) { }

    public static void iOSTrackEngineStart(params object?[] args) { }

    public static void iOSTrackInitChannel(params object?[] args) { }

    public static void iOSTrackActionActivate(params object?[] args) { }

    public static void iOSTrackActionLaunch(params object?[] args) { }

    public static void iOSTrackUpdateResSuccess(params object?[] args) { }

    public static void iOSTrackActionLoadResource(params object?[] args) { }

    public static void iOSTrackActionCreateRole(params object?[] args) { }

    public static void iOSTrackActionLogin(params object?[] args) { }

    public static void iOSTrackEnterGame(params object?[] args) { }

    public static void iOSTrackActionExit(params object?[] args) { }

    public static void iOSTrackActionOffLine(params object?[] args) { }

    public static void iOSTrackDeviceFrame(params object?[] args) { }

    public static void iOSTrackActionEvent(params object?[] args) { }

    public static void iOSTrackCrashInit(params object?[] args) { }

    public static void iOSTrackCrashSetAccount(params object?[] args) { }

    public static void iOSTrackCrashhSetRoleName(params object?[] args) { }

    public static void iOSTrackCrashSetSceneId(params object?[] args) { }

    public static void iOSTrackCrashTestNative(params object?[] args) { }

    public static void iOSTrackCrashTestIOS(params object?[] args) { }

    public static void iOSTrackCrashUpdateInfo(params object?[] args) { }

    public static void iOSTrackCrashKartunToServer(params object?[] args) { }

    public static void iOSTrackCrashUploadLogFile(params object?[] args) { }

    public static void iOSTrackCrashUploadLogFileByZip(params object?[] args) { }

    public static void iOSChannelTrackCreateRole(params object?[] args) { }

    public static void iOSChannelTrackPurchase(params object?[] args) { }
}

/// <summary>Not in use. The functions of the platform SDK for tracking.</summary>
public static class TrackServerDllImport
{
    public static void adsOnStart(string mediaid, string account, int gameid) { }

    public static void adsOnStop(string mediaid, string account, int gameid) { }

    public static void adsEvent(string eventid, string mediaid, string account, int gameid) { }

    public static void actionInit(int gameid, string channelid, string trackAddress) { }

    public static void actionLaunch() { }

    public static void engineStart() { }

    public static void initChannelSDK() { }

    public static void actionActivate() { }

    public static void updateResSuccess() { }

    public static void enterGame() { }

    public static void actionOnStart() { }

    public static void actionOnStop() { }

    public static void crashTestNative() { }

    public static void crashTestIOS() { }

    public static void actionLoadResource(bool isSuccess, int actTime) { }

    public static void actionCreateRole(string rolename, bool isSuccess, int actTime) { }

    public static void actionLogin(
        string account,
        string rolename,
        int serverid,
        string serverip,
        bool isSuccess,
        int actTime
    ) { }

    public static void actionExit(int actTime) { }

    public static void actionOffLine(int actTime) { }

    public static void sendDeviceFrame(int frame) { }

    public static void actionEvent(int eventid, string content) { }

    public static void crashInitExceptionCatcher(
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
    ) { }

    public static void crashSetAccount(string account) { }

    public static void crashSetRoleName(string rolename) { }

    public static void crashSetSceneId(string sceneId) { }

    public static void sendUpdateInfo(string uploadUrl, string filePath) { }

    public static void sendKartunToServer(string uploadUrl, string filePath) { }

    public static void uploadLogFile(string uploadUrl, string filename, string fileid, int type) { }

    public static void uploadLogFileByZip(string uploadUrl, string filename, string fileid, int zipsize, int type) { }

    public static void trackCreateRole(string serverId) { }

    public static void trackCreateRoleId(string roleId) { }

    public static void trackRoleLevel(int level) { }

    public static void trackVIPLevel(int level, string roleID) { }

    public static void ChannelTrackPurchase(
        string type,
        string name,
        string id,
        int num,
        string channel,
        string currency,
        int price,
        bool isSuccess
    ) { }
}
