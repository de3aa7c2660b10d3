/*
 * Starts a game server from the command line and keeps it running until the process is told to
 * stop. Arguments are checked and turned into settings by the small functions at the end, which
 * throw a StartException for input that they can't use. Then the addresses for players are
 * printed, and the program waits for a signal, says farewell and disposes the server. Addresses
 * and help go to the standard output, log lines and errors to the error output. The exit code is 0
 * after a normal stop or the help, and 1 after a StartException.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Common;
using Server;
using Server.World;

// Runs a server on its own, for clients that are started with its address. The README in this folder explains the
// options.
const string Help = """
    --listen ADDRESS     accept players on other computers, at this address; 0.0.0.0 means all addresses of this computer
    --port N             use the ports N to N+4, so that the address stays the same after a restart
    --folder F           keep the world in F
    --fresh              replace the world in the folder with a new one
    --newcomers N        how many accounts can be created per hour from one address (default: 30)
    --master ACCOUNT     let this account use the console
    --notices F          show the notices in the text file F before the login
    --patches F          offer the updates in the folder F
    --off N,N            disable functions in the clients, by number
    --parts N,N          enable parts of the game in the clients, by number
    """;

// Open the error output now: later it could fail, when so many players are connected that no more files can be open.
var errors = Console.Error;
try
{
    // This comes before the other checks, so the help also appears when another argument is wrong.
    if (args.Contains("--help"))
    {
        Console.WriteLine(Help);
        return 0;
    }
    // The help text doubles as the list of known options: a new option is refused until it stands
    // there as a separate word.
    var unknown = args.FirstOrDefault(static arg => IsOption(arg) && !Help.Split().Contains(arg));
    if (unknown is not null)
        throw new StartException($"There is no option {unknown}.\n{Help}");
    var address = Value("--listen") is { } named ? AddressOf(named) : IPAddress.Loopback;
    // The settings are evaluated before the server's constructor runs, so a wrong value ends the
    // start before --fresh can replace a world.
    await using var server = new LocalServer(
        new()
        {
            Folder = Value("--folder") ?? OwnFolder.DefaultPath("server"),
            Fresh = args.Contains("--fresh"),
            PatchFolder = Value("--patches"),
            NoticeFile = Value("--notices"),
            Masters = Value("--master") is { } master ? [master] : [],
            MaxNewAccounts = Value("--newcomers") is { } most ? CountOf(most) : Accounts.MaxNewPerHour,
            HiddenFunctions = [.. Numbers("--off").Select(static id => (SWITCH_FUNCTION)id)],
            ExtraParts = [.. Numbers("--parts").Select(static id => (SWITCH_UPDATA_MODULE)id)],
            HttpPort = Value("--port") is { } port ? PortOf(port) : 0,
            Address = address,
            Places = new RealmPlaces(static () => new Realm()),
            Log = Say,
            Fault = e => Say($"error: {e}"),
        }
    );
    foreach (var own in address.Equals(IPAddress.Any) ? OwnAddresses() : [address])
        Console.WriteLine($"http://{own}:{server.Http.Port}");
    Console.WriteLine(
        IPAddress.IsLoopback(address)
            ? "Only players on this computer can join. To let others on your network join, use --listen 0.0.0.0."
            : "Everybody who can reach this computer over the network can join. Passwords are sent unencrypted, so only use networks and invite players that you trust."
    );
    var stop = new TaskCompletionSource();
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    await stop.Task;
    // This must come before the return, which disposes the server on leaving the block.
    await server.Farewell();
    return 0;

    void Stop(PosixSignalContext signal)
    {
        // Without this, the signal's default action would end the process before the farewell and
        // the disposal.
        signal.Cancel = true;
        // A second signal may arrive during the farewell; SetResult would then throw.
        stop.TrySetResult();
    }
}
catch (StartException e)
{
    errors.WriteLine(e.Message);
    return 1;
}

void Say(string line) => errors.WriteLine($"{DateTime.Now:HH:mm:ss} {line}");

// Clients only support addresses of version 4.
static IPAddress AddressOf(string text) =>
    IPAddress.TryParse(text, out var address) && address.AddressFamily == AddressFamily.InterNetwork
        ? address
        : throw new StartException(
            $"\"{text}\" is not an IPv4 address, such as 192.168.0.10, or 0.0.0.0 for all addresses of this computer."
        );

// The port must leave room for the other listeners, which use the ports after it.
static int PortOf(string text)
{
    const int otherListeners = 4;
    // The highest port accepted is 65531, because 65531 + 4 = 65535. 0 is refused here, although
    // it is the setting when the option is absent.
    return int.TryParse(text, out var port) && port is > 0 and <= IPEndPoint.MaxPort - otherListeners
        ? port
        : throw new StartException($"\"{text}\" is not a valid port, such as 8700.");
}

// 0, negative numbers and those too large for an int are refused.
static int CountOf(string text) =>
    int.TryParse(text, out var count) && count > 0
        ? count
        : throw new StartException($"\"{text}\" is not a number of players.");

// Return addresses in the network first, because the first line is the one that players on other computers need.
static IEnumerable<IPAddress> OwnAddresses() =>
    NetworkInterface
        .GetAllNetworkInterfaces()
        .Where(static network => network.OperationalStatus == OperationalStatus.Up)
        .SelectMany(static network => network.GetIPProperties().UnicastAddresses)
        .Select(static own => own.Address)
        .Where(static own => own.AddressFamily == AddressFamily.InterNetwork)
        .OrderBy(IPAddress.IsLoopback);

static bool IsOption(string arg) => arg.StartsWith("--", StringComparison.Ordinal);

string? Value(string option)
{
    // If an option is repeated, the first one counts.
    var index = Array.IndexOf(args, option);
    if (index < 0)
        return null;
    // Both "--port" at the end and "--port --fresh" count as a missing value. "-5" passes here,
    // and is left to the number checks.
    var value = args.ElementAtOrDefault(index + 1);
    return value is not null && !IsOption(value) ? value : throw new StartException($"{option} needs a value.\n{Help}");
}

// Returns an empty array without the option. Empty parts are skipped, so "3,,5" gives 3 and 5, but
// "3,x" stops the start.
int[] Numbers(string option) =>
    [
        .. (Value(option) ?? "")
            .Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(part =>
                int.TryParse(part, out var number)
                    ? number
                    : throw new StartException($"{option}: \"{part}\" is not a number.")
            ),
    ];
