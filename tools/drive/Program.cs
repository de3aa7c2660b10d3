using System.Collections.Concurrent;
using Common;
using Drive;
using Engine;
using Game;

// Plays the game with commands from standard input. Each line is answered with what it asked for, then "ok" or "error:
// REASON".
const int ListenMilliseconds = 16;

if (args.Contains("--help"))
{
    Console.WriteLine($"{Driver.Help}\n\nOptions:\n{StartOptions.Help}");
    return 0;
}
try
{
    using var game = new DrivenGame(args);
    using var lines = new BlockingCollection<string>();
    new Thread(() =>
    {
        while (Console.ReadLine() is { } line)
            lines.Add(line);
        lines.CompleteAdding();
    })
    {
        IsBackground = true,
    }.Start();

    var failed = false;
    // The game goes on while there are no commands. Otherwise the server would think that the player has left.
    for (; !lines.IsCompleted; game.Player.RunFrame())
    {
        if (!lines.TryTake(out var line, ListenMilliseconds) || line.Trim() is "" or ['#', ..])
            continue;
        var error = Obey(game.Player, line);
        failed |= error != null;
        Console.WriteLine(error == null ? "ok" : $"error: {error}");
    }
    return failed ? 1 : 0;
}
catch (Exception e) when (e is StartException or NoWindowException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

// Runs a command, and returns the error if there was one. The game goes on in any case, so that the error can be
// examined.
static string? Obey(Driver player, string line)
{
    try
    {
        if (GameLoop.Ended)
            return "the game has ended";
        Console.Write(player.Do(line));
        return player.TakeError() is { } logged ? $"the game logged: {logged}" : null;
    }
    catch (DriveException e)
    {
        player.TakeError();
        return e.Message;
    }
    catch (Exception e)
    {
        player.TakeError();
        return $"{e.GetType().Name}: {e.Message}";
    }
}
