/*
 * Forwards two kinds of upload and one argument lookup to IOSCallBack, and answers everything else
 * with nothing or a fixed value. The instance methods take one text each. Two of them hand it on
 * with a server path, GetArgs returns what IOSCallBack makes of it, and the rest drop it. Each
 * static method ignores its arguments and ends at once with an empty body, an empty text, zero or
 * false. None of them goes through PhoneKit, so setting PhoneKit.Native changes nothing here. The
 * class holds no state, so no order of calls is needed.
 */
namespace Ordovan.Core.Helpers;

/// <summary>
/// Not in use: the old interface of the platform SDK. Nearly all its functions are placeholders.
/// </summary>
public sealed class QuorlMobileInterface : Component
{
    /// <summary>
    /// Only a path, without scheme or host. It belongs with IOSCallBack.UpdateLog in
    /// OnUpdateNetworkSend, just as the lag path belongs with IOSCallBack.LagReport, so change each
    /// pair together.
    /// </summary>
    const string NetworkLogPath = "/bgmgt/api/net/upload";
    const string LagReportPath = "/bgmgt/api/kartun/upload";

    public void OnOnCheckFinishedCallback(string str) { }

    public void OnUpdateNetworkSendEnd(string str) { }

    public void OnUserLocation(string str) { }

    /// <summary>
    /// The text goes to Upload unchanged. Nothing is caught here, so an exception from Upload
    /// reaches the caller.
    /// </summary>
    public void OnUpdateNetworkSend(string str) => IOSCallBack.Upload(str, NetworkLogPath, IOSCallBack.UpdateLog);

    public void OnKartunInfoSend(string str) => IOSCallBack.Upload(str, LagReportPath, IOSCallBack.LagReport);

    /// <summary>
    /// Both parts of the result can be null, and so can the input, so callers have to check Id and
    /// File separately before using them.
    /// </summary>
    public (string? Id, string? File) GetArgs(string? args) => IOSCallBack.GetArgs(args);

    /// <summary>
    /// Has the same parameter types as LaunchiOSDllimport.init, but that one passes them to the SDK
    /// while this one drops them. Calling this method doesn't start anything.
    /// </summary>
    public static void init(string gameObject, int type, bool isDebuge) { }

    public static void setGamObject(string gameObject) { }

    public static void initChannelSDK() { }

    public static void engineStart() { }

    public static void updateResSuccess() { }

    public static void checkNewVersion(string url) { }

    public static void adsOnStart(string meitiId, string account, int gameId) { }

    public static void adsOnStop(string meitiId, string account, int gameId) { }

    public static void adsEvent(string eventId, string meitiId, string account, int gameId) { }

    public static void actionInit(string url, int gameId, string channelId, string address) { }

    public static void actionLogin(
        string account,
        string roleName,
        int serverId,
        string serverIp,
        bool isSuccess,
        int actTime
    ) { }

    public static void actionCreateRole(string roleName, int actTime, bool isSuccess) { }

    public static void actionOnStop() { }

    public static void actionOnStart() { }

    public static void actionActivate() { }

    public static void actionLoadResource(bool isSuccess, int actTime) { }

    public static void actionLaunch() { }

    public static void actionExit(int putTime) { }

    public static void actionOffLine(int putTime) { }

    public static void actionEvent(int eventId, string content) { }

    public static void enterGame() { }

    public static void sendDeviceFrame(int frame) { }

    public static void crashInitExceptionCatcher(
        string errorUrl,
        string uploadFileUrl,
        string nativeErrorUrl,
        string gameId,
        string channelName,
        string roleName,
        string account,
        string channelID,
        bool enableSubmitPhoneNumber,
        string gameFilePath
    ) { }

    public static void crashSetAccount(string account) { }

    public static void crashSetRoleName(string roleName) { }

    public static void crashSetSceneId(string sceneid) { }

    public static void crashTestJava() { }

    public static void crashTestNative() { }

    public static void crashTestIOS() { }

    /// <summary>
    /// Sends nothing, and neither does sendKartunToServer. In this class, only OnUpdateNetworkSend
    /// and OnKartunInfoSend lead to an upload.
    /// </summary>
    public static void sendUpdateInfo(string url, string parmess) { }

    public static void sendKartunToServer(string url, string parmess) { }

    public static void uploadLogFile(string address, string fileName, string sid, int type) { }

    /// <summary>
    /// Here the file name and the sid may be null, while uploadLogFile requires both. A body added
    /// later has to handle null.
    /// </summary>
    public static void uploadLogFileByZip(string address, string? fileName, string? sid, int zipSize, int type) { }

    /// <summary>
    /// The address is dropped, so no callback can come from here. Code must not wait for one after
    /// calling uploadLogFile or uploadLogFileByZip.
    /// </summary>
    public static void setUploadTraceLogCallback(int funAddress) { }

    public static void nslogMessage(string str) { }

    /// <summary>
    /// Like the other text getters here, this returns an empty text and not null. Callers can read
    /// its Length without a null check, but have to treat length 0 as "not known".
    /// </summary>
    public static string getAppPackage() => "";

    public static string getAppVersion() => "";

    public static string getLifeCycleId() => "";

    public static string getIPAddress() => "";

    public static string getDeviceID() => "";

    public static string getDeviceIDFA() => "";

    public static string getProviderName() => "";

    public static string getOSName() => "";

    public static string getOSVersion() => "";

    public static string getDeviceName() => "";

    public static string getNetworkType() => "";

    public static string getBroadcastAddress() => "";

    public static string getNetMask() => "";

    public static string getArchiture() => "";

    public static string getMD5FingerPrint() => "";

    public static string getSHA1FingerPrint() => "";

    public static string getSerial() => "";

    public static string getDeviceCID() => "";

    public static string getDeviceToken() => "";

    public static string getLanguageTxtForKey(string key) => "";

    /// <summary>
    /// Doesn't see what saveDataToDevice was given: after saveDataToDevice("a", "1", true),
    /// getDataFromDevice("a") still returns an empty text.
    /// </summary>
    public static string getDataFromDevice(string key) => "";

    public static string getValueFromKeyUnikit(string plistName, string keyName) => "";

    /// <summary>
    /// Gives the same result as LoginServeriOS.VxdGetIPv6 without an SDK, where null becomes an
    /// empty text. With an SDK the two can differ, because this one never asks it.
    /// </summary>
    public static string VxdGetIPv6(string ipv4) => "";

    /// <summary>
    /// Zero stands for "not known" here and in the other size getters. A check such as "free space
    /// &lt; 1" is therefore true on every device.
    /// </summary>
    public static long getAvailableMemorySize() => 0;

    public static long getTotalMemorySize() => 0;

    public static long getRestSDCardSpace() => 0;

    public static long getTotalSDCardSpace() => 0;

    public static int getBatteryLevel() => 0;

    /// <summary>
    /// Width and height are both 0, so check them before computing a ratio: the integer division 0
    /// / 0 throws a DivideByZeroException.
    /// </summary>
    public static int getScreenWidth() => 0;

    public static int getScreenHeight() => 0;

    public static int VxdGetCurrentNetworkStatus() => 0;

    public static int getResourceId(string name, string type) => 0;

    /// <summary>
    /// Stays 0 whatever value UnikitSetSDKLanguageForUSA was given, as that method stores nothing.
    /// </summary>
    public static int UnikitGetLocalSDKLanguageOfUSA() => 0;

    public static float getFreeDiskSize() => 0;

    public static float getTotalDiskSize() => 0;

    public static float getBatteryTemp() => 0;

    public static bool isRoot() => false;

    /// <summary>
    /// Says nothing about the real connection: the result is false on a connected device too, so
    /// code that relies on it always takes its offline branch.
    /// </summary>
    public static bool isNetworkAvailable() => false;

    public static bool isVandle() => false;

    public static bool isMuchPhone() => false;

    public static bool isMountedSDCard() => false;

    /// <summary>
    /// Differs from LoginServerDllImport.Vxd_IsIPv6, which returns true if there is no SDK.
    /// Swapping one for the other turns the answer around.
    /// </summary>
    public static bool Vxd_IsIPv6() => false;

    public static bool VxdUserAuthenticated() => false;

    public static bool VxdSystemShake() => false;

    public static bool ShowCGMovie() => false;

    public static bool isInstalledFirst(string appPackage) => false;

    public static bool isInstalledSecond(string appPackage) => false;

    /// <summary>
    /// Stays false after requestPermission as well, which does nothing. A loop that waits for the
    /// permission would not end.
    /// </summary>
    public static bool checkPermissionGranted(string permission) => false;

    public static void saveDataToDevice(string key, string value, bool isUpdate) { }

    public static void openBrowser(string url) { }

    public static void showWebPage(
        string url,
        int gravity,
        int offsetX,
        int offsetY,
        double widthPercent,
        double heightPercent
    ) { }

    public static void dismissWebPage() { }

    public static void showADWebView(string url) { }

    public static void gotoRater(string appid) { }

    public static void getDeviceLocation() { }

    public static void setCurrLanguage(string lanName) { }

    public static void UnikitSetSDKLanguageForUSA(int lan) { }

    public static void clearBackgroundProcess() { }

    public static void requestPermission(string activity, string permission) { }

    public static void VxdCopyToPasteboard(string text) { }

    /// <summary>
    /// Sends no purchase data. The result is false for all arguments, so a caller that repeats the
    /// call until it succeeds would never stop.
    /// </summary>
    public static bool postIAPinfo(
        string account,
        string roleName,
        string gameid,
        string serverId,
        string orderId,
        string productId,
        string price,
        string quantity,
        string sign,
        string httpAddress
    ) => false;

    public static void setNotification(string title, string message) { }

    /// <summary>
    /// Neither this nor the other notify methods schedule anything, so the hour, minute and weekday
    /// aren't checked for their range, and the cancel methods have nothing to remove.
    /// </summary>
    public static void notifyAt(int triggerHour, int triggerMinute) { }

    public static void notifyEverydayAt(int triggerHour, int triggerMinute) { }

    public static void notifyAfterMinutes(int minutesDelay) { }

    public static void notifyWeeklyAt(int triggerDayOfWeek, int triggerHour, int triggerMinute) { }

    public static void cancelAllNotifications() { }

    public static void cancelANotification(string title) { }

    public static void initDeviceToken() { }

    public static void startPushService(string apiKey, string host, string port) { }

    public static void stopPushService() { }

    /// <summary>
    /// Matches ReplayKitDllimport.VxdIsSupportReplay only as long as that one gets no answer from
    /// an SDK. ReplayKitService uses the other one, so a change here doesn't affect recording.
    /// </summary>
    public static bool VxdIsSupportReplay() => false;

    public static void VxdStartRecording() { }

    public static void VxdStopRecording() { }

    public static void VxdDiscardRecording() { }

    public static void VxdDisplayRecordingContent() { }

    public static void VxdInitGameCenter() { }

    public static void VxdloadAchieveMents() { }

    public static void VxdShowGameCenterWithCatagory(string category) { }

    public static void VxdShowBanner(string title, string msg) { }

    public static void VxdReportScore(int score, string category) { }

    public static void VxdSubmitAllSavedScores() { }

    public static void VxdReportAchievement(string identifier, double percentComplete) { }
}
