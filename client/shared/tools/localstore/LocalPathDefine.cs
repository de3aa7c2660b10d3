namespace Ordovan.GameLogic.UI;

/// <summary>
/// Where the player's local files lie. Each path is composed once, for the player of that moment; the return to the login
/// screen forgets them all.
/// </summary>
public static class LocalPathDefine
{
    static string? _localPubPath, _localPubPathRoot, _localRootPath, _localSecretPathRoot, _NewlocalRegionVersionPath, _NewlocalRegionDataPath,
        _localRegionVersionPath, _localRegionDataPath, _localGuideDataPath;

    static LocalPathDefine() => StaticState.OnReset(Reset);

    /// <summary>Talks in the pub, of this player and of all players.</summary>
    public static string mLocalPubPath => _localPubPath ??= $"{NamedHost.Folder}/PubInterMsg/{Player}/";
    public static string mLocalPubPathRoot => _localPubPathRoot ??= NamedHost.Folder + "/PubInterMsg";

    /// <summary>Private chats, a file for each friend.</summary>
    public static string mLocalRootPath => _localRootPath ??= $"{NamedHost.Folder}/SecretMsg/{Player}/";
    public static string mLocalSecretPathRoot => _localSecretPathRoot ??= NamedHost.Folder + "/SecretMsg";

    /// <summary>What is known of the world map: styles of cities, and below it the owners of areas for each server and player.</summary>
    public static string mNewLocalRegionVersionPath => _NewlocalRegionVersionPath ??= NamedHost.Folder + "/NewRegionVersion/";
    public static string mNewLocalRegionDataPath => _NewlocalRegionDataPath ??= $"{NamedHost.Folder}/NewRegionVersion/{API.Role.ServerID}_{Player}/";

    /// <summary>The older form of the same: a folder, and a file in it.</summary>
    public static string mLocalRegionVersionPath => _localRegionVersionPath ??= NamedHost.Folder + "/RegionVersion/";
    public static string mLocalRegionDataPath => _localRegionDataPath ??= $"{NamedHost.Folder}/RegionVersion/{Player}_2";

    /// <summary>Where prepared battles are recorded.</summary>
    public static string mlocalGuideDataPath => _localGuideDataPath ??= $"{Host.DataFolder}/TempGuide/{(BuildStyle)API.Role.InnerCityStyle}/";

    /// <summary>The id comes from the server.</summary>
    internal static string Player => PlainName.Is(API.Role.UniqueId) ? API.Role.UniqueId : "";

    public static void Reset()
    {
        _localPubPath = _localPubPathRoot = _localRootPath = _localSecretPathRoot = null;
        _NewlocalRegionVersionPath = _NewlocalRegionDataPath = null;
        _localRegionVersionPath = _localRegionDataPath = _localGuideDataPath = null;
    }
}
