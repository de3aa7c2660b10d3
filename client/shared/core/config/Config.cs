namespace Ordovan.Launch.Utils;

/// <summary>Not in use: the parts of the world for which an edition is made.</summary>
public enum EnumArea
{
    None,
    Area_China,
    Area_Taiwan,
    Area_Europe,
    Area_Korea,
    Area_Japan,
    Area_SoutheastAsia,

    /// <summary>The whole world. All editions are made for it at the moment.</summary>
    Area_Internet,
}

/// <summary>Not in use: sales channels with rules of their own.</summary>
public enum EunmChannelType
{
    NONE,
    AppStore,

    /// <summary>The store of the phone maker Coolpad.</summary>
    COOLPAD,
}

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
    public static EnumArea Area => EnumArea.Area_Internet;
    public static bool bInternational => true;
    public static bool bTaiWan => false;
    public static bool bChina => false;
    public static string GetPlatform => "_Android";
    public static string GetArea => "_Internet";
    public static string GetHttps => "";
    public static EunmChannelType ChannelType { get; set; }

    // ---------- versions, from the packed version file
    public static string? LocalVersion { get; set; }
    public static int LocalNumberVersion { get; set; }
    public static string? InstallationVersion { get; set; }
    public static string mstrVersionUseage { get; set; } = "";

    // ---------- shared by login, payment and tracking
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
        mstrDeviceCid =
            mstrDeviceIDFA =
            mstrVersionUseage =
            serverId =
            serverName =
            strChannelUniqueName =
            BundleIdentifier =
                "";
        LocalVersion = InstallationVersion = mediaId = null;
        LocalNumberVersion = 0;
        bAppleID = false;
        ChannelType = EunmChannelType.NONE;
        ResetAddress();
        ResetPlatform();
        ResetCustomInfo();
        ResetNotice();
        ResetUnusedLists();
    }
}
