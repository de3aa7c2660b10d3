namespace Ordovan.Launch.Event;

/// <summary>Events that can be sent without the game managers.</summary>
public enum LaunchEventDefine
{
    /// <summary>A tile of the world map was created. Value: the tile. Nothing listens to this event yet.</summary>
    TileAllocate,
}

public delegate void OnLaunchEventDelegate(LaunchObjectEvent e);

/// <summary>Base class of the events on <see cref="LaunchObjectEventListener"/>.</summary>
public class LaunchEventBase(LaunchEventDefine eventType)
{
    readonly LaunchEventDefine m_eventType = eventType;

    public LaunchEventDefine type => m_eventType;
}

/// <summary>An event on <see cref="LaunchObjectEventListener"/>, with any values.</summary>
public class LaunchObjectEvent(LaunchEventDefine eventType, VarStore? data) : LaunchEventBase(eventType)
{
    readonly VarStore? m_data = data;

    public VarStore? data => m_data;
}

/// <summary>An event bus that doesn't need the game managers, and that a soft restart keeps.</summary>
public sealed class LaunchObjectEventListener()
    : EventBus<LaunchEventDefine, OnLaunchEventDelegate, LaunchObjectEvent>("LaunchLaunchObjectEventListener")
{
    static LaunchObjectEventListener? _ins;

    static LaunchObjectEventListener() => StaticState.OnReset(() => _ins = null);

    public static LaunchObjectEventListener Ins => _ins ??= new();

    protected override LaunchObjectEvent Make(LaunchEventDefine id, VarStore? data) => new(id, data);

    protected override void Call(OnLaunchEventDelegate[] handlers, ref int next, LaunchObjectEvent e)
    {
        while (next < handlers.Length)
            handlers[next++](e);
    }
}
