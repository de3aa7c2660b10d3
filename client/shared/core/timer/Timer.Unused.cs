/*
 * Exposes a timer's settings and lets its duration change mid-run.
 */
namespace Ordovan.Core.Timer;

// Members that nothing calls yet.
public sealed partial class Timer
{
    public byte GetMode() => meMode;

    public float GetStartTime() => mfStartTime;

    public float GetDurationTime() => mfDuration;

    public float GetElapseTime() => GameTime.Time - mfStartTime;

    public void SetTimer(string name, byte mode, float duration, OnTimerEvent? onEvent, VarStore? varStore) =>
        SetTimer(name, mode, duration, 1, onEvent, varStore);

    /// <summary>
    /// The current interval goes on, because mfLastTime stays. For a countdown, 5.7 is cut to 5
    /// runs, which report 4 down to 0.
    /// </summary>
    public void UpdateDurationForCount(float duration)
    {
        mfDuration = duration;
        miRunTimes = (int)duration;
    }
}
