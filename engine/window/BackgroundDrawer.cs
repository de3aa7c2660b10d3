using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>
/// A thread that draws for other threads. A graphics driver keeps data for each thread that has ever drawn, and frees
/// it when that thread ends. If this happened after the driver was unloaded, the program would crash.
/// </summary>
sealed class BackgroundDrawer : IDisposable
{
    readonly SemaphoreSlim workAvailable = new(0);
    readonly SemaphoreSlim workDone = new(0);
    readonly Thread thread;
    Action? work;
    ExceptionDispatchInfo? fault;

    public BackgroundDrawer()
    {
        thread = new(Run) { IsBackground = true, Name = "Drawing" };
        thread.Start();
    }

    /// <summary>
    /// Runs some work on the thread, and waits until it is done. There must be only one call at a time.
    /// </summary>
    public void RunOnThread(Action work)
    {
        this.work = work;
        fault = null;
        workAvailable.Release();
        workDone.Wait();
        fault?.Throw();
    }

    /// <summary>Ends the thread. Call this before the driver is unloaded.</summary>
    public void Dispose()
    {
        work = null;
        workAvailable.Release();
        thread.Join();
    }

    void Run()
    {
        for (workAvailable.Wait(); work is { } currentWork; workAvailable.Wait())
        {
            try
            {
                currentWork();
            }
            catch (Exception e)
            {
                fault = ExceptionDispatchInfo.Capture(e);
            }
            workDone.Release();
        }
    }
}
