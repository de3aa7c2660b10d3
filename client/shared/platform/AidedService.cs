using System.Globalization;
using System.Net.NetworkInformation;

namespace Ordovan.Core.Helpers;

/// <summary>Information about the device, and functions of the operating system.</summary>
public partial class AidedService : IPlatformService
{
    const int UnknownSize = int.MaxValue;
    const int Megabyte = 1024 * 1024;

    /// <summary>A terabyte, in megabytes.</summary>
    const int UnknownDiskSpace = 1024 * 1024;

    // ---------- this installation

    public string GetAppPackageVersion()
    {
        if (LaunchInfo.bAndroid)
            return AskAndroid(SdkMethod.GET_APP_VERSION);
        if (LaunchInfo.bIPhone)
            return iOSQuorlUnikit.iOSGetGameVersionAtPlist();
        return LaunchInfo.bWin || LaunchInfo.bUWP ? Config.LocalVersion ?? "" : "";
    }

    /// <summary>
    /// Returns an id that is different at each start of the game, or an empty text if the platform has none.
    /// </summary>
    public string GetLifeCycleID() => AskText(SdkMethod.GET_LIFECYCLE_ID, iOSMobileSDK.iOSGetLifeCycleID);

    /// <summary>
    /// Returns an id of the device or the installation. In some editions for desktops it is the MAC address.
    /// </summary>
    public string GetDeviceID() =>
        LaunchInfo.bWin ? GetPcMacAddress() : AskText(SdkMethod.GET_DEVICE_ID, iOSMobileSDK.iOSGetDeviceID);

    /// <summary>Returns the id that iOS gives to advertisers, or an empty text on other systems.</summary>
    public string GetIDFA() => LaunchInfo.bIPhone ? iOSMobileSDK.iOSGetDeviceIDFA() : "";

    /// <summary>Returns the computer's MAC address. Some editions use it as the id of the device.</summary>
    public static string GetPcMacAddress()
    {
        var all = NetworkInterface.GetAllNetworkInterfaces();
        var chosen = all.FirstOrDefault(network => network.Description == "en0")
            ?? all.FirstOrDefault(network => network.GetPhysicalAddress().ToString().Length > 0);
        return chosen?.GetPhysicalAddress().ToString() ?? "";
    }

    // ---------- system and hardware

    public string GetOSVersion() => AskText(SdkMethod.GET_OS_VERSION, iOSMobileSDK.iOSGetOSVersion);

    public string GetDeviceNameOrType() => AskText(SdkMethod.GET_DEVICE_NAME, iOSMobileSDK.iOSGetDeviceType, "windows");

    /// <summary>Returns whether the device is rooted or jailbroken.</summary>
    public bool IsRoot() => AskBool(SdkMethod.IS_ROOT, iOSMobileSDK.iOSIsDeviceHasRoot);

    /// <summary>Returns the charge from 0 to 1. Negative if there is no battery or its charge is unknown.</summary>
    public float GetBatteryLevel() => Host.Battery.Level;

    public BatteryState GetBatteryStatus() => Host.Battery.State;

    // ---------- memory and storage, in megabytes

    /// <summary>Returns the free memory in megabytes, or a very large number if it is unknown.</summary>
    public int GetAvailableMemorySize() =>
        AskNumber(
            SdkMethod.GET_AVAILABLE_MEMORYSIZE,
            static () => (int)iOSMobileSDK.iOSGetFreeMemorySize(),
            UnknownSize
        );

    /// <summary>Returns the memory of the device in megabytes.</summary>
    public int GetTotalMemorySize() =>
        AskNumber(
            SdkMethod.GET_TOTAL_MEMORYSIZE,
            static () => (int)iOSMobileSDK.iOSGetTotalMemorySize(),
            (int)MemorySize
        );

    /// <summary>
    /// Returns the free disk space for the player's folder in megabytes, or a very large number if it is unknown.
    /// </summary>
    public virtual int GetRestSDCardSpace() =>
        AskNumber(
            SdkMethod.GET_RESTSD_CARDSPACE,
            static () => (int)iOSMobileSDK.iOSGetFreeDiskSize(),
            UnknownDiskSpace
        );

    static long MemorySize => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte;

    // ---------- network

    /// <summary>Returns the type of network, as a number of <see cref="NetStateType"/>.</summary>
    public virtual int GetNetworkType()
    {
        if (LaunchInfo.bAndroid)
            return int.Parse(AskAndroid(SdkMethod.GET_NETWORK_TYPE), CultureInfo.InvariantCulture);
        if (LaunchInfo.bIPhone)
            return iOSMobileSDK.iOSGetNetworkType();
        return (int)(NetworkInterface.GetIsNetworkAvailable() ? NetStateType.WIFI : NetStateType.NONE);
    }

    // ---------- answers of the platform SDK (the last value is for platforms without an SDK)

    static string AskAndroid(string method) => AskUtility<string>(method) ?? "";

    static string AskText(string method, Func<string>? iOS = null, string elsewhere = "")
    {
        if (LaunchInfo.bAndroid)
            return AskAndroid(method);
        return LaunchInfo.bIPhone ? iOS?.Invoke() ?? "" : elsewhere;
    }

    static int AskNumber(string method, Func<int>? iOS, int elsewhere)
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
