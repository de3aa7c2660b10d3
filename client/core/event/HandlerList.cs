namespace Ordovan.Launch.Event;

/// <summary>
/// Handlers in order. Each change makes a new array, so whoever walks <see cref="All"/> is not disturbed when handlers come
/// and go meanwhile, and sending costs nothing.
/// </summary>
public sealed class HandlerList<T> where T : System.Delegate
{
    public T[] All { get; private set; } = [];

    public void Add(T handler) => All = [.. All, handler];

    public bool Contains(T handler) => Array.IndexOf(All, handler) >= 0;

    /// <summary>Takes out the first equal handler: same method of the same object.</summary>
    public void Remove(T handler)
    {
        var at = Array.IndexOf(All, handler);
        if (at >= 0) All = [.. All.AsSpan(0, at), .. All.AsSpan(at + 1)];
    }
}
