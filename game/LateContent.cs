using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using Common;
using Engine;

namespace Game;

/// <summary>
/// The missing pictures and sounds, which are built while the game is running. After the first build only those of the
/// login exist. First come those that a new player sees before having a role, then the world and the first lessons, and
/// the rest when the machine has time. If the player closes the game meanwhile, the next start continues.
/// </summary>
sealed class LateContent : IDisposable
{
    const int Pause = 300;
    static readonly (string Share, ProcessPriorityClass Priority)[] shares =
    [
        ("role", ProcessPriorityClass.Normal),
        ("world", ProcessPriorityClass.Normal),
        ("lessons", ProcessPriorityClass.Normal),
        ("rest", ProcessPriorityClass.Idle),
    ];

    readonly string data;
    readonly Action<int> tell;
    readonly ConcurrentQueue<string> asked = [];
    readonly Thread thread;
    volatile bool ended;

    /// <summary>Starts building, if anything is missing.</summary>
    /// <param name="tell">Receives the number of missing files on the main thread, and 0 at the end.</param>
    public static LateContent? Begin(string data, Action<int> tell) =>
        MissingAssets.Read(data) is { } list ? new(data, list, tell) : null;

    LateContent(string data, MissingAssets.List list, Action<int> tell)
    {
        this.data = data;
        this.tell = tell;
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
                // Set it right after the start, because the process's threads inherit it.
                making.PriorityClass = priority;
                while (!making.WaitForExit(Pause) && !ended)
                    Look();
                if (ended)
                    making.Kill();
                if (ended || making.ExitCode != 0)
                    break;
            }
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or IOException)
        {
            Log.Error($"Pictures are missing and cannot be drawn: {e.Message}");
        }
        // Whatever is still missing will stay so, and nothing should wait for it.
        Tell(null);
    }

    void Look()
    {
        var now = new List<string>();
        while (asked.TryDequeue(out var path))
            now.Add(path);
        if (now.Count > 0)
            MissingAssets.Request(data, now);
        Tell(MissingAssets.Read(data)?.Paths);
    }

    void Tell(Dictionary<string, int>? missing)
    {
        LateAssets.Missing = missing;
        if (ended)
            return;
        GameLoop.Post(() =>
        {
            tell(missing?.Count ?? 0);
            if (missing is null)
                Assets.ForgetTemplates();
        });
    }
}
