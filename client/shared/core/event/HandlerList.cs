using System.Diagnostics.CodeAnalysis;

namespace Ordovan.Launch.Event;

/// <summary>
/// Handlers in order. Each change makes a new array, so whoever walks <see cref="All"/> is not disturbed when handlers come
/// and go meanwhile, and sending costs nothing.
/// </summary>
public sealed class HandlerList<T> where T : class
{
    public T[] All { get; private set; } = [];

    public void Add(T handler) => All = [.. All, handler];

    public void AddOnce(T handler)
    {
        if (!Contains(handler)) Add(handler);
    }

    public bool Contains(T handler) => Array.IndexOf(All, handler) >= 0;

    /// <summary>Takes out the first equal handler: same method of the same object.</summary>
    public bool Remove(T handler)
    {
        var at = Array.IndexOf(All, handler);
        if (at >= 0) All = [.. All.AsSpan(0, at), .. All.AsSpan(at + 1)];
        return at >= 0;
    }

    public void Clear() => All = [];

    /// <summary>A handler that fails is logged, and the others still run.</summary>
    [SuppressMessage("Design", "CA1031", Justification = "One broken handler must not silence the others.")]
    public void CallAll(Action<T> call)
    {
        foreach (var handler in All)
        {
            try
            {
                call(handler);
            }
            catch (Exception fault)
            {
                LogHelper.LogError(handler is System.Delegate function ? function.Method.Name : handler, ": ", fault);
            }
        }
    }
}
