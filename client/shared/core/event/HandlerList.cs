using System.Diagnostics.CodeAnalysis;

namespace Ordovan.Launch.Event;

/// <summary>
/// A list of handlers in order. Each change creates a new array, so handlers can be added or removed while others
/// iterate over <see cref="All"/>, and sending an event needs no copy.
/// </summary>
public sealed class HandlerList<T>
    where T : class
{
    public T[] All { get; private set; } = [];

    public void Add(T handler) => All = [.. All, handler];

    public void AddOnce(T handler)
    {
        if (!Contains(handler))
            Add(handler);
    }

    public bool Contains(T handler) => Array.IndexOf(All, handler) >= 0;

    /// <summary>Removes the first equal handler, which means the same method of the same object.</summary>
    public bool Remove(T handler)
    {
        var index = Array.IndexOf(All, handler);
        if (index >= 0)
            All = [.. All.AsSpan(0, index), .. All.AsSpan(index + 1)];
        return index >= 0;
    }

    public void Clear() => All = [];

    /// <summary>Calls all handlers. If one fails, the error is logged and the others still run.</summary>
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
