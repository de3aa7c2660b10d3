/*
 * Collects actions under a lock and runs them in the order they were added, on whichever thread
 * calls Run.
 */
namespace Engine;

/// <summary>Actions that other threads want to run on the main thread.</summary>
static class MainThreadQueue
{
    static readonly Lock gate = new();
    static List<Action> waiting = [];
    static List<Action> running = [];

    public static void Add(Action action)
    {
        lock (gate)
            waiting.Add(action);
    }

    public static void Run()
    {
        // Swapping keeps the lock short. Actions run outside it, so one that calls Add is queued
        // for the next Run instead of changing the list being enumerated.
        lock (gate)
            (waiting, running) = (running, waiting);
        foreach (var action in running)
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Error(e, "GameLoop.Post");
            }
        }
        running.Clear();
    }

    public static void Clear()
    {
        lock (gate)
            waiting.Clear();
    }
}
