/*
 * Passes notification requests, device queries and a web page request to the native side in two
 * layers. A method of iOSMobileSDK hands the matching MobileSDKDllImport function to PhoneKit.Run
 * if it returns nothing, or to PhoneKit.Ask if it returns a value. That function then packs its
 * arguments into a list for PhoneKit.Call, or names a default answer for PhoneKit.GetAnswer. No
 * state is kept here, so the game should call the outer layer, which deals with exceptions.
 */
namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class MobileSDKDllImport
{
    public static void setNotification(string title, string content) => PhoneKit.Call([title, content]);

    public static void notifyAt(int hour, int minute) => PhoneKit.Call([hour, minute]);

    public static void notifyEverydayAt(int hour, int minute) => PhoneKit.Call([hour, minute]);

    public static void notifyAfterMinutes(int minute) => PhoneKit.Call([minute]);

    /// <summary>
    /// The three ints are passed on in this order and their ranges aren't checked, so the caller
    /// must supply a valid week, hour and minute. Swapped values would still compile.
    /// </summary>
    public static void notifyWeeklyAt(int week, int hour, int minute) => PhoneKit.Call([week, hour, minute]);

    public static void cancelANotification(string title) => PhoneKit.Call([title]);

    public static void cancelAllNotifications() => PhoneKit.Call();

    /// <summary>
    /// The argument isn't a query but the answer to use when there is no other one, like the
    /// parameter named "otherwise" in getAvailableMemorySize.
    /// </summary>
    public static string getIPAddress() => PhoneKit.GetAnswer("");

    public static string getProviderName() => PhoneKit.GetAnswer("");

    /// <summary>Returns how much memory the game uses, in bytes.</summary>
    public static long getAppMemorySize() => PhoneKit.GetAnswer<long>(0);

    /// <summary>Returns how much physical memory the game uses, in bytes.</summary>
    public static long getAppMemorySizeByPhysFootprint() => PhoneKit.GetAnswer<long>(0);

    /// <summary>Returns the size of the disk in megabytes.</summary>
    public static float getTotalDiskSize() => PhoneKit.GetAnswer<float>(0);

    public static int getBatteryLevel() => PhoneKit.GetAnswer(0);

    public static string getOSName() => PhoneKit.GetAnswer("");

    public static string getNetMask() => PhoneKit.GetAnswer("");

    public static string getArchiture() => PhoneKit.GetAnswer("");

    public static void showNoticeWebView(string pageUrl) => PhoneKit.Call([pageUrl]);
}

public static partial class iOSMobileSDK
{
    /// <summary>
    /// The class name before the inner call is essential: both layers use the same method name, so
    /// without it the method would call itself without end. The lambda is needed because Run takes
    /// an action without parameters.
    /// </summary>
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

    /// <summary>
    /// The native function has no parameters, so it can be passed directly, without a lambda.
    /// </summary>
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

    /// <summary>
    /// The default is 0 in both layers, so a result of 0 can also mean that the level couldn't be
    /// read.
    /// </summary>
    public static int iOSGetBatteryLevel() => PhoneKit.Ask(MobileSDKDllImport.getBatteryLevel, 0);

    public static string iOSGetOSName() => PhoneKit.Ask(MobileSDKDllImport.getOSName);

    public static string iOSGetDeviceNetMask() => PhoneKit.Ask(MobileSDKDllImport.getNetMask);

    public static string iOSGetDeviceArchiture() => PhoneKit.Ask(MobileSDKDllImport.getArchiture);

    public static void showNoticeWebView(string pageUrl) =>
        PhoneKit.Run(() => MobileSDKDllImport.showNoticeWebView(pageUrl));
}
