namespace Ordovan.Launch.Event;

public interface IEventDispatcher
{
    void AddEventListener(int type, OnBubbleEventHandler handler);
    bool DispatchEvent(BubbleEventBase? e);
    bool HasEventListener(int type);
    void RemoveEventListener(int type, OnBubbleEventHandler handler);
    void RemoveEventListeners();
}

/// <summary>
/// The events of a single object. If a handler throws, the remaining handlers don't run and the sender gets the exception.
/// </summary>
public class EventDispatcher : IEventDispatcher
{
    Dictionary<int, HandlerList<OnBubbleEventHandler>>? mList;

    /// <summary>Adds a handler, unless it is already registered for this event.</summary>
    public virtual void AddEventListener(int type, OnBubbleEventHandler handler)
    {
        mList ??= [];
        if (!mList.TryGetValue(type, out var handlers)) mList.Add(type, handlers = new());
        if (!handlers.Contains(handler)) handlers.Add(handler);
    }

    /// <summary>Calls the handlers of an event. Returns false if the event never had a handler.</summary>
    public virtual bool DispatchEvent(BubbleEventBase? e)
    {
        if (e is null || mList is null || !mList.TryGetValue(e.type, out var handlers)) return false;
        foreach (var handler in handlers.All)
        {
            e.Reset();
            handler(e);
        }
        return true;
    }

    public virtual bool HasEventListener(int type) => mList is not null && mList.ContainsKey(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler handler)
    {
        if (mList is not null && mList.TryGetValue(type, out var handlers)) handlers.Remove(handler);
    }

    public virtual void RemoveEventListeners() => mList?.Clear();

    public virtual void Destroy()
    {
        RemoveEventListeners();
        mList = null;
    }
}
