using System.Globalization;

namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public partial class AidedService
{
    public static bool HasKey(string key) => CanStore && Prefs.Has(key);

    public static float GetFloat(string key, float defaultValue) =>
        CanStore ? Prefs.Get(key, defaultValue) : defaultValue;

    public static int GetInt(string key, int defaultValue) => CanStore ? Prefs.Get(key, defaultValue) : defaultValue;

    public static void SetFloat(string key, float value)
    {
        if (CanStore)
            Prefs.Set(key, value);
    }

    public static void SetInt(string key, int value)
    {
        if (CanStore)
            Prefs.Set(key, value);
    }

    public string GetMacAddress() => AskText(SdkMethod.GET_MAC_ADDRESS);

    public string GetMD5FingerPrint() => AskText(SdkMethod.GET_MD5FINGER_PRINT);

    public string GetSHA1FingerPrint() => AskText(SdkMethod.GET_SHA1FINGER_PRINT);

    public bool IsInstalledFirst(string appPackage) => AskBool(SdkMethod.IS_INSTALLED_FIRST, null, false, appPackage);

    public bool IsInstalledSecond(string appPackage, string version) =>
        AskBool(SdkMethod.IS_INSTALLED_SECOND, null, false, appPackage, version);

    public bool IsVandle() => AskBool(SdkMethod.IS_VIMBO);

    public bool IsMuchPhone() => AskBool(SdkMethod.IS_MUCH_PHONE);

    public bool IsUpgradeInstall() => AskBool(SdkMethod.IS_UPGRADE_INSTALL);

    /// <summary>Asks the platform SDK for a resource id, but doesn't tell it the resource's name and type.</summary>
    public int GetPlatformResourceId(string resourceName, string resourceType) =>
        AskNumber(SdkMethod.GET_RESOURCE_ID, iOS: null, elsewhere: 0);

    public string GetOSName() => AskText(SdkMethod.GET_OS_NAME, iOSMobileSDK.iOSGetOSName);

    public string GetSerial() => AskText(SdkMethod.GET_SERIAL);

    public string GetCpuModel() => AskText(SdkMethod.GET_CPU_MODEL);

    /// <summary>Returns the processor's architecture, such as "armv7".</summary>
    public string GetCpuFrameworkOrArchiture() =>
        AskText(SdkMethod.GET_CPU_FRAMEWORK, iOSMobileSDK.iOSGetDeviceArchiture, "armv7");

    public int GetCpuCores() => AskNumber(SdkMethod.GET_CPU_CORES, iOS: null, elsewhere: 2);

    /// <summary>Returns the programs on the device, or null if the platform SDK can't tell.</summary>
    public List<string>? GetAllApps() => LaunchInfo.bAndroid ? AskUtility<List<string>>(SdkMethod.GET_ALL_APPS) : null;

    public int GetScreenWidth() => AskNumber(SdkMethod.GET_SCREEN_WIDTH, iOS: null, elsewhere: 0);

    public int GetScreenHeight() => AskNumber(SdkMethod.GET_SCREEN_HEIGHT, iOS: null, elsewhere: 0);

    /// <summary>Returns the temperature of the battery, if the platform SDK knows it.</summary>
    public float GetBatteryTemp() =>
        LaunchInfo.bAndroid ? AskUtility<float>(SdkMethod.GET_BATTERY_TEMP) : float.MinValue;

    public long GetAppMemorySize() => LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetAppMemorySize() / Megabyte : MemorySize;

    /// <summary>
    /// Returns the memory that the game uses on iOS, in megabytes. Elsewhere it is the memory that the game can use.
    /// </summary>
    public long GetAppMemorySizeByPhysFootprint() =>
        LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetAppMemorySizeByUsingPhys() / Megabyte : MemorySize;

    /// <summary>Returns the size of the storage in megabytes, or a very large number if it is unknown.</summary>
    public int GetTotalSDCardSpace() =>
        AskNumber(SdkMethod.GET_TOTALSD_CARDSPACE, static () => (int)iOSMobileSDK.iOSGetTotalDiskSize(), UnknownSize);

    public bool IsMountedSDCard() => AskBool(SdkMethod.IS_MOUNTED_SDCARD, elsewhere: true);

    public bool IsNetworkAvailable() => AskBool(SdkMethod.IS_NETWORK_AVAILABLE, elsewhere: true);

    public string GetIPAddress() => AskText(SdkMethod.GET_IP_ADDRESS, iOSMobileSDK.iOSGetIPAddress);

    public string GetProviderName() => AskText(SdkMethod.GET_PROVIDER_NAME, iOSMobileSDK.iOSGetProviderName);

    public string GetDeviceNetworkMask() => LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetDeviceNetMask() : "0.0.0.0";

    public void ShowNoticeWebView(string url)
    {
        if (LaunchInfo.bIPhone)
            iOSMobileSDK.showNoticeWebView(url);
    }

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
    public string PullPastPadString() => AskText(SdkMethod.PULL_PASTPAD_STRING);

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

    public delegate void OnClearBackgroundProcessHandler(bool isSucess, int resultCode, int freeSize);

    public delegate void OnRequestPermissionHandler(bool isSucess, string permission);

    OnClearBackgroundProcessHandler? mClearBackgroundProcessHandler;

    OnRequestPermissionHandler? mRequestPermissionHandler;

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
}
