namespace Ordovan.GameLogic.Manager;

/// <summary>A step of the start-up: does its work and then calls back, exactly once.</summary>
public delegate void OnLoadConfigAction(OnActionCallback completed);

/// <summary>Runs the queued steps one after the other, at most one start a frame, so that the launch screen keeps drawing.</summary>
public sealed class ConfigLoader
{
    const string TimerName = "ConfigLoader";

    readonly Queue<OnLoadConfigAction> mLoader = [];
    OnActionCallback? mOnCompleted;
    bool mbLoading;

    public void AddCall(OnLoadConfigAction? action)
    {
        if (action != null) mLoader.Enqueue(action);
    }

    public void Clear()
    {
        mOnCompleted = null;
        mLoader.Clear();
    }

    public void StartLoader(OnActionCallback callback)
    {
        mOnCompleted = callback;
        mbLoading = false;
        Helper.Timer.DestroyTimer(TimerName);
        Helper.Timer.CreateRepeatTimer(TimerName, 0, PerFrameLoader);
    }

    public void PerFrameLoader(VarStore? store = null)
    {
        if (mbLoading) return;
        if (mLoader.TryDequeue(out var action))
        {
            mbLoading = true;
            action(OnActionCompleted);
            return;
        }
        Helper.Timer.DestroyTimer(TimerName);
        var completed = mOnCompleted;
        Clear();
        completed?.Invoke();
    }

    void OnActionCompleted() => mbLoading = false;
}
