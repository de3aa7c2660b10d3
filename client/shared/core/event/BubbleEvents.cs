namespace Ordovan.Launch.Event;

public delegate void OnBubbleEventHandler(BubbleEventBase e);

/// <summary>Base class of the events of single objects, such as panels and loaders.</summary>
public class BubbleEventBase(int eventType)
{
    readonly int m_eventType = eventType;

    public int type => m_eventType;

    /// <summary>
    /// Called before each handler, so that every handler reads the event's values from the first one on.
    /// </summary>
    public virtual void Reset() { }
}

/// <summary>The usual event, with a number that says what has happened, and any values.</summary>
public class BubbleEvent(int eventType, VarStore? data = null) : BubbleEventBase(eventType)
{
    readonly VarStore? m_data = data;

    public VarStore? data => m_data;

    public override void Reset()
    {
        if (m_data is not null)
            m_data.Position = 0;
    }
}

/// <summary>The event with which a panel asks its service to close it.</summary>
public class UIEvent(int eventType, VarStore? data = null) : BubbleEvent(eventType, data);

/// <summary>Sent when the state of a panel changes, for example when it is loaded or shown.</summary>
public class PanelEvent(int eventType, IPanel panel, VarStore? data = null) : BubbleEvent(eventType, data)
{
    readonly IPanel m_panel = panel;

    public IPanel panel => m_panel;
}

/// <summary>An event that says how far a loader has come.</summary>
public class ProgressEvent(int eventType, float progress, ILoader target) : BubbleEventBase(eventType)
{
    public readonly float progress = progress;
    public readonly ILoader target = target;
}
