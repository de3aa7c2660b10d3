namespace Engine;

/// <summary>
/// An event at a certain time in the frame. If a listener throws, the exception is logged and the others still run.
/// </summary>
sealed class FrameEvent(string name)
{
    readonly List<Action> listeners = [];

    public void Add(Action? listener)
    {
        if (listener is not null)
            listeners.Add(listener);
    }

    public void Remove(Action? listener)
    {
        if (listener is not null)
            listeners.Remove(listener);
    }

    public void Clear() => listeners.Clear();

    public void Raise()
    {
        for (var i = 0; i < listeners.Count; i++)
        {
            try
            {
                listeners[i]();
            }
            catch (Exception e)
            {
                Log.Error(e, name);
            }
        }
    }
}
