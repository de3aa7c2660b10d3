using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using Common;
using Engine;
namespace Game;

/// <summary>
/// After the first build only the login's pictures are there. The others are made beside the running game: first what a new
/// player sees until he has a role, then the world and his first lessons, and by what the machine has left the rest. Whoever closes the game meanwhile
/// finds it going on at the next start.
/// </summary>
sealed class LateContent : IDisposable
{
    const int Pause = 300;
    static readonly (string Share, ProcessPriorityClass Priority)[] shares =
        [("role", ProcessPriorityClass.Normal), ("world", ProcessPriorityClass.Normal), ("lessons", ProcessPriorityClass.Normal),
            ("rest", ProcessPriorityClass.Idle)];

    readonly string data;
    readonly Action<int> tell;
    readonly ConcurrentQueue<string> asked = [];
    readonly Thread thread;
    volatile bool ended;

    /// <summary>Begins, if something is missing.</summary>
    /// <param name="tell">Hears on the main thread how much that is, and 0 at the end.</param>
    public static LateContent? Begin(string data, Action<int> tell) => StillToMake.Read(data) is { } list ? new(data, list, tell) : null;

    LateContent(string data, StillToMake.List list, Action<int> tell)
    {
        (this.data, this.tell) = (data, tell);
        LateAssets.Missing = list.Paths;
        LateAssets.Ask = asked.Enqueue;
        thread = new(() => Make(list.Maker)) { IsBackground = true, Name = "late content" };
        thread.Start();
    }

    public void Dispose()
    {
        ended = true;
        thread.Join();
    }

    void Make(string[] maker)
    {
        try
        {
            foreach (var (share, priority) in shares)
            {
                using var making = Process.Start(maker[0], [.. maker.Skip(1), share, Environment.ProcessId.ToString()]);
                // At once: its threads inherit it.
                making.PriorityClass = priority;
                while (!making.WaitForExit(Pause) && !ended) Look();
                if (ended) making.Kill();
                if (ended || making.ExitCode != 0) break;
            }
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or IOException)
        {
            Log.Error($"Pictures are missing and cannot be drawn: {e.Message}");
        }
        // Whatever is missing now stays so: nobody waits for it.
        Tell(null);
    }

    void Look()
    {
        var now = new List<string>();
        while (asked.TryDequeue(out var path)) now.Add(path);
        if (now.Count > 0) StillToMake.Ask(data, now);
        Tell(StillToMake.Read(data)?.Paths);
    }

    void Tell(Dictionary<string, int>? missing)
    {
        LateAssets.Missing = missing;
        if (ended) return;
        GameLoop.Post(() =>
        {
            tell(missing?.Count ?? 0);
            if (missing is null) Assets.ForgetTemplates();
        });
    }
}
