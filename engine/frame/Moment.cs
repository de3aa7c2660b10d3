namespace Engine;

/// <summary>A moment in the frame at which others want to be called. One that throws is logged and the rest run.</summary>
sealed class Moment(string name)
{
    readonly List<Action> listeners = [];

    public void Add(Action? listener) { if (listener is not null) listeners.Add(listener); }
    public void Remove(Action? listener) { if (listener is not null) listeners.Remove(listener); }
    public void Clear() => listeners.Clear();

    public void Raise()
    {
        for (var i = 0; i < listeners.Count; i++)
        {
            try { listeners[i](); }
            catch (Exception e) { Log.Error(e, name); }
        }
    }
}
