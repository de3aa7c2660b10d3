using System.Globalization;
using System.Net.NetworkInformation;

namespace Ordovan.Core.Helpers;

/// <summary>Information about the device, and functions of the operating system.</summary>
public partial class AidedService : IPlatformService
{
    const int Unlimited = int.MaxValue;
    const int RoomWhereUnknown = 1048576;
    const int Megabyte = 1048576;

    // ---------- this installation

    public string GetAppPackageVersion()
    {
        if (LaunchInfo.bAndroid)
            return Ask(SdkMethod.GET_APP_VERSION);
        if (LaunchInfo.bIPhone)
            return iOSQuorlUnikit.iOSGetGameVersionAtPlist();
        return LaunchInfo.bWin || LaunchInfo.bUWP ? Config.LocalVersion ?? "" : "";
    }

    /// <summary>
    /// Returns an id that is different at each start of the game, or an empty text if the platform has none.
    /// </summary>
    public string GetLifeCycleID() => Text(SdkMethod.GET_LIFECYCLE_ID, iOSMobileSDK.iOSGetLifeCycleID);

    /// <summary>
    /// Returns an id of the device or the installation. In some editions for desktops it is the MAC address.
    /// </summary>
    public string GetDeviceID() =>
        LaunchInfo.bWin ? GetPcMacAddress() : Text(SdkMethod.GET_DEVICE_ID, iOSMobileSDK.iOSGetDeviceID);

    /// <summary>Returns the id that iOS gives to advertisers, or an empty text on other systems.</summary>
    public string GetIDFA() => LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetDeviceIDFA() : "";

    public string GetMD5FingerPrint() => Text(SdkMethod.GET_MD5FINGER_PRINT);

    public string GetSHA1FingerPrint() => Text(SdkMethod.GET_SHA1FINGER_PRINT);

    public bool IsInstalledFirst(string appPackage) => AskBool(SdkMethod.IS_INSTALLED_FIRST, null, false, appPackage);

    public bool IsInstalledSecond(string appPackage, string version) =>
        AskBool(SdkMethod.IS_INSTALLED_SECOND, null, false, appPackage, version);

    /// <summary>Not in use.</summary>
    public bool IsVandle() => AskBool(SdkMethod.IS_VIMBO);

    /// <summary>Not in use.</summary>
    public bool IsMuchPhone() => AskBool(SdkMethod.IS_MUCH_PHONE);

    public bool IsUpgradeInstall() => AskBool(SdkMethod.IS_UPGRADE_INSTALL);

    /// <summary>Not in use. The names aren't passed to the platform SDK.</summary>
    public int GetPlatformResourceId(string resourceName, string resourceType) =>
        Count(SdkMethod.GET_RESOURCE_ID, iOS: null, elsewhere: 0);

    /// <summary>Returns the computer's MAC address. Some editions use it as the id of the device.</summary>
    public static string GetPcMacAddress()
    {
        var all = NetworkInterface.GetAllNetworkInterfaces();
        var chosen = all.FirstOrDefault(network => network.Description == "en0")
            ?? all.FirstOrDefault(network => network.GetPhysicalAddress().ToString().Length > 0);
        return chosen?.GetPhysicalAddress().ToString() ?? "";
    }

    // ---------- system and hardware

    public string GetOSName() => Text(SdkMethod.GET_OS_NAME, iOSMobileSDK.iOSGetOSName);

    public string GetOSVersion() => Text(SdkMethod.GET_OS_VERSION, iOSMobileSDK.iOSGetOSVersion);

    public string GetDeviceNameOrType() => Text(SdkMethod.GET_DEVICE_NAME, iOSMobileSDK.iOSGetDeviceType, "windows");

    public string GetSerial() => Text(SdkMethod.GET_SERIAL);

    public string GetCpuModel() => Text(SdkMethod.GET_CPU_MODEL);

    /// <summary>Returns the processor's architecture, such as "armv7".</summary>
    public string GetCpuFrameworkOrArchiture() =>
        Text(SdkMethod.GET_CPU_FRAMEWORK, iOSMobileSDK.iOSGetDeviceArchiture, "armv7");

    public int GetCpuCores() => Count(SdkMethod.GET_CPU_CORES, iOS: null, elsewhere: 2);

    /// <summary>Returns whether the device is rooted or jailbroken.</summary>
    public bool IsRoot() => AskBool(SdkMethod.IS_ROOT, iOSMobileSDK.iOSIsDeviceHasRoot);

    /// <summary>Returns the programs on the device, or null if the platform SDK can't tell.</summary>
    public List<string>? GetAllApps() => LaunchInfo.bAndroid ? AskUtility<List<string>>(SdkMethod.GET_ALL_APPS) : null;

    public int GetScreenWidth() => Count(SdkMethod.GET_SCREEN_WIDTH, iOS: null, elsewhere: 0);

    public int GetScreenHeight() => Count(SdkMethod.GET_SCREEN_HEIGHT, iOS: null, elsewhere: 0);

    /// <summary>Returns the temperature of the battery, if the platform SDK knows it.</summary>
    public float GetBatteryTemp() =>
        LaunchInfo.bAndroid ? AskUtility<float>(SdkMethod.GET_BATTERY_TEMP) : float.MinValue;

    /// <summary>Returns the charge from 0 to 1. Negative if there is no battery or its charge is unknown.</summary>
    public float GetBatteryLevel() => Host.Battery.Level;

    public BatteryState GetBatteryStatus() => Host.Battery.State;

    // ---------- memory and storage, in megabytes

    public long GetAppMemorySize() => LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetAppMemorySize() / Megabyte : MemorySize;

    /// <summary>
    /// Returns the memory that the game uses on iOS, in megabytes. Elsewhere it is the memory that the game can use.
    /// </summary>
    public long GetAppMemorySizeByPhysFootprint() =>
        LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetAppMemorySizeByUsingPhys() / Megabyte : MemorySize;

    /// <summary>Returns the free memory in megabytes, or a very large number if it is unknown.</summary>
    public int GetAvailableMemorySize() =>
        Count(SdkMethod.GET_AVAILABLE_MEMORYSIZE, static () => (int)iOSMobileSDK.iOSGetFreeMemorySize(), Unlimited);

    /// <summary>Returns the memory of the device in megabytes.</summary>
    public int GetTotalMemorySize() =>
        Count(SdkMethod.GET_TOTAL_MEMORYSIZE, static () => (int)iOSMobileSDK.iOSGetTotalMemorySize(), (int)MemorySize);

    /// <summary>
    /// Returns the free disk space for the player's folder in megabytes, or a very large number if it is unknown.
    /// </summary>
    public virtual int GetRestSDCardSpace() =>
        Count(SdkMethod.GET_RESTSD_CARDSPACE, static () => (int)iOSMobileSDK.iOSGetFreeDiskSize(), RoomWhereUnknown);

    /// <summary>Returns the size of the storage in megabytes, or a very large number if it is unknown.</summary>
    public int GetTotalSDCardSpace() =>
        Count(SdkMethod.GET_TOTALSD_CARDSPACE, static () => (int)iOSMobileSDK.iOSGetTotalDiskSize(), Unlimited);

    public bool IsMountedSDCard() => AskBool(SdkMethod.IS_MOUNTED_SDCARD, elsewhere: true);

    static long MemorySize => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte;

    // ---------- network

    /// <summary>Returns the type of network: 0 for none, 1 for cable or Wi-Fi, 2 for mobile data.</summary>
    public virtual int GetNetworkType()
    {
        if (LaunchInfo.bAndroid)
            return int.Parse(Ask(SdkMethod.GET_NETWORK_TYPE), CultureInfo.InvariantCulture);
        if (LaunchInfo.bIPhone)
            return iOSMobileSDK.iOSGetNetworkType();
        return (int)(NetworkInterface.GetIsNetworkAvailable() ? NetStateType.WIFI : NetStateType.NONE);
    }

    public bool IsNetworkAvailable() => AskBool(SdkMethod.IS_NETWORK_AVAILABLE, elsewhere: true);

    public string GetIPAddress() => Text(SdkMethod.GET_IP_ADDRESS, iOSMobileSDK.iOSGetIPAddress);

    public string GetMacAddress() => Text(SdkMethod.GET_MAC_ADDRESS);

    public string GetProviderName() => Text(SdkMethod.GET_PROVIDER_NAME, iOSMobileSDK.iOSGetProviderName);

    public string GetDeviceNetworkMask() => LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetDeviceNetMask() : "0.0.0.0";

    // ---------- answers of the platform SDK (the last value is for platforms without an SDK)

    static string Ask(string method) => AskUtility<string>(method) ?? "";

    static string Text(string method, Func<string>? iOS = null, string elsewhere = "")
    {
        if (LaunchInfo.bAndroid)
            return Ask(method);
        return LaunchInfo.bIPhone ? iOS?.Invoke() ?? "" : elsewhere;
    }

    static int Count(string method, Func<int>? iOS, int elsewhere)
    {
        if (LaunchInfo.bAndroid)
            return AskUtility<int>(method);
        return LaunchInfo.bIPhone && iOS is not null ? iOS() : elsewhere;
    }

    static bool AskBool(string method, Func<bool>? iOS = null, bool elsewhere = false, params object?[] objects)
    {
        if (LaunchInfo.bAndroid)
            return AskUtility<bool>(method, objects);
        return LaunchInfo.bIPhone && iOS is not null ? iOS() : elsewhere;
    }
}
