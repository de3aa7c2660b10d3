using System.Collections.Concurrent;

namespace Server;

/// <summary>
/// The one thread that touches the world. Sockets only hand their messages over, so no feature needs a lock.
/// </summary>
public sealed class Loop : IDisposable
{
    readonly BlockingCollection<Action> work = [];
    readonly Thread thread;
    readonly Action<Exception> fault;
    long posted, done;

    public Loop(Action<Exception> fault)
    {
        this.fault = fault;
        thread = new Thread(Run) { IsBackground = true, Name = "world" };
        thread.Start();
    }

    public bool Idle => Interlocked.Read(ref posted) == Interlocked.Read(ref done);

    public void Post(Action action)
    {
        if (work.IsAddingCompleted) return;
        Interlocked.Increment(ref posted);
        try { work.Add(action); }
        catch (InvalidOperationException) { Interlocked.Increment(ref done); }  // closed in between
    }

    /// <summary>Runs on the world's thread and waits for it. For tests and the start.</summary>
    public T Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try { answer.SetResult(question()); }
            catch (Exception e) { answer.SetException(e); }
        });
        return answer.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        work.CompleteAdding();
        if (Thread.CurrentThread != thread) thread.Join();
    }

    void Run()
    {
        foreach (var action in work.GetConsumingEnumerable())
        {
            try { action(); }
            catch (Exception e) { fault(e); }
            Interlocked.Increment(ref done);
        }
    }
}
