using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using Common;
using Engine;

namespace Game;

/// <summary>
/// The missing pictures, films and sounds, which are built while the game is running. After the first build only those
/// of the login exist. First come those that a new player sees before having a role, then the world and the first
/// lessons, and the rest when the machine has time. If the player closes the game meanwhile, the next start continues.
/// </summary>
sealed class LateContent : IDisposable
{
    /// <summary>How often to look for finished and requested pictures, in milliseconds.</summary>
    const int PollMilliseconds = 300;

    /// <summary>The parts in which the missing files are built, in this order.</summary>
    static readonly (string Share, ProcessPriorityClass Priority)[] shares =
    [
        ("role", ProcessPriorityClass.Normal),
        ("world", ProcessPriorityClass.Normal),
        ("lessons", ProcessPriorityClass.Normal),
        ("rest", ProcessPriorityClass.Idle),
    ];

    readonly string data;
    readonly Action<int> onProgress;
    readonly ConcurrentQueue<string> requested = [];
    readonly Thread thread;
    volatile bool isClosed;

    /// <summary>Starts to build the missing files. Returns null if there are none.</summary>
    /// <param name="onProgress">Receives the number of missing files on the main thread, and 0 at the end.</param>
    public static LateContent? Begin(string data, Action<int> onProgress) =>
        MissingAssets.Read(data) is { } list ? new(data, list, onProgress) : null;

    LateContent(string data, MissingAssets.List list, Action<int> onProgress)
    {
        this.data = data;
        this.onProgress = onProgress;
        LateAssets.Missing = list.Paths;
        LateAssets.Requested = requested.Enqueue;
        thread = new(() => BuildShares(list.Maker)) { IsBackground = true, Name = "late content" };
        thread.Start();
    }

    public void Dispose()
    {
        isClosed = true;
        thread.Join();
    }

    /// <param name="maker">The command line of the program that builds the missing files.</param>
    void BuildShares(string[] maker)
    {
        try
        {
            foreach (var (share, priority) in shares)
            {
                using var builder = Process.Start(
                    maker[0],
                    [.. maker.Skip(1), share, Environment.ProcessId.ToString()]
                );
                // Set the priority right after the start, because the threads of the process inherit it.
                builder.PriorityClass = priority;
                while (!builder.WaitForExit(PollMilliseconds) && !isClosed)
                    PassOnRequests();
                if (isClosed)
                    builder.Kill();
                if (isClosed || builder.ExitCode != 0)
                    break;
            }
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or IOException)
        {
            Log.Error($"Pictures are missing and cannot be drawn: {e.Message}");
        }
        // Report that nothing is missing any more. Otherwise loads would wait for files that nobody builds now.
        Report(null);
    }

    /// <summary>Tells the builder which pictures the game needs now, and reports what is still missing.</summary>
    void PassOnRequests()
    {
        var needed = new List<string>();
        while (requested.TryDequeue(out var path))
            needed.Add(path);
        if (needed.Count > 0)
            MissingAssets.Request(data, needed);
        Report(MissingAssets.Read(data)?.Paths);
    }

    void Report(Dictionary<string, int>? missing)
    {
        LateAssets.Missing = missing;
        if (isClosed)
            return;
        GameLoop.Post(() =>
        {
            onProgress(missing?.Count ?? 0);
            if (missing is null)
                Assets.ClearTemplates();
        });
    }
}
