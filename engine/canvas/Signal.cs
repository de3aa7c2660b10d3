namespace Engine;

/// <summary>
/// An event. Listeners are called in the order in which they were added. A listener can remove itself or others, which
/// takes effect from the next call on. If one throws, the exception is logged and the others still run.
/// </summary>
public class Signal
{
    Listeners<Action> listeners;

    public bool HasListeners => listeners.All.Length > 0;

    public void Add(Action a) => listeners.Add(a);

    public void Remove(Action a) => listeners.Remove(a);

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

    public void Add(Action<T> a) => listeners.Add(a);

    public void Remove(Action<T> a) => listeners.Remove(a);

    public void Clear() => listeners.Clear();

    public void Raise(T v)
    {
        foreach (var listener in listeners.All)
            try
            {
                listener(v);
            }
            catch (Exception e)
            {
                Log.Error(e, "Listener");
            }
    }
}

/// <inheritdoc cref="Signal"/>
public class Signal<T, U>
{
    Listeners<Action<T, U>> listeners;

    public void Add(Action<T, U> a) => listeners.Add(a);

    public void Remove(Action<T, U> a) => listeners.Remove(a);

    public void Clear() => listeners.Clear();

    public void Raise(T v, U w)
    {
        foreach (var listener in listeners.All)
            try
            {
                listener(v, w);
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

    public void Add(T a) => all = [.. All, a];

    public void Remove(T a) => all = Array.FindAll(All, b => !b.Equals(a));

    public void Clear() => all = null;
}
