namespace Ordovan.Core.Timer;

// Members that nothing calls yet.
public sealed partial class TimerSystem
{
    public void ClearTimers()
    {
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
}
