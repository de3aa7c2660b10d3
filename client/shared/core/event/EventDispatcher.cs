namespace Ordovan.Launch.Event;

/// <summary>An object with its own events, to which others can listen.</summary>
public interface IEventDispatcher
{
    void AddEventListener(int type, OnBubbleEventHandler handler);
    bool DispatchEvent(BubbleEventBase? e);
    bool HasEventListener(int type);
    void RemoveEventListener(int type, OnBubbleEventHandler handler);
    void RemoveEventListeners();
}

/// <summary>
/// The events of a single object. If a handler throws, the remaining handlers don't run and the sender gets the
/// exception.
/// </summary>
public class EventDispatcher : IEventDispatcher
{
    Dictionary<int, HandlerList<OnBubbleEventHandler>>? mList;

    /// <summary>Adds a handler, unless it is already registered for this event.</summary>
    public virtual void AddEventListener(int type, OnBubbleEventHandler handler)
    {
        mList ??= [];
        if (!mList.TryGetValue(type, out var handlers))
            mList.Add(type, handlers = new());
        if (!handlers.Contains(handler))
            handlers.Add(handler);
    }

    /// <summary>
    /// Calls the handlers of an event. Returns false if no handler has been added for it since the dispatcher was
    /// created or cleared.
    /// </summary>
    public virtual bool DispatchEvent(BubbleEventBase? e)
    {
        if (e is null || mList is null || !mList.TryGetValue(e.type, out var handlers))
            return false;
        foreach (var handler in handlers.All)
        {
            e.Reset();
            handler(e);
        }
        return true;
    }

    /// <summary>
    /// Sends an event with these values. Panels, their parts and the cells of lists report this way what the player
    /// does. Listen to it with <see cref="DispatcherTools.On(IEventDispatcher, int, Action)"/>.
    /// </summary>
    public void Raise(int eventType, params ReadOnlySpan<object?> values) =>
        Raise(eventType, values.IsEmpty ? null : VarStores.Of(values));

    /// <summary>Sends an event whose values are already in a list.</summary>
    public void Raise(int eventType, VarStore? values) => DispatchEvent(new BubbleEvent(eventType, values));

    /// <summary>
    /// Passes on an event of a list or part with the same values, so that the panel's service can listen to it.
    /// </summary>
    /// <param name="newEventType">The number under which it is passed on, or null for the same number.</param>
    public void Forward(IEventDispatcher source, int eventType, int? newEventType = null) =>
        source.AddEventListener(eventType, e =>
            DispatchEvent(newEventType is { } number ? new BubbleEvent(number, (e as BubbleEvent)?.data) : e)
        );

    /// <summary>
    /// Returns whether a handler has been added for this event. It stays true after the handler was removed, until
    /// <see cref="RemoveEventListeners"/> is called.
    /// </summary>
    public virtual bool HasEventListener(int type) => mList is not null && mList.ContainsKey(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler handler)
    {
        if (mList is not null && mList.TryGetValue(type, out var handlers))
            handlers.Remove(handler);
    }

    public virtual void RemoveEventListeners() => mList?.Clear();

    public virtual void Destroy()
    {
        RemoveEventListeners();
        mList = null;
    }
}
