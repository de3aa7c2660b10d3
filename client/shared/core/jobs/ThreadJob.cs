namespace Ordovan.GameLogic.Tools;

/// <summary>Work for another thread. Whoever needs its results listens to THREAD_JOB_COMPLETE on it, which comes on the main thread.</summary>
public abstract class ThreadJob : EventDispatcher
{
    volatile bool done;

    public bool Done => done;

    public virtual void Dispatcher() => DispatchEvent(new ThreadJobEvent(DispatchEventDefine.THREAD_JOB_COMPLETE, this));

    /// <summary>The work itself, on a worker thread.</summary>
    public abstract void Execute();

    /// <summary>Asks the work to end early.</summary>
    public virtual void Stop() { }

    public void ThreadExecute(object? value)
    {
        try
        {
            Execute();
        }
        catch (Exception fault)
        {
            // The next job waits for this one's end, however it ends.
            LogHelper.LogError("ThreadJob ", GetType().Name, " ", fault);
        }
        done = true;
    }
}

public sealed class ThreadJobEvent(int eventType, ThreadJob threadJob) : BubbleEventBase(eventType)
{
    public readonly ThreadJob threadJob = threadJob;
}
