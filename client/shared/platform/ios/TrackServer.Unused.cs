/*
 * Accepts tracking calls and does nothing with them: each method body here is empty, so a call
 * returns at once and no argument is stored or passed on. The two classes aren't connected.
 * TrackServeriOS takes loose argument lists, TrackServerDllImport declares typed parameters, and
 * neither calls the other. For an event to have an effect, the typed function needs a body and the
 * loose method has to forward its arguments to it in the right order.
 */
namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class TrackServeriOS
{
    /// <summary>
    /// Because of params, a call compiles with any number and types of arguments, even none, so the
    /// compiler can't catch a wrong order. The caller still evaluates its arguments, although the
    /// body ignores them.
    /// </summary>
    public static void iOSTrackDeviceFrame(params object?[] args) { }

    public static void iOSTrackActionEvent(params object?[] args) { }

    public static void iOSTrackCrashTestNative(params object?[] args) { }

    public static void iOSTrackCrashTestIOS(params object?[] args) { }

    public static void iOSTrackCrashUpdateInfo(params object?[] args) { }

    public static void iOSTrackCrashKartunToServer(params object?[] args) { }

    public static void iOSTrackCrashUploadLogFile(params object?[] args) { }

    public static void iOSTrackCrashUploadLogFileByZip(params object?[] args) { }
}

/// <summary>The functions of the platform SDK for tracking.</summary>
public static class TrackServerDllImport
{
    public static void adsOnStart(string mediaid, string account, int gameid) { }

    public static void adsOnStop(string mediaid, string account, int gameid) { }

    /// <summary>
    /// The event id comes first here, before the two strings that adsOnStart and adsOnStop begin
    /// with.
    /// </summary>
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

    /// <summary>
    /// The role name comes before the account, while actionLogin takes the account first. The game
    /// id is a string here but an int in actionInit.
    /// </summary>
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

    /// <summary>
    /// The size goes before the type. Both are ints, so swapping them still compiles.
    /// </summary>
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
