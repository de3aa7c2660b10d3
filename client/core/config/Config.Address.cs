namespace Ordovan.Launch.Utils;

/// <summary>Which update server this program talks to, and the paths on it.</summary>
public static partial class Config
{
    public sealed class GameAddress
    {
        public string strID = "", strName = "", strDomainAddress = "", strIPAddress = "";
    }

    static Dictionary<string, GameAddress>? mUpdaterAddress = [];
    static GameAddress? mGameAddress;

    public static string? AddressId { get; set; }

    /// <summary>The first choice stays for the whole process. An address id that comes late is still found.</summary>
    public static GameAddress? GetUpdaterAddress()
    {
        if (mGameAddress is not null) return mGameAddress;
        if (mUpdaterAddress is not { Count: > 0 }) return null;
        AddressId = LaunchInfo.strAdressId;
        if (string.IsNullOrEmpty(AddressId)) AddressId = LaunchInfo.GetVersion + GetArea + GetHttps;
        if (!mUpdaterAddress.TryGetValue(AddressId, out mGameAddress)) return null;
        mUpdaterAddress = null;
        return mGameAddress;
    }

    public static string GetResServerPath(bool domain) =>
        GetUpdaterAddress() is { } address ? domain ? address.strDomainAddress : address.strIPAddress : "";

    public static string GetPlatformConfig(bool domain) => GetResServerPath(domain) + "/Config/Config_Android.xml";
    public static string GetPlatformFilePath(bool domain) => GetResServerPath(domain) + "/Android/StreamingAssets";

    static void ResetAddress()
    {
        mUpdaterAddress = [];
        mGameAddress = null;
        AddressId = null;
    }
}
