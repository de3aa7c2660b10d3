namespace Ordovan.Core.Timer;

public delegate void OnTimerEvent(VarStore? varStore);
public delegate void OnTimerCountEvent(int iCount, VarStore? varStore);

/// <summary>The kinds of timers.</summary>
public static class TIMERMODE
{
    /// <summary>A timer that runs once, or a given number of times.</summary>
    public const byte TM_Normal = 1;

    /// <summary>A timer that runs until it is destroyed.</summary>
    public const byte TM_Repeat = 2;

    /// <summary>A timer that counts down in seconds.</summary>
    public const byte TM_Count = 3;
}

/// <summary>Whether a timer still runs, or is about to be removed.</summary>
public enum TimerState
{
    TS_RUNNING,

    /// <summary>The timer has ended, and is about to be removed.</summary>
    TS_DELETE,

    /// <summary>Not in use: the number of states.</summary>
    TS_MAX,
}

/// <summary>A named timer. Times are in seconds since the start of the application.</summary>
public sealed partial class Timer
{
    const float OneSecond = 1;

    string mstrTimerName = "";
    byte meMode = TIMERMODE.TM_Normal;
    float mfStartTime;
    float mfDuration;
    float mfLastTime;
    int miRunTimes = 1;
    OnTimerEvent? monTimerEvent;
    OnTimerCountEvent? monTimerCountEvent;
    VarStore? moVarStore;
    TimerState meRunState;

    public string GetTimerName() => mstrTimerName;

    public TimerState GetRunState() => meRunState;

    public void SetTimer(string name, byte mode, float duration, int count, OnTimerEvent? onEvent, VarStore? varStore)
    {
        SetUp(name, mode, duration, count, varStore);
        monTimerEvent = onEvent;
        monTimerCountEvent = null;
    }

    /// <summary>Starts the timer as a countdown. Its function gets the remaining seconds.</summary>
    public void SetTimer(string name, byte mode, float duration, OnTimerCountEvent? onEvent, VarStore? varStore)
    {
        SetUp(name, mode, duration, (int)duration, varStore);
        monTimerEvent = null;
        monTimerCountEvent = onEvent;
    }

    /// <summary>Restarts the delay with a new duration.</summary>
    public void ResetDuration(float duration)
    {
        mfDuration = duration;
        mfStartTime = mfLastTime = GameTime.Time;
    }

    /// <summary>Returns whether the timer has to run now.</summary>
    internal bool IsDue(float now) => now - mfLastTime >= (meMode == TIMERMODE.TM_Count ? OneSecond : mfDuration);

    /// <summary>
    /// Runs the timer if it is due. It runs at most once per frame, so after a long frame it doesn't catch up.
    /// </summary>
    public void TriggleEvent(float now)
    {
        if (!IsDue(now))
            return;
        mfLastTime = now;
        switch (meMode)
        {
            case TIMERMODE.TM_Count:
                if (miRunTimes <= 0)
                {
                    DestroyTimer();
                    break;
                }
                miRunTimes--;
                if (monTimerCountEvent is not null && HasValidTarget(monTimerCountEvent))
                    monTimerCountEvent(miRunTimes, moVarStore);
                break;

            case TIMERMODE.TM_Normal:
                if (--miRunTimes <= 0)
                    meRunState = TimerState.TS_DELETE;
                if (monTimerEvent is not null && HasValidTarget(monTimerEvent))
                    monTimerEvent(moVarStore);
                // Don't destroy the timer if the callback has started a new one with the same name.
                if (meRunState == TimerState.TS_DELETE)
                    DestroyTimer();
                break;

            default:
                monTimerEvent?.Invoke(moVarStore);
                break;
        }
    }

    /// <summary>Marks the timer as deleted. The next update removes it.</summary>
    public void DestroyTimer()
    {
        meMode = TIMERMODE.TM_Normal;
        meRunState = TimerState.TS_DELETE;
        mfStartTime = mfDuration = mfLastTime = 0;
        miRunTimes = 1;
        monTimerEvent = null;
        monTimerCountEvent = null;
        moVarStore?.Destroy();
        moVarStore = null;
    }

    void SetUp(string name, byte mode, float duration, int count, VarStore? varStore)
    {
        mstrTimerName = name;
        meMode = mode;
        mfDuration = duration;
        miRunTimes = count;
        moVarStore = varStore;
        meRunState = TimerState.TS_RUNNING;
        mfStartTime = mfLastTime = GameTime.Time;
    }

    /// <summary>
    /// Returns whether the object behind a callback still exists. Static methods have no such object.
    /// </summary>
    static bool HasValidTarget(Delegate callback) =>
        callback.Target is null || SafeHelper.IsTargetValid(callback.Target);
}
