namespace Ordovan.Core.Timer;

/// <summary>
/// All named timers. They are checked once per frame, in the order in which they were added. Each name can have one
/// running timer.
/// </summary>
public sealed partial class TimerSystem : ISystem
{
    readonly List<Timer> mLogicUpdateTimers = [];
    readonly Dictionary<string, Timer> mLogicTimerMaps = [];

    public int Count => mLogicTimerMaps.Count;

    public override void OnSystemCreate() => SetPrior(SystemPrior.PRIOR_MIDDLE);

    public override void OnSystemUpdate()
    {
        var now = GameTime.Time;
        // Iterate by index, because callbacks can start and destroy timers.
        for (var i = 0; i < mLogicUpdateTimers.Count; i++)
        {
            var timer = mLogicUpdateTimers[i];
            if (timer.GetRunState() == TimerState.TS_DELETE)
            {
                mLogicTimerMaps.Remove(timer.GetTimerName());
                mLogicUpdateTimers.RemoveAt(i--);
            }
            else
            {
                timer.TriggleEvent(now);
            }
        }
    }

    public override void OnSystemUnload() => RemoveAll();

    public override void OnSystemDestroy() => RemoveAll();

    public bool CreateLogicTimer(string name, byte mode, float duration, OnTimerEvent? onEvent, VarStore? varStore) =>
        CreateLogicTimer(name, mode, duration, count: 1, onEvent, varStore);

    /// <summary>Starts a timer. Returns false if the name is empty or already in use.</summary>
    /// <param name="count">How many times the timer runs. Only timers of the normal kind use it.</param>
    public bool CreateLogicTimer(
        string name,
        byte mode,
        float duration,
        int count,
        OnTimerEvent? onEvent,
        VarStore? varStore
    )
    {
        if (FindFreeTimer(name) is not { } timer)
            return false;
        timer.SetTimer(name, mode, duration, count, onEvent, varStore);
        return true;
    }

    /// <summary>Starts a countdown in seconds. Returns false if the name is empty or already in use.</summary>
    /// <param name="runImmediately">Whether to call the function now as well, with the full duration.</param>
    public bool CreateLogicTimer(
        string name,
        byte mode,
        float duration,
        OnTimerCountEvent? onEvent,
        VarStore? varStore,
        bool runImmediately
    )
    {
        if (string.IsNullOrEmpty(name))
            return false;
        if (runImmediately)
            onEvent?.Invoke((int)duration, varStore);
        if (FindFreeTimer(name) is not { } timer)
            return false;
        timer.SetTimer(name, mode, duration, onEvent, varStore);
        return true;
    }

    public void DestroyLogicTimer(string name) => FindTimer(name)?.DestroyTimer();

    public void DestroyLogicTimerByPrefix(string prefix)
    {
        if (string.IsNullOrEmpty(prefix))
            return;
        foreach (var timer in mLogicUpdateTimers)
            if (timer.GetTimerName().StartsWith(prefix, StringComparison.Ordinal))
                timer.DestroyTimer();
    }

    /// <summary>Returns whether a timer with this name is running.</summary>
    public bool IsHaveTimer(string name) => FindTimer(name)?.GetRunState() == TimerState.TS_RUNNING;

    /// <summary>Restarts the delay of a timer with a new duration. Returns false if there is no such timer.</summary>
    public bool ResetDuration(string name, float duration)
    {
        if (FindTimer(name) is not { } timer)
            return false;
        timer.ResetDuration(duration);
        return true;
    }

    Timer? FindTimer(string name) => string.IsNullOrEmpty(name) ? null : mLogicTimerMaps.GetValueOrDefault(name);

    /// <summary>
    /// Returns the timer object to start under this name, or null if a timer with this name is running. A deleted timer
    /// is reused.
    /// </summary>
    Timer? FindFreeTimer(string name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (mLogicTimerMaps.TryGetValue(name, out var existing))
            return existing.GetRunState() == TimerState.TS_DELETE ? existing : null;
        var timer = new Timer();
        mLogicTimerMaps.Add(name, timer);
        mLogicUpdateTimers.Add(timer);
        return timer;
    }

    void RemoveAll()
    {
        mLogicUpdateTimers.Clear();
        mLogicTimerMaps.Clear();
    }
}
