/*
 * Names the Java classes and methods that the game calls on Android, grouped so that a class name
 * stands before its methods. A call needs both strings, the class and the method, and Java looks
 * them up at run time, so a name must match in spelling and capitals. The values are compile-time
 * constants, copied into the code that uses them, so every assembly that reads one has to be
 * rebuilt after a change. The class is abstract and serves only as a container.
 */
namespace Ordovan.GameLogic.Define;

/// <summary>The names of the platform SDK's classes and methods.</summary>
public abstract partial class MethodDefine
{
    // The Java class of the app, followed by the names of its methods and of some that belong to other classes.
    public const string ANDROID_JAVA_MAINACTIVITY = "ordovan.sdk.MainActivity";
    public const string INIT_GAME_OBJECT = "initGameObject";
    public const string GET_CHANNEL_NAME = "getChannelUniqueName";
    public const string GET_CHANNEL_ADRESSID = "getChannelAdressId";
    public const string GET_CHANNEL_UNIKIT = "getChannelUnikit";
    /// <summary>
    /// The value ends in "Model", not "Mode".
    /// </summary>
    public const string SET_DEBUG_MODE = "setDebugModel";
    public const string GET_MEDIA_ID = "getMediaID";
    /// <summary>
    /// The call only starts a login. Its result comes later as the message "onLoginSuccess",
    /// "onLoginFail" or "onLoginCancel".
    /// </summary>
    public const string CHANNEL_LOGIN = "login";
    public const string CHANNEL_LOGOUT = "logout";
    public const string CHANNEL_EXIT_GAME = "callExitGame";
    public const string CHANNEL_SWITCH_ACCOUNT = "switchAccount";
    /// <summary>
    /// Name and value are spelled differently, and only the value, "callectSubmitLogin", has to
    /// match the Java side.
    /// </summary>
    public const string CHANNEL_SUBMINT_LOGIN = "callectSubmitLogin";
    public const string CHANNEL_CREATE_ROLE = "callCreateRoleFunction";
    public const string CHANNEL_ROLE_LEVELUP = "callRoleLevelUpFunction";
    public const string CHANNEL_ENTER_USERCENTER = "enterUserCenterFunction";
    public const string OVERSEA_OPEN_BROWSER = "openBrowser";
    public const string UNLOCK_GOOGLEAWARD = "unLockGoogleAward";
    public const string ONSHOW_ACHIEVEMENTS = "onShowAchievements";
    public const string GET_SYSTEMLANGUAGE = "getSystemLanguage";
    public const string SETBILLINGLANGUAGE = "setBillingLanguage";

    // The Java class with the SDK's common functions, followed by the names of its methods.
    public const string CALL_ANDROID_CLASS = "ordovan.sdk.MobileSDKUtil";
    public const string CHECK_NEW_VERSION = "checkNewVersion";
    /// <summary>
    /// CHECK_NEW_VERSION has a key for its answer, "checkNewVersionStr"; this variant is the one
    /// without a callback.
    /// </summary>
    public const string CHECK_NEW_VERSION_NO_CALLBACK = "checkNewVersionNoCallback";
    public const string ADS_ONSTART = "adsOnStart";
    public const string ADS_ONSTOP = "adsOnStop";
    /// <summary>
    /// Has no "On" in its value, unlike "adsOnStart" and "adsOnStop".
    /// </summary>
    public const string ADS_ONEVENT = "adsEvent";
    public const string ACTION_INIT = "actionInit";
    public const string ACTION_ACTIVATE = "actionActivate";
    public const string ACTION_LAUNCH = "actionLaunch";
    public const string ACTION_LOAD_RESOURCE = "actionLoadResource";
    public const string ACTION_LOGIN = "actionLogin";
    public const string ACTION_CREATE_ROLE = "actionCreateRole";
    public const string ACTION_ON_STOP = "actionOnStop";
    public const string ACTION_ON_START = "actionOnStart";
    public const string ACTION_EXIT = "actionExit";
    /// <summary>
    /// Lacks the "action" prefix that the values of the other ACTION_ constants here begin with.
    /// </summary>
    public const string ACTION_ENTER_GAME = "enterGame";
    public const string CRASH_INIT = "crashInitExceptionCatcher";
    public const string CRASH_SET_ACCOUNT = "crashSetAccount";
    public const string CRASH_SET_ROLENAME = "crashSetRoleName";
    public const string CRASH_SET_SCENEID = "crashSetSceneId";
    public const string START_PUSH_SERVER = "startPushService";
    public const string GET_APP_PACKAGE = "getAppPackage";
    public const string GET_APP_VERSION = "getAppVersion";
    public const string GET_LIFECYCLE_ID = "getLifeCycleId";
    public const string GET_DEVICE_ID = "getDeviceID";
    public const string GET_AVAILABLE_MEMORYSIZE = "getAvailableMemorySize";
    public const string GET_TOTAL_MEMORYSIZE = "getTotalMemorySize";
    public const string GET_RESTSD_CARDSPACE = "getRestSDCardSpace";
    public const string IS_ROOT = "isRoot";
    /// <summary>
    /// GET_NETWORK_TYPE_ASYNC is the variant whose answer arrives under a key.
    /// </summary>
    public const string GET_NETWORK_TYPE = "getNetworkType";
    public const string GET_OS_VERSION = "getOSVersion";
    public const string GET_DEVICE_NAME = "getDeviceName";
    public const string DATA_COLLECT_INIT = "dataCollectInit";
    public const string GET_MAC_ADDRESS = "getMacAddress";
    public const string INIT_CHANNEL_SDK = "initChannelSDK";
    public const string ENGINE_START = "engineStart";
    public const string UPDATE_RES_SUCCESS = "updateResSuccess";
}
