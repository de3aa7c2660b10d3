namespace Ordovan.GameLogic.Manager;

/// <summary>A step of the start-up: does its work and then calls back, exactly once.</summary>
public delegate void OnLoadConfigAction(OnActionCallback completed);

/// <summary>Runs the queued steps one after the other, at most one start a frame, so that the launch screen keeps drawing.</summary>
public abstract class ActionLoader(string timerName)
{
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
        Helper.Timer.DestroyTimer(timerName);
        Helper.Timer.CreateRepeatTimer(timerName, 0, PerFrameLoader);
    }

    void PerFrameLoader(VarStore? store)
    {
        if (mbLoading) return;
        if (mLoader.TryDequeue(out var action))
        {
            mbLoading = true;
            action(OnActionCompleted);
            return;
        }
        Helper.Timer.DestroyTimer(timerName);
        var completed = mOnCompleted;
        Clear();
        completed?.Invoke();
    }

    void OnActionCompleted()
    {
        // Texts that were read leave much behind. In the background: the launch screen goes on.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        mbLoading = false;
    }
}

/// <summary>Texts and tables.</summary>
public sealed class ConfigLoader() : ActionLoader(nameof(ConfigLoader));

/// <summary>What the world map needs before it opens.</summary>
public sealed class MapResLoader() : ActionLoader(nameof(MapResLoader));
