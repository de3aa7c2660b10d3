using System.Collections.Concurrent;
using Common;
using Drive;
using Engine;
using Game;

// Plays the game by lines from standard input. Each line is answered: what it asked for, then "ok" or "error: why".
const int ListenMilliseconds = 30;

if (args.Contains("--help"))
{
    Console.WriteLine($"{Driver.Help}\n\nOptions:\n{StartOptions.Help}");
    return 0;
}
try
{
    using var game = new DrivenGame(args);
    using var lines = new BlockingCollection<string>();
    new Thread(() => { while (Console.ReadLine() is { } line) lines.Add(line); lines.CompleteAdding(); }) { IsBackground = true }.Start();

    var failed = false;
    // The game goes on while nobody commands, or the server would take the player for gone.
    for (; !lines.IsCompleted && !GameLoop.Ended && game.Player.Error == null; game.Player.Frame())
    {
        if (!lines.TryTake(out var line, ListenMilliseconds) || line.Trim() is "" or ['#', ..]) continue;
        try
        {
            Console.Write(game.Player.Do(line));
            Console.WriteLine("ok");
        }
        catch (DriveException e)
        {
            failed = true;
            Console.WriteLine($"error: {e.Message}");
        }
    }
    if (game.Player.Error is not { } error) return failed ? 1 : 0;
    Console.WriteLine($"error: the game logged: {error}");
    return 1;
}
catch (Exception e) when (e is StartException or NoWindowException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
