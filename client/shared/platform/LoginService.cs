namespace Ordovan.Core.Helpers;

/// <summary>The results of a login or logout.</summary>
public static class LoginStatus
{
    public const string STATUS_SUCCESS = "2";
    public const string STATUS_FAIL = "1";
    public const string STATUS_CANCEL = "0";
}

/// <summary>The names of the messages with which the platform SDK answers <see cref="LoginService"/>.</summary>
public static class LoginCallbackDefine
{
    public const string ANDROID_ON_LOGIN_SUCCESS = "onLoginSuccess";
    public const string ANDROID_ON_LOGIN_FAIL = "onLoginFail";
    public const string ANDROID_ON_LOGIN_CANCEL = "onLoginCancel";
    public const string ANDROID_ON_LOGOUT_SUCCESS = "onLogoutSuccess";
    public const string ANDROID_ON_LOGOUT_FAIL = "onLogoutFail";
    public const string ANDROID_ON_SWITCH_SUCCESS = "onSwitchAccountSuccess";
    public const string ANDROID_ON_SWITCH_FAIL = "onSwitchAccountFail";
    public const string IOS_ON_LOGIN_CALLBACK = "OnLoginFinishedResult";
    public const string IOS_ON_LOGOUT_CALLBACK = "OnLogoutFinishedResult";
    public const string IOS_ON_INTERNET_CALLBACK = "OnInternetConnectionChangeResult";
    public const string UWP_ON_LOGIN_CALLBACK = "OnLoginFinishedResult";
    public const string UWP_ON_LOGOUT_CALLBACK = "OnLogoutFinishedResult";
    public const string UWP_ON_GET_PUSH_TOKEN = "OnGetPushToken";
}

/// <summary>The kind of network. WIFI also stands for a cable.</summary>
public enum NetStateType
{
    NONE = 0,
    WIFI = 1,
    GPRS2 = 2,
    GPRS3 = 3,
    GPRS4 = 4,
}

/// <summary>
/// The platform's own accounts. Each request keeps its handler for later answers, because players can also log in or
/// out in the platform's own windows.
/// </summary>
public sealed partial class LoginService : IPlatformService
{
    public delegate void OnLoginHandler(string result, string account, string password, string loginString);
    public delegate void OnLogoutHandler(string result, string msg);
    public delegate void OnSwitchAccountHandler(string result, string msg);

    OnLoginHandler? onLoginHandler;
    OnLogoutHandler? onLogoutHandler;
    OnSwitchAccountHandler? onSwitchAccountHandler;

    /// <summary>Always null, because nothing calls <see cref="Vxd_IsIPv6"/> yet.</summary>
    Action? onInternetConnectionChange;

    string mUWPPushToken = "";

    /// <summary>The device's token for push notifications; empty until it has arrived.</summary>
    public string UWPPushToken => mUWPPushToken;

    /// <summary>
    /// Sets the handler for logins, including those that the player starts in the platform's own windows.
    /// </summary>
    public void setChannelLoginCallback(OnLoginHandler? handler)
    {
        LogTracking("setChannelLoginCallback", handler is not null);
        onLoginHandler = handler;
    }

    /// <summary>
    /// Sets the handler for logouts, including those that the player starts in the platform's own windows.
    /// </summary>
    public void setChannelLogoutCallback(OnLogoutHandler? handler)
    {
        LogTracking("setChannelLogoutCallback", handler is not null);
        onLogoutHandler = handler;
    }

    /// <summary>
    /// Sets the handler for changes of the account. Does nothing if <see cref="LaunchInfo.bAndroid"/> is false.
    /// </summary>
    public void setChannelSwitchAccountCallback(OnSwitchAccountHandler? handler)
    {
        LogTracking("setChannelSwitchAccountCallback", handler is not null);
        if (LaunchInfo.bAndroid)
            onSwitchAccountHandler = handler;
    }

    /// <summary>Asks the platform to log the player in. The handler gets the result.</summary>
    /// <param name="serverid">The game server, whose region decides which accounts are used.</param>
    public void ChannelDoLogin(string serverid, OnLoginHandler? handler)
    {
        onLoginHandler = handler;
        if (LaunchInfo.bAndroid)
        {
            LogTracking("ChannelDoLogin", handler is not null);
            SendHomeServer(serverid);
            CallMain(SdkMethod.CHANNEL_LOGIN);
        }
        else if (LaunchInfo.bIPhone)
            LoginServeriOS.GetInstance().iOSRequestToLogin(serverid);
        // Report a failure, because without a host application there would never be an answer.
        else if (LaunchInfo.bUWP && !InterOp.HasHost)
            handler?.Invoke(STATUS_FAIL, account: "", password: "", loginString: "");
        else if (LaunchInfo.bUWP)
        {
            API.CommonUI.OpenWaitPanel(SystemWaitPanel.NoTimeout, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_BLOCK);
            LoginServerUWP.GetInstance().UWPRequestToLogin();
        }
    }

    /// <summary>
    /// Logs the player out of the platform. If the game has its own accounts, the handler is called immediately.
    /// </summary>
    public void ChannelDoLogout(int flag, OnLogoutHandler? handler)
    {
        onLogoutHandler = handler;
        if (LaunchInfo.bAndroid)
        {
            LogTracking("ChannelDoLogout", handler is not null, "  flag=", flag);
            CallMain(SdkMethod.CHANNEL_LOGOUT);
        }
        else if (LaunchInfo.bIPhone)
            LoginServeriOS.GetInstance().iOSRequestToLogout(flag);
        // If the game has its own accounts, the logout doesn't need to be confirmed by the platform.
        if (!LaunchInfo.bUNIKIT)
            handler?.Invoke(STATUS_SUCCESS, msg: "");
    }

    /// <summary>
    /// Lets the player choose another account of the platform. On iOS, the login handler gets the result instead of
    /// this one.
    /// </summary>
    public void ChannelSwitchAccount(string serverid, OnSwitchAccountHandler? handler)
    {
        SendHomeServer(serverid);
        onSwitchAccountHandler = handler;
        if (LaunchInfo.bAndroid)
        {
            LogTracking("ChannelSwitchAccount", handler is not null, "  serverid=", serverid);
            CallMain(SdkMethod.CHANNEL_SWITCH_ACCOUNT);
        }
        else if (LaunchInfo.bIPhone)
            iOSChangeAccount(serverid, onLoginHandler);
    }

    public void iOSChangeAccount(string serverid, OnLoginHandler? handler)
    {
        if (!LaunchInfo.bIPhone)
            return;
        onLoginHandler = handler;
        LoginServeriOS.GetInstance().iOSRequestToChangeAccount(serverid);
    }

    static void SendHomeServer(string serverid)
    {
        if (
            Config.strChannelUniqueName.Length == 0
            && ServerStateManager.GetInstance().GetServerByServerId(serverid) is { } server
        )
            AndroidJavaBridge.CallStaticRegister(
                SdkMethod.SET_OVERSEAS_MIGRATION_HOME,
                SdkMethod.ANDROID_QUORL_CPLATFORMSUPPORT,
                (int)server.mSpecialType
            );
    }

    // ---------- not in use

    /// <summary>
    /// Returns the IPv6 address for an IPv4 address on iOS. Elsewhere, the address is returned unchanged.
    /// </summary>
    public string VxdGetIPv6(string ipv4) => LaunchInfo.bIPhone ? LoginServeriOS.GetInstance().VxdGetIPv6(ipv4) : ipv4;

    /// <summary>
    /// Returns whether the network of an iOS device uses IPv6, and sets the handler for changes of the connection.
    /// Always false on other platforms.
    /// </summary>
    public bool Vxd_IsIPv6(Action? change)
    {
        if (!LaunchInfo.bIPhone)
            return false;
        onInternetConnectionChange = change;
        return LoginServeriOS.GetInstance().Vxd_IsIPv6();
    }

    public NetStateType VxdGetCurrentNetworkStatus() =>
        (NetStateType)(
            LaunchInfo.bIPhone
                ? LoginServeriOS.GetInstance().VxdGetCurrentNetworkStatus()
                : Helper.Sdk.Aided.GetNetworkType()
        );
}
