namespace VexaEngine.UI.Extends;

/// <summary>
/// A row of a list. Its list hands it one entry after another, so <see cref="SetData"/> sets every widget, whatever the entry
/// before left there. Its events reach whoever listens on the list.
/// </summary>
public abstract class ScrollCellBase : Component
{
    protected object? m_data;

    public EventDispatcher? eventDispatcher { get; set; }
    /// <summary>Of the entry in the list's data.</summary>
    public int index { get; set; }
    /// <summary>As the list has it. What the cell makes of it is its data.</summary>
    internal object? Entry { get; set; }
    public virtual bool Selected { get; set; }

    /// <summary>Once for each cell object. Fields with a <see cref="ChildAttribute"/> are filled here.</summary>
    public virtual void Init() => Layouts.Bind(this, Owner);

    public virtual void SetData(object? value) => m_data = value;
    public virtual void ClearData() => m_data = null;
    public virtual object? GetData() => m_data;
    public virtual void Destroy() => m_data = null;

    public void DispatchEvent(BubbleEventBase e) => eventDispatcher?.DispatchEvent(e);

    /// <summary>Tells who listens on the list what the player did with this entry.</summary>
    protected void Raise(int what, params ReadOnlySpan<object?> values) => DispatchEvent(BubbleEvent.Of(what, values));

    public SceneObject? GetChild(string path) => Transform.Find(path)?.Owner;
    public T? GetChild<T>(string path) where T : class => GetChild(path)?.Get<T>();

    public bool ResetItemSize(Vector2 size)
    {
        if (Transform is not CanvasRect box) return false;
        box.Size = size;
        if (Owner.Get<LayoutSize>() is { } wanted) wanted.Min = wanted.Preferred = size;
        return true;
    }
}
