namespace Engine;

/// <summary>
/// An event. Listeners are called in the order in which they were added. A listener can remove itself or others, which
/// takes effect from the next call on. If one throws, the exception is logged and the others still run.
/// </summary>
public class Signal
{
    Listeners<Action> listeners;

    public bool HasListeners => listeners.All.Length > 0;

    public void Add(Action listener) => listeners.Add(listener);

    public void Remove(Action listener) => listeners.Remove(listener);

    public void Clear() => listeners.Clear();

    public void Raise()
    {
        foreach (var listener in listeners.All)
            try
            {
                listener();
            }
            catch (Exception e)
            {
                Log.Error(e, "Listener");
            }
    }
}

/// <inheritdoc cref="Signal"/>
public class Signal<T>
{
    Listeners<Action<T>> listeners;

    public void Add(Action<T> listener) => listeners.Add(listener);

    public void Remove(Action<T> listener) => listeners.Remove(listener);

    public void Raise(T value)
    {
        foreach (var listener in listeners.All)
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                Log.Error(e, "Listener");
            }
    }
}

/// <inheritdoc cref="Signal"/>
public class Signal<T1, T2>
{
    Listeners<Action<T1, T2>> listeners;

    public void Add(Action<T1, T2> listener) => listeners.Add(listener);

    public void Remove(Action<T1, T2> listener) => listeners.Remove(listener);

    public void Raise(T1 first, T2 second)
    {
        foreach (var listener in listeners.All)
            try
            {
                listener(first, second);
            }
            catch (Exception e)
            {
                Log.Error(e, "Listener");
            }
    }
}

/// <summary>A list of listeners. Each change replaces the array, so it can be iterated without a copy.</summary>
struct Listeners<T>
    where T : Delegate
{
    T[]? all;

    public readonly T[] All => all ?? [];

    public void Add(T listener) => all = [.. All, listener];

    public void Remove(T listener) => all = Array.FindAll(All, other => !other.Equals(listener));

    public void Clear() => all = null;
}
