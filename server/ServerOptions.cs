using System.Net;
using Common;
using Server.Hosts;
using Server.Store;
using Server.World;

namespace Server;

/// <summary>The settings with which a <see cref="LocalServer"/> is started.</summary>
public sealed class ServerOptions
{
    /// <summary>The folder where the world is saved, or null to keep it only in memory.</summary>
    public string? Folder { get; init; }

    /// <summary>Whether to delete the world in the folder and begin a new one.</summary>
    public bool Fresh { get; init; }

    /// <summary>The folder with patches that clients can download.</summary>
    public string? PatchFolder { get; init; }

    /// <summary>
    /// The file with notices that players read before the login, in the format that <see cref="Notices"/> describes.
    /// </summary>
    public string? NoticeFile { get; init; }

    /// <summary>
    /// The port of the web server. The other listeners use the ports after it. 0 takes any free ports.
    /// </summary>
    public int HttpPort { get; init; }

    /// <summary>
    /// This machine's address at which players can connect, or <see cref="IPAddress.Any"/> for all that it has. By
    /// default only players on this machine can.
    /// </summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>
    /// The largest number of accounts that can be created from one address in an hour. Players on this machine have no
    /// limit.
    /// </summary>
    public int MaxNewAccounts { get; init; } = Accounts.MaxNewPerHour;

    /// <summary>
    /// The page where players get a newer program, without which they can't enter. Null if they need no newer one.
    /// </summary>
    public string? NewerProgram { get; init; }

    /// <summary>
    /// The products, in the form of shop_item_full.xml. The default list only has goods for the game's own money. This
    /// server has no store of its own, so whoever sets a list of products must also provide a store.
    /// </summary>
    public string ShopList
    {
        get;
        init => field = Common.ShopList.WithUsualGoods(value, UsualGoods());
    } = UsualGoods();

    static string UsualGoods() =>
        File.ReadAllText(Path.Combine(DataFolder.Path ?? "", Common.ShopList.PackedPath + ".xml"));

    /// <summary>
    /// The partner who keeps the players' accounts. With one, nobody can create an account here or log in with a
    /// password. Without a partner, nobody can log in with a ticket.
    /// </summary>
    public IPartner? Partner { get; init; }

    /// <summary>
    /// The check that clients have the right verification library. If it is null, all clients can log in, but their
    /// passwords are sent unencrypted.
    /// </summary>
    public IVerification? Verification { get; init; }

    /// <summary>
    /// Creates orders on platforms that accept them from the server only. If null, players can't order anything there.
    /// </summary>
    public ICashier? Cashier { get; init; }

    /// <summary>
    /// Addresses and keys of other services that clients use, by the names under which clients read them, such as
    /// "cashierUrl".
    /// </summary>
    public IReadOnlyDictionary<string, string> Services { get; init; } = new Dictionary<string, string>();

    /// <summary>
    /// Accounts whose players can use commands in the console. They must exist already, because an unknown account
    /// belongs to whoever logs in with it first. These are not the names of players: a player can have the same name as
    /// somebody else's account.
    /// </summary>
    public IReadOnlyCollection<string> Masters { get; init; } = [];

    /// <summary>
    /// Whether this server runs inside a game, for the player of that game. All its players can use commands in the
    /// console.
    /// </summary>
    public bool IsOwn { get; init; }

    /// <summary>Whether players come through the partner's game hall, which then gives gifts to all of them.</summary>
    public bool InHall { get; init; }

    /// <summary>The functions that clients hide on this server.</summary>
    public IReadOnlyCollection<SWITCH_FUNCTION> HiddenFunctions { get; init; } = [];

    /// <summary>The parts of the game that clients show only on servers that name them.</summary>
    public IReadOnlyCollection<SWITCH_UPDATA_MODULE> ExtraParts { get; init; } = [];

    public IPlaces Places { get; init; } = new FlatPlaces();

    /// <summary>
    /// The time at which the clock starts, in seconds since 1970. The clock then stands until somebody moves it. Null
    /// for real time.
    /// </summary>
    public long? FixedTime { get; init; }

    public Action<string> Log { get; init; } = _ => { };

    /// <summary>
    /// Receives unexpected exceptions, up to a limit per minute. If null, the server throws them when it closes, so
    /// that a test fails.
    /// </summary>
    public Action<Exception>? Fault { get; init; }
}
