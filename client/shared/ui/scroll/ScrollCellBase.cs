namespace VexaEngine.UI.Extends;

/// <summary>
/// A row of a list. The list reuses it for many entries, so <see cref="SetData"/> must set every widget, whatever the
/// previous entry left there. Its events are sent to the listeners of the list.
/// </summary>
public abstract class ScrollCellBase : Component
{
    protected object? m_data;

    /// <summary>The dispatcher of the list, which receives the events of the row.</summary>
    public EventDispatcher? eventDispatcher { get; set; }

    /// <summary>The index of the entry in the list's data.</summary>
    public int index { get; set; }

    /// <summary>The entry as the list has it. The cell may derive its own data from it.</summary>
    internal object? Entry { get; set; }

    public virtual bool Selected { get; set; }

    /// <summary>Called once for each cell object. Sets the fields with a <see cref="ChildAttribute"/>.</summary>
    public virtual void Init() => Layouts.Bind(this, Owner);

    public virtual void SetData(object? value) => m_data = value;

    public virtual void ClearData() => m_data = null;

    public virtual object? GetData() => m_data;

    public virtual void Destroy() => m_data = null;

    /// <summary>Reports an action of the player on this entry to the listeners of the list.</summary>
    protected void Raise(int eventType, params ReadOnlySpan<object?> values) =>
        eventDispatcher?.Raise(eventType, values);

    /// <summary>Returns an object below this row, or null if there is none.</summary>
    /// <param name="path">The path of the object.</param>
    public SceneObject? GetChild(string path) => Transform.Find(path)?.Owner;

    public T? GetChild<T>(string path)
        where T : class => GetChild(path)?.Get<T>();

    public bool ResetItemSize(Vector2 size)
    {
        if (Transform is not CanvasRect box)
            return false;
        box.Size = size;
        if (Owner.Get<LayoutSize>() is { } layoutSize)
            layoutSize.Min = layoutSize.Preferred = size;
        return true;
    }

    // ---------- not in use

    public void DispatchEvent(BubbleEventBase e) => eventDispatcher?.DispatchEvent(e);
}
