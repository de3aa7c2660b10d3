/*
 * Clears, adjusts and searches the timers held in the list and the name map.
 */
namespace Ordovan.Core.Timer;

// Members that nothing calls yet.
public sealed partial class TimerSystem
{
    public void ClearTimers()
    {
        // Destroying each timer first drops its callbacks and destroys its VarStore; RemoveAll
        // only empties the two collections.
        foreach (var timer in mLogicUpdateTimers)
            timer.DestroyTimer();
        RemoveAll();
    }

    public bool UpdateDurationForCount(string name, float duration)
    {
        if (FindTimer(name) is not { } timer)
            return false;
        timer.UpdateDurationForCount(duration);
        return true;
    }

    public bool IsHaveTimerPrefix(string prefix)
    {
        if (string.IsNullOrEmpty(prefix))
            return false;
        // A destroyed timer stays listed until the next update, so its state is checked too.
        foreach (var timer in mLogicUpdateTimers)
            if (
                timer.GetRunState() == TimerState.TS_RUNNING
                && timer.GetTimerName().StartsWith(prefix, StringComparison.Ordinal)
            )
                return true;
        return false;
    }
}
