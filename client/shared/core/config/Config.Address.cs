namespace Ordovan.Launch.Utils;

// The packed version and address files, the update server chosen from them, and the paths on that server.
public static partial class Config
{
    /// <summary>The address of an update server, as a domain name and as an IP address.</summary>
    public sealed class GameAddress
    {
        public string strID = "";
        public string strName = "";
        public string strDomainAddress = "";
        public string strIPAddress = "";
    }

    static Dictionary<string, GameAddress>? mUpdaterAddress = [];
    static GameAddress? mGameAddress;

    public static string? AddressId { get; set; }

    /// <summary>The default address id. Each edition of the game has its own update server.</summary>
    public static string DefaultAddressId => LaunchInfo.GetVersion + GetArea + GetHttps;

    /// <summary>
    /// Reads the version from a line with seven fields separated by "|". A line with fewer fields is ignored.
    /// </summary>
    public static void SetVersion(string? text)
    {
        if (text is null)
            LocalVersion = "";
        if (string.IsNullOrEmpty(text))
            return;
        if (
            text.Split('|')
            is [var local, var number, var installation, var library, var assets, var resources, var package, ..]
        )
        {
            LocalVersion = local;
            LocalNumberVersion = Tolerant.Int(number);
            InstallationVersion = installation;
            LaunchInfo.LaunchLibVersion = library;
            LaunchInfo.LocalAssetVersion = assets;
            LaunchInfo.ResVersion = resources;
            LaunchInfo.ResourceVersion = package;
        }
        LogHelper.LogWarning(
            "Version : ",
            text,
            " Channel : ",
            LaunchInfo.CurVersion,
            " Code : ",
            LaunchInfo.LaunchLibVersion,
            " Device Id : ",
            Host.Model
        );
    }

    /// <summary>Reads the update servers. If an id occurs several times, the first entry is used.</summary>
    public static void SetUpdaterAddress(TextAsset? asset)
    {
        if (asset == null)
            return;
        mUpdaterAddress ??= [];
        try
        {
            foreach (var node in Nodes(Parse(asset!.Text), "Addresses>0>Address"))
            {
                mUpdaterAddress.TryAdd(
                    Attribute(node, "ID"),
                    new()
                    {
                        strID = Attribute(node, "ID"),
                        strName = Attribute(node, "Name"),
                        strDomainAddress = Attribute(node, "DomainAddr") + "/" + InstallationVersion,
                        strIPAddress = Attribute(node, "IPAddr") + "/" + InstallationVersion,
                    }
                );
            }
        }
        catch (Exception fault)
        {
            LogHelper.LogError("Config::SetUpdaterAddress --> ", fault);
        }
    }

    /// <summary>
    /// Returns the update server. The first one found is kept for the whole process. Until then each call tries again,
    /// because the address id can arrive late.
    /// </summary>
    public static GameAddress? GetUpdaterAddress()
    {
        if (mGameAddress is not null)
            return mGameAddress;
        if (mUpdaterAddress is not { Count: > 0 })
            return null;
        AddressId = LaunchInfo.strAdressId;
        if (string.IsNullOrEmpty(AddressId))
            AddressId = DefaultAddressId;
        if (!mUpdaterAddress.TryGetValue(AddressId, out mGameAddress))
            return null;
        mUpdaterAddress = null;
        return mGameAddress;
    }

    // Parameter of the following methods: true for the address with a host name, false for the one with an IP address.

    public static string GetResServerPath(bool domain)
    {
        if (GetUpdaterAddress() is not { } address)
            return "";
        return domain ? address.strDomainAddress : address.strIPAddress;
    }

    public static string GetPlatformConfig(bool domain) =>
        $"{GetResServerPath(domain)}/Config/{SettingsFiles.Platform}";

    /// <summary>Returns the address of the folder with the game's resources.</summary>
    public static string GetPlatformFilePath(bool domain) => GetResServerPath(domain) + "/Android/StreamingAssets";

    /// <summary>Returns the address of the folder with the patches and libraries.</summary>
    public static string GetRemoteStreamPath(bool domain) => GetABCdnPath(domain) + "/StreamingAssets";

    /// <summary>
    /// Returns the configured address for downloads. If there is none, returns a folder on the update server.
    /// </summary>
    public static string GetABCdnPath(bool domain)
    {
        var path = GetUpdaterConfig(domain ? "AbsPath" : "AbsPath2");
        return path.Length > 0 ? path : GetPlatformFilePath(domain);
    }

    /// <summary>
    /// Returns the stream path for the update library, normally without "http://". Then the library only accepts files
    /// from other computers if nobody can have changed them on the way. Private servers don't have this protection, so
    /// if the player entered such a server with "http:", the path keeps it.
    /// </summary>
    public static string GetRemoatepatchbasePath(bool domain)
    {
        const string httpScheme = "http://";
        const string schemeEnd = "//";
        var path = GetRemoteStreamPath(domain);
        var endIndex = path.IndexOf(schemeEnd, StringComparison.Ordinal);
        if (endIndex < 0)
        {
            LogHelper.LogError("GetRemoatepatchbasePath remote AbsPath not has http or https + //  !!!!");
            return "";
        }
        var isPrivateServer =
            IsOnChosenServer(path)
            && path.StartsWith(httpScheme, StringComparison.Ordinal)
            && GetResServerPath(domain).StartsWith(httpScheme, StringComparison.OrdinalIgnoreCase);
        return isPrivateServer ? path : path[(endIndex + schemeEnd.Length)..];
    }

    /// <summary>Returns whether the page is on the server that the player entered.</summary>
    static bool IsOnChosenServer(string page) =>
        Uri.TryCreate(page, UriKind.Absolute, out var address) && address.IdnHost == ClientNet.NamedHost.Name;

    static void ResetAddress()
    {
        mUpdaterAddress = [];
        mGameAddress = null;
        AddressId = null;
    }
}
