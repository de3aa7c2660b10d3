namespace VexaEngine.UI.Extends;

/// <summary>A placeholder that holds the position of one card in a strip.</summary>
public sealed class Element : CanvasPart
{
    ScrollRectPool? PrefabPool;
    Type? ScrollCellClass;
    CanvasRect? viewPort;

    /// <summary>The object of the card's cell, or null while the card is outside of the window.</summary>
    CanvasRect? cellBox;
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
    public ScrollCellBase? Cell => cellBox?.Owner.Get<ScrollCellBase>();

    public void Init(Type? cellClass, ScrollRectPool? cellPool, CanvasRect viewport, object? data)
    {
        ScrollCellClass = cellClass;
        PrefabPool = cellPool;
        viewPort = viewport;
        this.data = data;
    }

    /// <summary>Shows another entry on the card.</summary>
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
        var halfViewport = (viewPort?.Size.X ?? 0) / 2;
        var leftEdge = -distance - Box.Size.X * Box.Pivot.X;
        if (viewPort is null || leftEdge > halfViewport || leftEdge + Box.Size.X < -halfViewport)
        {
            Clear();
            return false;
        }
        if (cellBox is null)
            Show();
        return true;
    }

    /// <summary>Returns the card's cell to the pool.</summary>
    public void Clear()
    {
        if (cellBox is null)
            return;
        Cell?.ClearData();
        PrefabPool?.ReturnObjectToPool(cellBox.Owner.Get<PoolObject>());
        cellBox = null;
    }

    void Show()
    {
        if (ScrollCellClass is null || PrefabPool?.NextAvailableObject(autoActive: true) is not { } cellObject)
            return;
        cellBox = (CanvasRect)cellObject.Transform;
        cellBox.SetParent(drag?.Transform ?? Transform, keepWorld: false);
        cellBox.Pivot = cellBox.AnchorMin = cellBox.AnchorMax = new(0.5f);
        cellBox.AnchoredPosition = default;
        cellBox.LocalScale = Vector3.One;
        if (Cell is not { } cell)
        {
            cell = (ScrollCellBase)cellObject.Add(ScrollCellClass);
            cell.Init();
        }
        cell.SetData(data);
    }
}
