namespace Ordovan.Launch.Utils;

/// <summary>
/// The configuration that the launcher collects: information about this build, the update server, and the files from
/// that server. All other code reads it through this class.
/// </summary>
public static partial class Config
{
    static string mstrDeviceCid = "";
    static string mstrDeviceIDFA = "";

    static Config() => StaticState.OnReset(Reset);

    // ---------- this build
    public static string GetArea => "_Internet";
    public static string GetHttps => "";

    // ---------- versions, from the packed version file
    public static string? LocalVersion { get; set; }
    public static int LocalNumberVersion { get; set; }
    public static string? InstallationVersion { get; set; }

    // ---------- shared by login, payment and tracking

    /// <summary>The id of the server to which the player connects, as in the list of servers.</summary>
    public static string serverId { get; set; } = "";
    public static string serverName { get; set; } = "";
    public static bool bAppleID { get; set; }
    public static string strChannelUniqueName { get; set; } = "";
    public static string BundleIdentifier { get; set; } = "";
    public static string? mediaId { get; set; }

    /// <summary>The id of the device.</summary>
    public static string strDeviceCid
    {
        get
        {
            if (mstrDeviceCid.Length == 0)
                LogHelper.LogWarning("Config::mstrDeviceCid is empty!!");
            return mstrDeviceCid;
        }
    }

    /// <summary>Apple's id of the device for advertisers.</summary>
    public static string strDeviceIDFA
    {
        get
        {
            if (mstrDeviceIDFA.Length == 0)
                LogHelper.LogWarning("Config::mstrDeviceIDFA is empty!!");
            return mstrDeviceIDFA;
        }
    }

    /// <summary>Sets the id of the device.</summary>
    public static void SetDeviceCid(string value)
    {
        LogHelper.LogWarning("Config::strCid:", value);
        mstrDeviceCid = value;
    }

    /// <summary>Sets Apple's id of the device for advertisers.</summary>
    public static void SetDeviceIDFA(string value)
    {
        LogHelper.LogWarning("Config::strIDFA:", value);
        mstrDeviceIDFA = value;
    }

    static void Reset()
    {
        mstrDeviceCid = mstrDeviceIDFA = serverId = serverName = strChannelUniqueName = BundleIdentifier = "";
        LocalVersion = InstallationVersion = mediaId = null;
        LocalNumberVersion = 0;
        bAppleID = false;
        ResetAddress();
        ResetPlatform();
        ResetCustomInfo();
        ResetNotice();
        ResetUnusedLists();
    }
}
