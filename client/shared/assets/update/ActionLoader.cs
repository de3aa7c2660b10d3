namespace Ordovan.GameLogic.Manager;

/// <summary>
/// A step of the start-up. It must call <paramref name="completed"/> exactly once, when its work is done.
/// </summary>
public delegate void OnLoadConfigAction(OnActionCallback completed);

/// <summary>
/// A queue of steps, which run one after the other. At most one starts per frame, so that the launch screen keeps
/// drawing.
/// </summary>
public abstract class ActionLoader(string timerName)
{
    readonly Queue<OnLoadConfigAction> mLoader = [];
    OnActionCallback? mOnCompleted;
    bool mbLoading;

    public void AddCall(OnLoadConfigAction? action)
    {
        if (action != null)
            mLoader.Enqueue(action);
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
        if (mbLoading)
            return;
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
        // Reading texts leaves a lot of garbage. Collect it in the background, otherwise the launch screen would
        // freeze.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        mbLoading = false;
    }
}

/// <summary>The steps that load texts and tables.</summary>
public sealed class ConfigLoader() : ActionLoader(nameof(ConfigLoader));

/// <summary>The steps that load what the world map needs before it opens.</summary>
public sealed class MapResLoader() : ActionLoader(nameof(MapResLoader));
