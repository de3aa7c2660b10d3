namespace VexaEngine.UI.Extends;

/// <summary>A placeholder that holds the position of one card in a strip.</summary>
public sealed class Element : CanvasPart
{
    ScrollRectPool? PrefabPool;
    Type? ScrollCellClass;
    CanvasRect? viewPort;

    /// <summary>The object of the card's cell, or null while the card is outside of the window.</summary>
    CanvasRect? shown;
    object? data;

    /// <summary>
    /// The object that holds the cell and reacts to drags. By default, this is the placeholder's own object.
    /// </summary>
    [Saved]
    public SceneObject? drag
    {
        get => field ?? Owner;
        set;
    }

    /// <summary>How far the card's position lies to the left of the viewport's middle.</summary>
    public float distance { get; set; }

    /// <summary>The share of its full width that the card takes up, from 0 to 1.</summary>
    public float parabola { get; set; }

    /// <summary>
    /// The card's position in front of the others. Cards with a higher value cover those with a lower one.
    /// </summary>
    public int depth { get; set; }
    public Vector3 anchoredPosition
    {
        get => Box.AnchoredPosition3;
        set => Box.AnchoredPosition3 = value;
    }

    /// <summary>The card's cell, or null while the card is outside of the viewport.</summary>
    public ScrollCellBase? Cell => shown?.Owner.Get<ScrollCellBase>();

    public void Init(Type? cellClass, ScrollRectPool? cellPool, CanvasRect viewport, object? data)
    {
        ScrollCellClass = cellClass;
        PrefabPool = cellPool;
        viewPort = viewport;
        this.data = data;
    }

    public void UpdataData(object? obj)
    {
        data = obj;
        Cell?.SetData(obj);
    }

    public void UpdateDepth(int depth) => Transform.IndexInParent = depth;

    /// <summary>
    /// Creates or removes the card's cell. The card has one as long as any part of it is within the viewport.
    /// </summary>
    public bool CheckVisible()
    {
        var half = (viewPort?.Size.X ?? 0) / 2;
        var left = -distance - Box.Size.X * Box.Pivot.X;
        if (viewPort is null || left > half || left + Box.Size.X < -half)
        {
            Clear();
            return false;
        }
        if (shown is null)
            Show();
        return true;
    }

    public void Clear()
    {
        if (shown is null)
            return;
        Cell?.ClearData();
        PrefabPool?.ReturnObjectToPool(shown.Owner.Get<PoolObject>());
        shown = null;
    }

    void Show()
    {
        if (ScrollCellClass is null || PrefabPool?.NextAvailableObject(true) is not { } taken)
            return;
        shown = (CanvasRect)taken.Transform;
        shown.SetParent(drag?.Transform ?? Transform, keepWorld: false);
        shown.Pivot = shown.AnchorMin = shown.AnchorMax = new(0.5f);
        shown.AnchoredPosition = default;
        shown.LocalScale = Vector3.One;
        if (Cell is not { } cell)
        {
            cell = (ScrollCellBase)taken.Add(ScrollCellClass);
            cell.Init();
        }
        cell.SetData(data);
    }
}
