namespace Ordovan.Launch.Event;

/// <summary>Events of code that runs before the game managers exist.</summary>
public enum LaunchEventDefine
{
    /// <summary>A tile of the world map was created. Value: the tile.</summary>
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

/// <summary>
/// The event bus for code that runs before the game managers exist. It is kept for the whole process.
/// </summary>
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
