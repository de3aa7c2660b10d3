using System.Runtime.ExceptionServices;
namespace Engine;

/// <summary>
/// A thread that draws for others. A driver leaves something with each thread that ever drew, and clears it away when that thread ends: by
/// then a thread of somebody else may have outlived the driver, and the program would end with it.
/// </summary>
sealed class AsideDrawer : IDisposable
{
    readonly SemaphoreSlim asked = new(0), done = new(0);
    readonly Thread thread;
    Action? work;
    ExceptionDispatchInfo? fault;

    public AsideDrawer()
    {
        thread = new(Run) { IsBackground = true, Name = "Drawing" };
        thread.Start();
    }

    /// <summary>Waits until it is done. One at a time.</summary>
    public void Do(Action work)
    {
        (this.work, fault) = (work, null);
        asked.Release();
        done.Wait();
        fault?.Throw();
    }

    /// <summary>To be called while the driver is still there.</summary>
    public void Dispose()
    {
        work = null;
        asked.Release();
        thread.Join();
    }

    void Run()
    {
        for (asked.Wait(); work is { } now; asked.Wait())
        {
            try { now(); }
            catch (Exception e) { fault = ExceptionDispatchInfo.Capture(e); }
            done.Release();
        }
    }
}
