using System.Collections.Concurrent;

namespace Ordovan.Core.Helpers;

/// <summary>An action for the main thread, and its parameter.</summary>
public readonly struct ParametricAction(Action<object?> action, object? parameter)
{
    public readonly Action<object?> TheAction = action;
    public readonly object? Parameter = parameter;
}

/// <summary>
/// The actions that other threads pass to the main thread, which runs one per frame. Use <see cref="GameLoop.Post"/>
/// for actions that should all run in the next frame.
/// </summary>
public sealed class ActionHelper : Component
{
    readonly ConcurrentQueue<ParametricAction> TheActions = [];

    static ActionHelper() => StaticState.OnReset(() => Instance = null!);

    public static ActionHelper Instance { get; private set; } = null!;

    /// <summary>Passes an action to the main thread, which runs one such action per frame.</summary>
    public void QueueOnVxdThread(Action<object?> action, object? obj) => TheActions.Enqueue(new(action, obj));

    protected override void WhenStarted() => Instance = this;

    protected override void WhenFrame()
    {
        if (TheActions.TryDequeue(out var next))
            next.TheAction(next.Parameter);
    }

    // ---------- not in use

    public int GetCount() => TheActions.Count;

    public void QueueOnOtherThread(Action<object?> action, object? obj) =>
        ThreadPool.QueueUserWorkItem(_ => action(obj));

    public static void ThreadWait(int timeMS) => Thread.Sleep(timeMS);
}
