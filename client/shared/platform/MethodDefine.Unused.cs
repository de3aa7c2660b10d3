/*
 * Holds strings that cross the border between the game and the platform's SDK: method names to
 * call in Java, and keys under which Android and iOS report their answers. It shares one class
 * with the other half of MethodDefine, so a constant's name must be unique across both halves. The
 * compiler can't compare a string with the Java or iOS side, so a wrong letter shows up only at
 * run time. The string counts and not the constant's name, and the two often differ in spelling,
 * capitals or word order.
 */
namespace Ordovan.GameLogic.Define;

// Members that nothing calls yet.
public abstract partial class MethodDefine
{
    // The keys under which the answers of the Android SDK are reported.
    public const string INIT = "init";
    /// <summary>
    /// LoginService doesn't listen for this key: its CreateService registers the names in
    /// LoginCallbackDefine, such as "onLoginSuccess". The same goes for the logout and switch keys
    /// below.
    /// </summary>
    public const string UNIKIT_LOGIN_STR = "UnikitLoginStr";
    public const string UNIKIT_LOGOUT_STR = "UnikitLogoutStr";
    public const string UNIKIT_SWITCHACC_STR = "UnikitSwitchAccStr";
    /// <summary>
    /// The string says "Onder" and the constant says ORDER. A key is matched letter by letter, so a
    /// change of spelling has to be made on both sides at once.
    /// </summary>
    public const string UNIKIT_CREATEORDER_STR = "UnikitCreateOnderNoStr";
    public const string UNIKIT_ONPAY_STR = "UnikitOnPayStr";
    /// <summary>
    /// Despite the _STR in their names, this key and the next two have no "Str" at the end of their
    /// values, unlike the other Unikit keys in this group.
    /// </summary>
    public const string UNIKIT_ONBIND_MOBILE_STR = "UnikitOnBindMobile";
    public const string UNIKIT_ONBIND_EMAIL_STR = "UnikitOnBindEmail";
    public const string UNIKIT_ONBIND_ACC_STR = "UnikitOnBindAccount";
    public const string UNIKIT_GETGCMID_STR = "UnikitGetGcmIDStr";
    public const string UNIKIT_FACEBOOKINVITEFRIEND_STR = "UnikitFaceBookInviteFriendStr";
    public const string UNIKIT_VKSHARE_STR = "UnikitVKShareStr";
    public const string UNIKIT_TWITTERSHARE_STR = "UnikitTwitterShareStr";
    /// <summary>
    /// The value has "Friend" in the singular, while the two list keys below have "Friends".
    /// </summary>
    public const string UNIKIT_VKAPPLYFRIENDS_STR = "UnikitVKApplyFriendStr";
    public const string UNIKIT_VKREQUESTFRIENDSLIST_STR = "UnikitVKRequestFriendsListStr";
    public const string UNIKIT_VKREQUESTINSTALLFRIENDSLIST_STR = "UnikitVKRequestInstallFriendsListStr";
    public const string UNIKIT_VKREQUESTDOWNLOADFILE_STR = "UnikitVKRequestDownLoadFileStr";
    public const string UNIKIT_QRCODE_STR = "UnikitQrcodeStr";

    // The engine's Java class, and the object that runs the app.
    public const string ANDROID_JAVA_VEXAPLAYER = "ordovan.engine.PlayerActivity";
    /// <summary>
    /// To be used together with the class name above, and not with the app's own class,
    /// ANDROID_JAVA_MAINACTIVITY.
    /// </summary>
    public const string ANDROID_VEXAPLAYER_OBJECT = "currentActivity";

    // The names of methods in the Android app.
    public const string CHANNEL_DO_PAY = "doPay";
    public const string CHANNEL_CREATE_ORDER = "createOrder";
    /// <summary>
    /// Differs from CHANNEL_SWITCH_ACCOUNT, "switchAccount", which LoginService sends to start a
    /// change of account.
    /// </summary>
    public const string CHANNEL_HAS_SWITCH_ACCOUNT = "hasSwitchAccount";
    /// <summary>
    /// From here to CHANNEL_LAUNCH_FAIL the Java names end in "Function", which the constants'
    /// names leave out.
    /// </summary>
    public const string CHANNEL_ROLE_SUBMIT_TASK = "roleSubmitTaskFunction";
    public const string CHANNEL_ROLE_COST = "roleCostFunction";
    public const string CHANNEL_ROLE_RANK = "roleRankFunction";
    /// <summary>
    /// The Java name shortens the word to "Num", so it can't be derived from the constant's name.
    /// </summary>
    public const string CHANNEL_FRIEND_NUMBER = "friendNumFunction";
    public const string CHANNEL_LAUNCH_SUCCESS = "launchSuccessFunction";
    public const string CHANNEL_LAUNCH_FAIL = "launchFailFunction";
    public const string MOVE_FILE_TO = "moveFileTo";
    /// <summary>
    /// Window and screen brightness have separate pairs of methods, whose names differ in a single
    /// word. Keep a setter with the getter of its own pair.
    /// </summary>
    public const string SET_WINDOW_BRIGHTNESS = "setWindowBrightness";
    public const string GET_WINDOW_BRIGHTNESS = "getWindowBrightness";
    public const string SET_SCREEN_BRIGHTNESS = "setScreenBrightness";
    public const string GET_SCREEN_BRIGHTNESS = "getScreenBrightness";
    public const string SET_CLOSE_CGVIDEO = "setCloseCGVideo";
    public const string SET_TOAST_LOCATION = "setToastLocation";
    public const string SET_CGSTART = "setCGStart";
    public const string SET_CGEND = "setCGEnd";
    /// <summary>
    /// Easily confused with SET_CLOSE_CGVIDEO above: the strings differ only in the prefix, "on" or
    /// "set".
    /// </summary>
    public const string ON_CLOSE_CGVIDEO = "onCloseCGVideo";
    public const string GET_GCMID = "getGcmID";
    public const string START_GOOGLE_GCMSERVICE = "startGoogleGCMService";
    public const string GET_OVERSEA_CHANNELID = "getOverSeaChannelId";
    public const string GET_PHONE_DEVICEID = "getPhoneDeviceID";
    public const string SHOW_NOTICE = "showNotice";
    public const string DISMISS_NOTICE = "dismissNotice";
    public const string SHARE_FBLOCALIMAGE = "shareFBLocalImage";
    public const string SHARE_FBTEXT = "shareFBText";
    public const string FACEBOOK_INVITEFRIEND = "facebookInviteFriend";
    public const string VK_SHARE = "vkShare";
    public const string TWITTER_SHARE = "twitterShare";
    /// <summary>
    /// Java names are case-sensitive, and this one has a capital S inside "reStart".
    /// DOWNLOAD_IMGFILE below likewise has a capital L in "downLoad".
    /// </summary>
    public const string RESTART_MAINGAME = "reStartMainGame";
    public const string CALL_VIPLEVELUP_FUNCTION = "callVipLevelUpFunction";
    public const string CALL_ACTIONADSEVENT_FUNCTION = "callActionAdsEventFunction";
    /// <summary>
    /// The Java methods write "Vk", but the keys for the answers write "VK", as in
    /// "UnikitVKApplyFriendStr".
    /// </summary>
    public const string APPLY_VKFRIENDS = "applyVkFriends";
    public const string REQUEST_VKINSTALLFRIENDSLIST = "requestVkInstallFriendsList";
    public const string REQUEST_VKFRIENDSLIST = "requestVkFriendsList";
    public const string DOWNLOAD_IMGFILE = "downLoadImgFile";
    public const string GLINK_STARTHOME = "glinkStartHome";
    public const string ENTER_BINDEMAIL_BUTTON = "enterBindEmailButton";
    public const string ENTER_MODIFYPWD_BUTTON = "enterModifyPwdButton";
    public const string ENTER_CUSTOMSERVICE_BUTTON = "enterCustomServiceButton";
    public const string CONTROL_OVERSEA_FLOATVIEW = "controlOverseaFloatView";
    public const string START_QRCODE = "startQrCode";

    // Further keys under which the answers of the Android SDK are reported.
    public const string CHECK_NEW_VERSION_STR = "checkNewVersionStr";
    /// <summary>
    /// Most keys in this group are the Java method's name plus "Str": "sendUpdateInfo" is answered
    /// under "sendUpdateInfoStr". The exceptions are VEXA_TRIM_MEMORY_STR and SHOW_SCAN_STR, so
    /// don't build a key by adding the suffix in code.
    /// </summary>
    public const string SEND_UPDATE_INFO_STR = "sendUpdateInfoStr";
    public const string SEND_KARTUN_TO_SERVER_STR = "sendkartunToServerStr";
    public const string UP_LOAD_LOG_FILE_STR = "uploadLogFileStr";
    public const string UP_LOAD_LOG_FILE_BY_ZIP_STR = "uploadLogFileByZipStr";
    public const string SYNC_UPLOAD_LOGFILE_ZIP_STR = "syncUploadLogFileByZipStr";
    /// <summary>
    /// The method is "vexaTrimMemoryListener", but its key lacks the "vexa".
    /// </summary>
    public const string VEXA_TRIM_MEMORY_STR = "trimMemoryListenerStr";
    public const string REQUEST_PERMISSION_STR = "requestPermissionStr";
    public const string CLEAR_BACKGROUND_PROCESS_STR = "clearBackgroundProcessStr";
    public const string SHOW_SELECT_LANGUAGE_DIALOG_STR = "showSelectLanguageDialogStr";
    public const string SHOW_SELECT_LANGUAGE_LAUNCH_STR = "showSelectLanguageDialogAtLaunchStr";
    /// <summary>
    /// The method is called just "scan", so the key has an extra "show".
    /// </summary>
    public const string SHOW_SCAN_STR = "showScanStr";
    public const string GET_NET_WORK_TYPE_STR = "getNetworkTypeAsyncStr";

    // The names of the SDK's common methods.
    public const string ACTION_SEND_DEVICE_FRAME = "sendDeviceFrame";
    public const string CRASH_TEST_JAVA = "crashTestJava";
    public const string CRASH_TEST_NATIVE = "crashTestNative";
    public const string SEND_UPDATE_INFO = "sendUpdateInfo";

    /// <summary>The method that uploads a report about a slow game.</summary>
    public const string SEND_KARTUN_TO_SERVER = "sendkartunToServer";
    /// <summary>
    /// Here "upload" has a small l, although the constant's name splits the word. The two Zip
    /// variants below do the same.
    /// </summary>
    public const string UP_LOAD_LOG_FILE = "uploadLogFile";
    public const string UP_LOAD_LOG_FILE_BY_ZIP = "uploadLogFileByZip";
    public const string SYNC_UPLOAD_LOGFILE_ZIP = "syncUploadLogFileByZip";
    public const string SET_NOTIFICATION = "setNotification";
    public const string NOTIFYAT = "notifyAt";
    public const string NOTIFY_EVERYDAY_AT = "notifyEverydayAt";
    public const string NOTIFY_WEEKLY_AT = "notifyWeeklyAt";
    public const string NOTIFY_AFTERMINUTES = "notifyAfterMinutes";
    public const string CANCEL_ALL_NOTIFICATION = "cancelAllNotifications";
    /// <summary>
    /// Pairs with START_PUSH_SERVER, "startPushService". Both constants say SERVER where the Java
    /// name says "Service".
    /// </summary>
    public const string STOP_PUSH_SERVER = "stopPushService";
    public const string VEXA_TRIM_MEMORY = "vexaTrimMemoryListener";
    public const string REQUEST_PERMISSION = "requestPermission";
    public const string GET_MD5FINGER_PRINT = "getMD5FingerPrint";
    public const string GET_SHA1FINGER_PRINT = "getSHA1FingerPrint";
    public const string GET_IP_ADDRESS = "getIPAddress";
    public const string GET_SERIAL = "getSerial";
    public const string GET_SCREEN_WIDTH = "getScreenWidth";
    public const string GET_SCREEN_HEIGHT = "getScreenHeight";
    public const string GET_PROVIDER_NAME = "getProviderName";
    public const string GET_BATTERY_TEMP = "getBatteryTemp";
    public const string GET_BATTERY_LEVEL = "getBatteryLevel";
    public const string GET_TOTALSD_CARDSPACE = "getTotalSDCardSpace";
    public const string GET_ALL_APPS = "getAllApps";
    public const string IS_MOUNTED_SDCARD = "isMountedSDCard";
    public const string IS_NETWORK_AVAILABLE = "isNetworkAvailable";
    /// <summary>
    /// The constant's name and its value share only the "is", so search for both when looking for
    /// uses.
    /// </summary>
    public const string IS_VIMBO = "isVandle";
    public const string IS_MUCH_PHONE = "isMuchPhone";
    public const string IS_INSTALLED_FIRST = "isInstalledFirst";
    public const string IS_INSTALLED_SECOND = "isInstalledSecond";
    public const string GET_OS_NAME = "getOSName";
    public const string GET_RESOURCE_ID = "getResourceId";
    /// <summary>
    /// The same string as OVERSEA_OPEN_BROWSER. A method name alone doesn't tell which Java class
    /// is meant; the class name given with it does.
    /// </summary>
    public const string OPEN_BROWSER = "openBrowser";
    public const string SHOW_WEB_PAGE = "showWebPage";
    public const string DISMISS_WEBPAGE = "dismissWebPage";
    public const string CLEAR_BACKGROUND_PROCESS = "clearBackgroundProcess";
    public const string IS_UPGRADE_INSTALL = "isUpgradeInstall";
    public const string GET_SELECTD_LANGUAGE = "getSelectedLanguage";
    public const string SHOW_SELECT_LANGUAGE_DIALOG = "showSelectLanguageDialog";
    /// <summary>
    /// The Java name contains "DialogAtLaunch", so it begins with the whole of the name above.
    /// Compare complete strings, not prefixes.
    /// </summary>
    public const string SHOW_SELECT_LANGUAGE_LAUNCH = "showSelectLanguageDialogAtLaunch";
    public const string CHECK_NEW_PATCH = "checkNewPatch";
    public const string GET_CPU_CORES = "getCpuCores";
    public const string INSTALL_APP = "installApp";

    /// <summary>The method that copies a text to the clipboard.</summary>
    public const string PUT_PASTPAD_STRING = "putPastPadString";

    /// <summary>The method that reads a text from the clipboard.</summary>
    public const string PULL_PASTPAD_STRING = "pullPastPadString";
    public const string GET_CPU_MODEL = "getCpuModel";
    public const string GET_CPU_FRAMEWORK = "getCpuFramework";
    public const string SCAN = "scan";
    public const string GET_MUSIC_VOLUME = "getMusicVolume";
    public const string GET_SYSTEM_VOLUME = "getSystemVolume";
    public const string GET_AUDIO_MODE = "getAudioMode";
    /// <summary>
    /// The answer is reported later under GET_NET_WORK_TYPE_STR, "getNetworkTypeAsyncStr".
    /// GET_NETWORK_TYPE names a separate method without "Async".
    /// </summary>
    public const string GET_NETWORK_TYPE_ASYNC = "getNetworkTypeAsync";

    // The keys under which the answers of the iOS SDK are reported.
    public const string IOS_CHECK_NEW_VERSION = "CheckNewVersion";
    public const string IOS_UPDATE_NETWORK_SEND = "UpdateNetworkSend";
    public const string IOS_USER_LOCATION = "UserLocation";
    public const string Memory_Warning = "MemoryWarning";
    /// <summary>
    /// Not the message that LoginService handles, which is "OnInternetConnectionChangeResult".
    /// </summary>
    public const string INTERNET_CONNECTION_CHANGE = "InternetConnectionChange";
    public const string IOS_UNIKIT_INIT = "UnikitInit";
    /// <summary>
    /// The iOS keys carry no "Str": a login is "UnikitLogin" here and "UnikitLoginStr" on Android,
    /// so the two sets can't replace each other.
    /// </summary>
    public const string IOS_UNIKIT_LOGIN = "UnikitLogin";
    public const string IOS_UNIKIT_LOGOUT = "UnikitLogout";
    public const string IOS_UNIKIT_LOGCANCEL = "UnikitLogCancel";
    public const string IOS_UNIKIT_CREATEORDER = "UnikitCreateOrder";
    public const string IOS_UNIKIT_IAPPRODUCTINFO = "UnikitIAPProductInfo";
    public const string IOS_UNIKIT_DOPAY = "UnikitDopay";
    public const string IOS_APPSTORE_ORDERID = "AppStoreOrderID";
    public const string IOS_APPSTORE_PRODUCTSINFO = "AppStoreProductsInfo";
    public const string IOS_UNIKIT_WECHATSHARE = "UnikitWechatShare";
    public const string IOS_UNIKIT_WEIBOSHARE = "UnikitWeiboShare";
    public const string IOS_UNIKIT_QRSCANRESULT = "UnikitQRScanResult";
    public const string IOS_UNIKIT_BINDMOBILESTATUS = "UnikitBindMobileStatus";
    public const string IOS_UNIKIT_BINDMOBILESUCCESS = "UnikitBindMobileSuccess";
    /// <summary>
    /// The value is spelled "Firends" and has to stay equal to what the iOS side sends.
    /// </summary>
    public const string IOS_UNIKIT_FBINVITEFRIENDS = "UnikitFBInviteFirends";
    public const string IOS_UNIKIT_CGPLAYFINISHED = "UnikitCGPlayFinished";
    public const string START_RECORDING = "StartRecordIng";
    public const string STOP_RECORDING = "StopRecordIng";
}
