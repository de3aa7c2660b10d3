namespace Ordovan.GameLogic.Tools;

/// <summary>Work for another thread. When it is finished, THREAD_JOB_COMPLETE is sent on the main thread.</summary>
public abstract class ThreadJob : EventDispatcher
{
    volatile bool done;

    public bool Done => done;

    /// <summary>Tells the listeners that the job has finished. Called on the main thread.</summary>
    public virtual void Dispatcher() =>
        DispatchEvent(new ThreadJobEvent(DispatchEventDefine.THREAD_JOB_COMPLETE, this));

    /// <summary>Does the work. Called on a worker thread.</summary>
    public abstract void Execute();

    /// <summary>Asks the job to finish early.</summary>
    public virtual void Stop() { }

    /// <summary>Runs the job and marks it as done, even if it fails. Called on a worker thread.</summary>
    /// <param name="value">Not in use.</param>
    public void ThreadExecute(object? value)
    {
        try
        {
            Execute();
        }
        catch (Exception fault)
        {
            // Don't let the exception escape: the next job only starts when this one is marked as done.
            LogHelper.LogError("ThreadJob ", GetType().Name, " ", fault);
        }
        done = true;
    }
}

/// <summary>Sent on the main thread when a job has finished.</summary>
public sealed class ThreadJobEvent(int eventType, ThreadJob threadJob) : BubbleEventBase(eventType)
{
    public readonly ThreadJob threadJob = threadJob;
}
