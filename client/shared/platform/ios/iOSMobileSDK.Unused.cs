namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class MobileSDKDllImport
{
    public static void setNotification(string title, string content) => PhoneKit.Do([title, content]);

    public static void notifyAt(int hour, int minute) => PhoneKit.Do([hour, minute]);

    public static void notifyEverydayAt(int hour, int minute) => PhoneKit.Do([hour, minute]);

    public static void notifyAfterMinutes(int minute) => PhoneKit.Do([minute]);

    public static void notifyWeeklyAt(int week, int hour, int minute) => PhoneKit.Do([week, hour, minute]);

    public static void cancelANotification(string title) => PhoneKit.Do([title]);

    public static void cancelAllNotifications() => PhoneKit.Do();

    public static string getIPAddress() => PhoneKit.Answer("");

    public static string getProviderName() => PhoneKit.Answer("");

    /// <summary>Returns how much memory the game uses, in bytes.</summary>
    public static long getAppMemorySize() => PhoneKit.Answer<long>(0);

    /// <summary>Returns how much physical memory the game uses, in bytes.</summary>
    public static long getAppMemorySizeByPhysFootprint() => PhoneKit.Answer<long>(0);

    /// <summary>Returns the size of the disk in megabytes.</summary>
    public static float getTotalDiskSize() => PhoneKit.Answer<float>(0);

    public static int getBatteryLevel() => PhoneKit.Answer(0);

    public static string getOSName() => PhoneKit.Answer("");

    public static string getNetMask() => PhoneKit.Answer("");

    public static string getArchiture() => PhoneKit.Answer("");

    public static void showNoticeWebView(string pageUrl) => PhoneKit.Do([pageUrl]);
}

public static partial class iOSMobileSDK
{
    public static void saveDataToDevice(string key, string value, bool isUpdate) =>
        PhoneKit.Run(() => MobileSDKDllImport.saveDataToDevice(key, value, isUpdate));

    public static string getDataFromDevice(string key) => PhoneKit.Ask(() => MobileSDKDllImport.getDataFromDevice(key));

    public static void iOSSetNotification(string title, string content) =>
        PhoneKit.Run(() => MobileSDKDllImport.setNotification(title, content));

    public static void iOSSetNotifyAt(int hour, int minute) =>
        PhoneKit.Run(() => MobileSDKDllImport.notifyAt(hour, minute));

    public static void iOSSetNotifyEverydayAt(int hour, int minute) =>
        PhoneKit.Run(() => MobileSDKDllImport.notifyEverydayAt(hour, minute));

    public static void iOSSetNotifyAfterMinutes(int minute) =>
        PhoneKit.Run(() => MobileSDKDllImport.notifyAfterMinutes(minute));

    public static void iOSSetNotifyWeeklyAt(int week, int hour, int minute) =>
        PhoneKit.Run(() => MobileSDKDllImport.notifyWeeklyAt(week, hour, minute));

    public static void iOSCancelANotification(string title) =>
        PhoneKit.Run(() => MobileSDKDllImport.cancelANotification(title));

    public static void iOSCancelAllNotifications() => PhoneKit.Run(MobileSDKDllImport.cancelAllNotifications);

    public static string iOSGetIPAddress() => PhoneKit.Ask(MobileSDKDllImport.getIPAddress);

    public static string iOSGetProviderName() => PhoneKit.Ask(MobileSDKDllImport.getProviderName);

    /// <summary>Returns how much memory the game uses, in bytes.</summary>
    public static long iOSGetAppMemorySize() => PhoneKit.Ask(MobileSDKDllImport.getAppMemorySize, 0);

    /// <summary>Returns how much physical memory the game uses, in bytes.</summary>
    public static long iOSGetAppMemorySizeByUsingPhys() =>
        PhoneKit.Ask(MobileSDKDllImport.getAppMemorySizeByPhysFootprint, 0);

    /// <summary>Returns the size of the disk in megabytes.</summary>
    public static float iOSGetTotalDiskSize() => PhoneKit.Ask(MobileSDKDllImport.getTotalDiskSize, 0);

    public static int iOSGetBatteryLevel() => PhoneKit.Ask(MobileSDKDllImport.getBatteryLevel, 0);

    public static string iOSGetOSName() => PhoneKit.Ask(MobileSDKDllImport.getOSName);

    public static string iOSGetDeviceNetMask() => PhoneKit.Ask(MobileSDKDllImport.getNetMask);

    public static string iOSGetDeviceArchiture() => PhoneKit.Ask(MobileSDKDllImport.getArchiture);

    public static void showNoticeWebView(string pageUrl) =>
        PhoneKit.Run(() => MobileSDKDllImport.showNoticeWebView(pageUrl));
}
