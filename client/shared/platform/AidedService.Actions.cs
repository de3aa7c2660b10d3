using System.Globalization;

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
    public delegate void OnClearBackgroundProcessHandler(bool isSucess, int resultCode, int freeSize);
    public delegate void OnRequestPermissionHandler(bool isSucess, string permission);

    Action<string>? mCheckNewVersionHandler;
    OnClearBackgroundProcessHandler? mClearBackgroundProcessHandler;
    OnRequestPermissionHandler? mRequestPermissionHandler;

    public override void CreateService()
    {
        RegisterHandler(AidedCallbackDefine.ON_CHECK_NEW_VERSION_UPDATE, OnCheckNewVersionUpdate);
        RegisterHandler(AidedCallbackDefine.ON_CLEAR_BACKGROUND_PROCESS, OnClearBackgroundProcess);
        RegisterHandler(AidedCallbackDefine.ON_REQUEST_PERMISSION, OnRequestPermission);
        RegisterHandler(AidedCallbackDefine.ON_REQUEST_PERMISSION_NEW, OnRequestPermission);
        RegisterAccounts();
        base.CreateService();
    }

    // ---------- push notifications

    public void StartRemotePushService(string apiKey, string host, string port) =>
        CallKit(SdkMethod.START_PUSH_SERVER, null, apiKey, host, port);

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
                LaunchInfo.bMiddleEast
                || Config.strChannelUniqueName is Config.UnnamedChannel or "android_official_oversea"
            );

    /// <summary>Opens the platform's page on which players manage their accounts.</summary>
    public void ShowUserCenterView()
    {
        if (LaunchInfo.bAndroid)
            Helper.Sdk.TrackChannel.ChannelEnterUserCenter();
        else if (LaunchInfo.bIPhone)
            iOSQuorlUnikit.iOSShowUserCenterView();
    }

    public void ShowNoticeWebView(string url)
    {
        if (LaunchInfo.bIPhone)
            iOSMobileSDK.showNoticeWebView(url);
    }

    public void ShowAdWebView(string url)
    {
        if (LaunchInfo.bIPhone)
            iOSMobileSDK.showADWebView(url);
    }

    // ---------- requests

    public void ClearBackgroundProcess(OnClearBackgroundProcessHandler? handler)
    {
        mClearBackgroundProcessHandler = handler;
        CallKit(SdkMethod.CLEAR_BACKGROUND_PROCESS, null);
    }

    /// <summary>Asks for a permission of the operating system. The SDK for desktops refuses it.</summary>
    public void RequestPermission(string permisson, OnRequestPermissionHandler? handler)
    {
        mRequestPermissionHandler = handler;
        CallKit(SdkMethod.REQUEST_PERMISSION, null, permisson);
    }

    public void RequestPermissionNew(string permission, OnRequestPermissionHandler? handler)
    {
        mRequestPermissionHandler = handler;
        CallKit(SdkMethod.REQUEST_PERMISSION_NEW, null, permission);
    }

    public void CheckNewPatch(string url) => CallKit(SdkMethod.CHECK_NEW_PATCH, null, url);

    /// <summary>
    /// Asks the platform SDK to install a program. The SDK for desktops does nothing, because downloaded programs must
    /// not be run.
    /// </summary>
    public void InstallApp(string apkName) => CallKit(SdkMethod.INSTALL_APP, null, apkName);

    /// <summary>Copies a text to the clipboard, if the platform SDK can do this.</summary>
    public void PutPastPadString(string text) => CallKit(SdkMethod.PUT_PASTPAD_STRING, null, text);

    /// <summary>Returns the text in the clipboard, or an empty text if the platform SDK can't read it.</summary>
    public string PullPastPadString() => Text(SdkMethod.PULL_PASTPAD_STRING);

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
            CallUtility(handler is null ? SdkMethod.CHECK_NEW_VERSION_NO_CALLBACK : "checkNewVersion", updateUrl);
        }
        else if (LaunchInfo.bIPhone)
            iOSMobileSDK.iOSCheckAppNewVersion(updateUrl);
        else
            NewVersion.Offer(Config.ClientInstallUrl, _ => { });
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

    // ---------- answers

    void OnCheckNewVersionUpdate(string data) => mCheckNewVersionHandler?.Invoke(GetAndroidStr(data)[0]);

    void OnClearBackgroundProcess(string data)
    {
        if (mClearBackgroundProcessHandler is null)
            return;
        var fields = GetAndroidStr(data);
        mClearBackgroundProcessHandler(bool.Parse(fields[0]), Number(fields[1]), Number(fields[2]));

        static int Number(string field) => int.Parse(field, CultureInfo.InvariantCulture);
    }

    void OnRequestPermission(string data)
    {
        if (mRequestPermissionHandler is null)
            return;
        var fields = GetAndroidStr(data);
        mRequestPermissionHandler(bool.Parse(fields[0]), fields[1]);
    }

    static void CallKit(string method, Action? iOS, params object?[] objects)
    {
        if (LaunchInfo.bAndroid)
            CallUtility(method, objects);
        else if (LaunchInfo.bIPhone)
            iOS?.Invoke();
    }

    // ---------- not in use

    /// <summary>Sets the title and text of the system notifications that the next functions schedule.</summary>
    public void SetNotification(string title, string content) =>
        CallKit(SdkMethod.SET_NOTIFICATION, () => iOSMobileSDK.iOSSetNotification(title, content), title, content);

    /// <summary>Schedules the notification from the last <see cref="SetNotification"/> for a time of day.</summary>
    public void NotifyAt(int hour, int minutes) =>
        CallKit(SdkMethod.NOTIFYAT, () => iOSMobileSDK.iOSSetNotifyAt(hour, minutes), hour, minutes);

    /// <summary>Schedules the notification from the last <see cref="SetNotification"/> for every day.</summary>
    public void NotifyEverydayAt(int hour, int minutes) =>
        CallKit(SdkMethod.NOTIFY_EVERYDAY_AT, () => iOSMobileSDK.iOSSetNotifyEverydayAt(hour, minutes), hour, minutes);

    /// <summary>Schedules the notification from the last <see cref="SetNotification"/> for every week.</summary>
    /// <param name="week">The day of the week.</param>
    public void NotifyWeeklyAt(int week, int hour, int minutes) =>
        CallKit(
            SdkMethod.NOTIFY_WEEKLY_AT,
            () => iOSMobileSDK.iOSSetNotifyWeeklyAt(week, hour, minutes),
            week,
            hour,
            minutes
        );

    /// <summary>Schedules the notification from the last <see cref="SetNotification"/>, minutes from now.</summary>
    public void NotifyAfterMinutes(int minutes) =>
        CallKit(SdkMethod.NOTIFY_AFTERMINUTES, () => iOSMobileSDK.iOSSetNotifyAfterMinutes(minutes), minutes);

    public void CancelAllNotifications() =>
        CallKit(SdkMethod.CANCEL_ALL_NOTIFICATION, iOSMobileSDK.iOSCancelAllNotifications);

    public void CancelANotification(string title)
    {
        if (LaunchInfo.bIPhone)
            iOSMobileSDK.iOSCancelANotification(title);
    }

    public void StopRemotePushService() => CallKit(SdkMethod.STOP_PUSH_SERVER, null);
}
