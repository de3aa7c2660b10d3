using System.Collections.Concurrent;

namespace Server;

/// <summary>
/// The world's thread, which is the only one that touches the world. Connections only pass their messages on to it, so
/// no feature needs a lock.
/// </summary>
public sealed class Loop : IDisposable
{
    const int MaxPerBatch = 256;

    readonly BlockingCollection<Action> work = [];
    readonly Thread thread;
    readonly Action afterBatch;
    readonly Action<Exception> fault;
    long posted;
    long done;

    /// <param name="afterBatch">Runs after each batch of actions that were waiting. It saves their changes together,
    /// and then sends the answers.</param>
    public Loop(Action afterBatch, Action<Exception> fault)
    {
        this.afterBatch = afterBatch;
        this.fault = fault;
        thread = new Thread(Run) { IsBackground = true, Name = "world" };
        thread.Start();
    }

    /// <summary>The number of actions that are waiting or running.</summary>
    public long Waiting => Interlocked.Read(ref posted) - Interlocked.Read(ref done);

    public bool IsIdle => Waiting == 0;

    public void Post(Action action)
    {
        if (work.IsAddingCompleted)
            return;
        Interlocked.Increment(ref posted);
        try
        {
            work.Add(action);
        }
        catch (InvalidOperationException)
        {
            // The loop was closed after the check above, so the action will never run. Don't count it as waiting.
            Interlocked.Increment(ref done);
        }
    }

    /// <summary>Runs a function on the world's thread.</summary>
    public Task<T> Run<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        });
        return answer.Task;
    }

    /// <summary>
    /// Continues on the world's thread after other work has finished. Until then the loop doesn't count as idle.
    /// </summary>
    public void ContinueWith<T>(Task<T> work, Action<T> then)
    {
        Interlocked.Increment(ref posted);
        work.ContinueWith(
            ended =>
            {
                Post(() => then(ended.Result));
                Interlocked.Increment(ref done);
            },
            TaskScheduler.Default
        );
    }

    /// <summary>
    /// Runs a function on the world's thread and blocks until it has returned. Code that is on that thread already must
    /// not call this, because it would wait for itself.
    /// </summary>
    public T Ask<T>(Func<T> question) => Run(question).GetAwaiter().GetResult();

    /// <summary>Runs an action on the world's thread and waits until it is done.</summary>
    public void Ask(Action action) =>
        Ask(() =>
        {
            action();
            return true;
        });

    public void Dispose()
    {
        work.CompleteAdding();
        if (Thread.CurrentThread != thread)
            thread.Join();
    }

    void Run()
    {
        foreach (var first in work.GetConsumingEnumerable())
        {
            Do(first);
            var count = 1;
            while (count < MaxPerBatch && work.TryTake(out var next))
            {
                Do(next);
                count++;
            }
            Do(afterBatch);
            Interlocked.Add(ref done, count);
        }
    }

    void Do(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            fault(e);
        }
    }
}
