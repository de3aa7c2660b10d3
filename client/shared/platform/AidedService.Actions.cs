namespace Ordovan.Core.Helpers;

/// <summary>The names of the messages with which the platform SDK answers <see cref="AidedService"/>.</summary>
public static class AidedCallbackDefine
{
    public const string ON_CHECK_NEW_VERSION_UPDATE = "onCheckNewVersion";
    public const string ON_CLEAR_BACKGROUND_PROCESS = "onClearBackgroundProcessFinish";
    public const string ON_REQUEST_PERMISSION = "onRequestPermission";
    public const string ON_REQUEST_PERMISSION_NEW = "onRequestPermissionNew";
    public const string ONGETOLDMOBILEVERIFYCODERESULT = "OnGetOldMobileVerifyCodeResult";
    public const string ONCHECKOLDMOBILENUMBERRESULT = "OnCheckOldMobileNumberResult";
    public const string ONGETNEWMOBILEVERIFYCODERESULT = "OnGetNewMobileVerifyCodeResult";
    public const string ONBINDNEWMOBILECHANGERESULT = "OnBindNewMobileChangeResult";
    public const string ONGETBINDMOBILEOREMAIL = "OnGetBindMobileOrEmail";
    public const string ONMATCHINGROLERESULT = "OnMatchingRoleResult";
    public const string ONDESTRUCTIONROLERESULT = "OnDestructionRoleResult";
    public const string ONQUERYROLERESULT = "OnQueryRoleResult";
    public const string ONSIGNAPPLELOGINCOMPLETE = "OnSignAppleLoginComplete";
    public const string ONAUTHEMAILROLE = "OnAuthemailRole";
    public const string ONDESTRUCTIONROLEACCOUNT = "OnDestructionRoleAccount";
}

// Functions of the operating system. Each request keeps its handler until the next request of the same kind.
public partial class AidedService
{
    Action<string>? mCheckNewVersionHandler;

    public override void CreateService()
    {
        RegisterHandler(AidedCallbackDefine.ON_CHECK_NEW_VERSION_UPDATE, OnCheckNewVersionUpdate);
        // The game doesn't make the following requests yet, so these answers never come.
        RegisterHandler(AidedCallbackDefine.ON_CLEAR_BACKGROUND_PROCESS, OnClearBackgroundProcess);
        RegisterHandler(AidedCallbackDefine.ON_REQUEST_PERMISSION, OnRequestPermission);
        RegisterHandler(AidedCallbackDefine.ON_REQUEST_PERMISSION_NEW, OnRequestPermission);

        RegisterAccounts();
        base.CreateService();
    }

    // ---------- push notifications

    public void StartRemotePushService(string apiKey, string host, string port) =>
        CallKit(SdkMethod.START_PUSH_SERVER, iOS: null, apiKey, host, port);

    // ---------- web pages

    public void OpenBrowser(string url)
    {
        if (LaunchInfo.bWin || LaunchInfo.bUWP)
            Host.OpenLink(url);
        else
            CallKit(SdkMethod.OVERSEA_OPEN_BROWSER, () => iOSMobileSDK.openBrowser(url), url);
    }

    /// <summary>Opens the platform's page on which players prove their identity. Only exists on iOS.</summary>
    public void ShowUserCentificationView(string aid, string gameId)
    {
        if (LaunchInfo.bIPhone)
            iOSQuorlUnikit.iOSShowUserCentificationView(aid, gameId);
    }

    /// <summary>Whether the platform has its own pages on which players manage their accounts.</summary>
    public bool HasUserCenter =>
        LaunchInfo.bIPhone
        || LaunchInfo.bAndroid
            && !AndroidJavaBridge.IsDesktop
            && (
                LaunchInfo.bMiddleEast || Config.strChannelUniqueName is SalesChannels.Unnamed or SalesChannels.Official
            );

    /// <summary>Opens the platform's page on which players manage their accounts.</summary>
    public void ShowUserCenterView()
    {
        if (LaunchInfo.bAndroid)
            Helper.Sdk.TrackChannel.ChannelEnterUserCenter();
        else if (LaunchInfo.bIPhone)
            iOSQuorlUnikit.iOSShowUserCenterView();
    }

    public void ShowAdWebView(string url)
    {
        if (LaunchInfo.bIPhone)
            iOSMobileSDK.showADWebView(url);
    }

    // ---------- new versions of the program

    /// <summary>
    /// Offers the player a newer version of the program if there is one. Some platforms never call the handler.
    /// </summary>
    public void CheckNewVersionUpdate(string updateUrl, Action<string>? handler)
    {
        if (LaunchInfo.bGM)
            return;
        if (LaunchInfo.bAndroid)
        {
            if (handler is not null)
                mCheckNewVersionHandler = handler;
            CallUtility(
                handler is null ? SdkMethod.CHECK_NEW_VERSION_NO_CALLBACK : SdkMethod.CHECK_NEW_VERSION,
                updateUrl
            );
        }
        else if (LaunchInfo.bIPhone)
            iOSMobileSDK.iOSCheckAppNewVersion(updateUrl);
        else
            NewVersion.Offer(Config.ClientInstallUrl, onAnswer: _ => { });
    }

    /// <summary>Returns whether the remote version is newer. Missing parts count as 0.</summary>
    public static bool CheckAppVersion(string localversion, string remoteversion)
    {
        var local = Parts(localversion);
        var remote = Parts(remoteversion);
        for (var i = 0; i < Math.Max(local.Length, remote.Length); i++)
            if (ParsePart(local, i) != ParsePart(remote, i))
                return ParsePart(local, i) < ParsePart(remote, i);
        return false;

        static string[] Parts(string version) => version.Split('.', StringSplitOptions.RemoveEmptyEntries);
        static int ParsePart(string[] parts, int i) => i < parts.Length ? Tolerant.Int(parts[i]) : 0;
    }

    void OnCheckNewVersionUpdate(string data) => mCheckNewVersionHandler?.Invoke(GetAndroidStr(data)[0]);

    /// <summary>Calls a method of the platform SDK, or on iOS the given function.</summary>
    static void CallKit(string method, Action? iOS, params object?[] objects)
    {
        if (LaunchInfo.bAndroid)
            CallUtility(method, objects);
        else if (LaunchInfo.bIPhone)
            iOS?.Invoke();
    }
}
