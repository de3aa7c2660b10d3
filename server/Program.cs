using Common;
using Server;
using Server.World;

// A server of its own, for clients that are started with its address.
var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Ordovan", "server");
var options = new ServerOptions
{
    Folder = Value("--folder") ?? folder,
    PatchFolder = Value("--patches"),
    HttpPort = int.TryParse(Value("--port"), out var port) ? port : 0,
    Places = new RealmPlaces(static () => new Realm()),
    Log = Say,
    Fault = e => Say($"error: {e}"),
};
if (args.Contains("--fresh") && Directory.Exists(options.Folder)) Directory.Delete(options.Folder, recursive: true);
await using var server = new LocalServer(options);
Console.WriteLine(server.HttpAddress);
var stop = new TaskCompletionSource();
Console.CancelKeyPress += (_, e) => { e.Cancel = true; stop.TrySetResult(); };
await stop.Task;
return 0;

static void Say(string line) => Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss} {line}");

string? Value(string option)
{
    var at = Array.IndexOf(args, option);
    return at >= 0 && at + 1 < args.Length ? args[at + 1] : null;
}
