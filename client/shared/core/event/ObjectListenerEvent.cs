namespace Ordovan.GameLogic.Event;

public delegate void OnEventDelegate(ObjectEvent e);

/// <summary>Base class of the events on the global event bus.</summary>
public class EventBase(EventDefine eventType)
{
    readonly EventDefine m_eventType = eventType;

    public EventDefine type => m_eventType;
}

/// <summary>An event on the global event bus, with any values.</summary>
public class ObjectEvent(EventDefine eventType, VarStore? data) : EventBase(eventType)
{
    readonly VarStore? m_data = data;

    /// <summary>The values of the event. All handlers share the read position, so read the values by index.</summary>
    public VarStore? data => m_data;
}

/// <summary>The global event bus of the game.</summary>
public sealed class ObjectListenerEvent() : EventBus<EventDefine, OnEventDelegate, ObjectEvent>("ObjectListenerEvent")
{
    protected override ObjectEvent Make(EventDefine id, VarStore? data) => new(id, data);

    protected override void Call(OnEventDelegate[] handlers, ref int next, ObjectEvent e)
    {
        while (next < handlers.Length)
            handlers[next++](e);
    }
}
