namespace Ordovan.Launch.Event;

public delegate void OnBubbleEventHandler(BubbleEventBase e);

public class BubbleEventBase(int eventType)
{
    readonly int m_eventType = eventType;

    public int type => m_eventType;
    /// <summary>Runs before each handler, so that each reads the payload from its start.</summary>
    public virtual void Reset() { }
}

/// <summary>The general event: a number and arguments.</summary>
public class BubbleEvent(int eventType, VarStore? data = null) : BubbleEventBase(eventType)
{
    readonly VarStore? m_data = data;

    public static BubbleEvent Of(int what, params ReadOnlySpan<object?> values) => new(what, values.IsEmpty ? null : VarStores.Of(values));

    public VarStore? data => m_data;

    public override void Reset()
    {
        if (m_data is not null) m_data.Position = 0;
    }
}

/// <summary>A button or control of a panel was used; the number says which.</summary>
public class UIEvent(int eventType, VarStore? data = null) : BubbleEvent(eventType, data);

/// <summary>A step in the life of a panel.</summary>
public class PanelEvent(int eventType, IPanel panel, VarStore? data = null) : BubbleEvent(eventType, data)
{
    readonly IPanel m_panel = panel;

    public IPanel panel => m_panel;
}

public class ProgressEvent(int eventType, float progress, ILoader target) : BubbleEventBase(eventType)
{
    public readonly float progress = progress;
    public readonly ILoader target = target;
}
