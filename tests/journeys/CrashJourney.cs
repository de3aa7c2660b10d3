/*
 * Kills a game in a process of its own while it shows the login window, then starts a second game
 * with the same user folder and server. The second game must find the log that the first one left,
 * note the sudden end in it, send it once the player has entered, and then delete it. The server's
 * log lines are collected in a queue, where the test looks for the report.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

/// <summary>Tests that the game reports at its next start that it was killed.</summary>
public sealed class CrashJourney : ErrorWatch
{
    const string Form = "LoginPanel/UI/ChildAccountPanel";

    /// <summary>The log file for the server that both games were started with.</summary>
    string Log => $"servers/127.0.0.1-{server.Http.Port}/VexaLog/LogBefore.txt";

    readonly string folder = Directory.CreateTempSubdirectory("ordovan-crash-").FullName;
    /// <summary>
    /// The server adds lines while the test searches them, so the collection must allow both at
    /// once.
    /// </summary>
    readonly ConcurrentQueue<string> serversLog = [];
    readonly LocalServer server;

    /// <summary>
    /// One assignment gives the driver and the server the same fixed time.
    /// </summary>
    public CrashJourney() => server = new(new() { Log = serversLog.Enqueue, FixedTime = Driver.Clock = Journey.Noon });

    public override void Dispose()
    {
        base.Dispose();
        server.DisposeAsync().AsTask().Wait();
        Directory.Delete(folder, recursive: true);
    }

    void KillAGame()
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardInput = true, RedirectStandardOutput = true };
        foreach (
            var argument in new string[]
            {
                Path.Combine(AppContext.BaseDirectory, "Drive.dll"),
                "--server",
                server.HttpAddress,
                "--user-folder",
                folder,
            }
        )
            start.ArgumentList.Add(argument);
        using var game = Process.Start(start)!;
        game.StandardInput.WriteLine("until " + Form);
        // The answer comes only when the login window shows, so the game is surely running when it
        // is killed.
        Assert.Equal("ok", game.StandardOutput.ReadLine());
        game.Kill();
        // The process must be gone before the second game uses its folder.
        game.WaitForExit();
    }

    [Fact]
    public void The_next_start_reports_that_the_game_was_killed()
    {
        KillAGame();
        using var game = new DrivenGame(new MemoryStore(), server, "--user-folder", folder);
        var player = game.Player;
        player.Until(Form);
        var log = File.ReadAllText(Path.Combine(folder, Log));
        Assert.Contains("The game did not end by itself", log);
        Assert.Contains("last seen in LoginScene", log);
        // The report is sent when the player enters the game.
        Newcomer.Login(player);
        Newcomer.EnterName(player, "Anna");
        player.Until(
            () => serversLog.Any(line => line.StartsWith("crash report", StringComparison.Ordinal)),
            "No crash report arrived"
        );
        player.Until(() => !File.Exists(Path.Combine(folder, Log)), "The log was not deleted after its report");
    }
}
