namespace Ordovan.GameLogic.UI;

/// <summary>
/// The paths of the player's local files. Each path is built once, for the current player. Returning to the login scene
/// resets them.
/// </summary>
public static class LocalPathDefine
{
    static string? _localPubPath;
    static string? _localPubPathRoot;
    static string? _localRootPath;
    static string? _localSecretPathRoot;
    static string? _NewlocalRegionVersionPath;
    static string? _NewlocalRegionDataPath;
    static string? _localRegionVersionPath;
    static string? _localRegionDataPath;
    static string? _localGuideDataPath;

    static LocalPathDefine() => StaticState.OnReset(Reset);

    /// <summary>The folder with this player's conversations in the pub.</summary>
    public static string mLocalPubPath => _localPubPath ??= $"{NamedHost.Folder}/PubInterMsg/{Player}/";

    /// <summary>The folder with all players' conversations in the pub.</summary>
    public static string mLocalPubPathRoot => _localPubPathRoot ??= NamedHost.Folder + "/PubInterMsg";

    /// <summary>The folder with this player's private chats, one file per friend.</summary>
    public static string mLocalRootPath => _localRootPath ??= $"{NamedHost.Folder}/SecretMsg/{Player}/";

    /// <summary>The folder with all players' private chats.</summary>
    public static string mLocalSecretPathRoot => _localSecretPathRoot ??= NamedHost.Folder + "/SecretMsg";

    /// <summary>The file that lists the private chats that this player has deleted.</summary>
    public static string DeletedChatsPath => $"{NamedHost.Folder}/DeletedChats/{Player}.bin";

    /// <summary>The folder for data about the world map. The styles of cities are directly in it.</summary>
    public static string mNewLocalRegionVersionPath =>
        _NewlocalRegionVersionPath ??= NamedHost.Folder + "/NewRegionVersion/";

    /// <summary>The folder with the owners of areas on the world map, as this player last saw them.</summary>
    public static string mNewLocalRegionDataPath =>
        _NewlocalRegionDataPath ??= $"{NamedHost.Folder}/NewRegionVersion/{API.Role.ServerID}_{Player}/";

    /// <summary>The folder for the owners of areas in an older format.</summary>
    public static string mLocalRegionVersionPath => _localRegionVersionPath ??= NamedHost.Folder + "/RegionVersion/";

    /// <summary>
    /// The player's id. Empty outside of the game. It is also empty if the id, which comes from the server, can't be
    /// used as a file name.
    /// </summary>
    internal static string Player => PlainName.Is(API.Role.UniqueId) ? API.Role.UniqueId : "";

    public static void Reset()
    {
        _localPubPath = _localPubPathRoot = _localRootPath = _localSecretPathRoot = null;
        _NewlocalRegionVersionPath = _NewlocalRegionDataPath = null;
        _localRegionVersionPath = _localRegionDataPath = _localGuideDataPath = null;
    }

    // ---------- not in use

    /// <summary>The file with the holders of areas, by province.</summary>
    public static string mLocalRegionDataPath =>
        _localRegionDataPath ??= $"{NamedHost.Folder}/RegionVersion/{Player}_2";

    /// <summary>The folder in which prepared battles are recorded.</summary>
    public static string mlocalGuideDataPath =>
        _localGuideDataPath ??= $"{Host.DataFolder}/TempGuide/{(BuildStyle)API.Role.InnerCityStyle}/";
}
