namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Runs jobs on worker threads. When a job is finished, its listeners are called on the main thread.
/// </summary>
public sealed class ThreadPools : Component
{
    const int Max_Thread = 1;

    readonly List<ThreadJob> threadJobs = [];
    readonly List<ThreadJob> waitThreadJobs = [];

    public int RuningCount => threadJobs.Count;
    public int WaitCount => waitThreadJobs.Count;

    public bool Contains<T>(T value)
        where T : ThreadJob => threadJobs.Contains(value) || waitThreadJobs.Contains(value);

    /// <summary>Runs the job when no other job is running. Does nothing if the job was already added.</summary>
    public void Push(ThreadJob job)
    {
        if (Contains(job))
            return;
        if (threadJobs.Count < Max_Thread)
            Execute(job);
        else
            waitThreadJobs.Add(job);
    }

    /// <summary>Runs the job immediately, even if another one is running.</summary>
    public void Execute(ThreadJob job)
    {
        if (threadJobs.Contains(job))
            return;
        threadJobs.Add(job);
        _ = BackgroundWork.Add(AsyncTask.Run(() => job.ThreadExecute(value: null)));
    }

    /// <summary>Starts the next waiting job, if there is one.</summary>
    public void CheckWaitJob()
    {
        if (waitThreadJobs.Count == 0)
            return;
        var job = waitThreadJobs[0];
        waitThreadJobs.RemoveAt(0);
        Execute(job);
    }

    /// <summary>Asks all jobs of this type to finish early, including the waiting ones.</summary>
    public void Stop<T>()
        where T : ThreadJob
    {
        foreach (var job in threadJobs)
            (job as T)?.Stop();
        foreach (var job in waitThreadJobs)
            (job as T)?.Stop();
    }

    protected override void WhenFrame()
    {
        for (var i = 0; i < threadJobs.Count; i++)
        {
            var job = threadJobs[i];
            if (!job.Done)
                continue;
            threadJobs.RemoveAt(i--);
            // Start the next job before calling the listeners, because they may throw.
            CheckWaitJob();
            job.Dispatcher();
        }
    }

    protected override void WhenDestroyed()
    {
        Stop<ThreadJob>();
        threadJobs.Clear();
        waitThreadJobs.Clear();
    }
}
