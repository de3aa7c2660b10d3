using System.Collections;

namespace VexaEngine.UI.Extends;

/// <summary>
/// A strip of cards that stand closer together towards the sides, with the middle one on top. A card only has a cell
/// while it is within the viewport.
/// </summary>
public sealed class CHorizontalCardLayoutGroup : CanvasPart
{
    /// <summary>The argument with which <see cref="ResetPos"/> scrolls to the start.</summary>
    public const float Start = -1;

    static readonly Comparison<Element> byDepth = OnSortForDepth;

    readonly List<Element> elements = [];
    readonly List<Element> sorted = [];
    IList? objectsToFill;

    /// <summary>An invisible object for calculating where cards lie in the viewport.</summary>
    CanvasRect? transformTool;
    Vector2 itemSize;

    /// <summary>The pool of the cells. <see cref="ElementPool"/> has the placeholders that hold them.</summary>
    [Saved]
    public ScrollRectPool? PrefabPool { get; set; }

    /// <summary>The pool of the placeholders, one for each card.</summary>
    [Saved]
    public ScrollRectPool? ElementPool { get; set; }

    [Saved]
    public CScrollRect? scrollRect { get; set; }

    /// <summary>The window through which the player sees the strip.</summary>
    [Saved]
    public CanvasRect? viewPort { get; set; }

    /// <summary>The free space before the first card.</summary>
    [Saved]
    public float start_x { get; set; }

    /// <summary>
    /// The share of its full width that a card takes up, from the left edge of the viewport (0) to the right one (1).
    /// </summary>
    [Saved]
    public Curve animationCurve { get; set; } = Curve.Straight;

    /// <summary>The class that handles the drag of a card out of the strip.</summary>
    public Type? ScorllDragLogicClass { get; private set; }

    /// <summary>The class of the cells.</summary>
    public Type? ScrollCellClass { get; private set; }

    /// <summary>The length of the strip up to the end of its last card.</summary>
    public float drag_width_new { get; private set; }
    public IReadOnlyList<Element> Elements => elements;

    public void SetCellClass<T>()
        where T : ScrollCellBase => ScrollCellClass = typeof(T);

    public void SetDragLogic<T>()
        where T : ScrollDragBaseLogic, new() => ScorllDragLogicClass = typeof(T);

    /// <summary>
    /// Sets the entries of the strip. Its cards only change with the next <see cref="RefreshCells"/>.
    /// </summary>
    public void SetObjectsToFill(IList? values)
    {
        if (values is null)
            LogHelper.LogWarning("LoopScroolRect SetObjectsToFull values is null !");
        else
            objectsToFill = values;
    }

    /// <summary>Creates all cards again for the current entries. Does nothing while the strip is inactive.</summary>
    public void RefreshCells()
    {
        if (!Owner.Active || !Enabled)
            return;
        ClearCells();
        foreach (var entry in objectsToFill ?? Array.Empty<object>())
            if (CreateElement($"{elements.Count}", entry) is { } element)
                elements.Add(element);
        CalculateDragWidth();
    }

    public void ClearCells()
    {
        foreach (var element in elements)
        {
            element.Clear();
            ElementPool?.ReturnObjectToPool(element.Owner.Get<PoolObject>());
        }
        elements.Clear();
    }

    /// <summary>Shows another entry on a card. Returns false if there is no card with this index.</summary>
    public bool FreshSingleItem(object? obj, int idx)
    {
        if ((uint)idx >= (uint)elements.Count)
            return false;
        elements[idx].UpdataData(obj);
        InitDrag(elements[idx], obj);
        return true;
    }

    /// <summary>Creates the placeholder of a card. Returns null if the strip has no pool or viewport.</summary>
    public Element? CreateElement(string name, object? data)
    {
        if (ElementPool?.NextAvailableObject(autoActive: true) is not { } holder || viewPort is null)
            return null;
        holder.Transform.SetParent(Transform, keepWorld: false);
        holder.Transform.LocalScale = Vector3.One;
        holder.Name = name;
        var element = holder.Get<Element>() ?? holder.Add<Element>();
        element.Init(ScrollCellClass, PrefabPool, viewPort, data);
        if (element.drag?.Get<ScrollDrag>() is not { } handler)
            return element;
        handler.scrollRect = scrollRect;
        if (handler.Logic is null && ScorllDragLogicClass is not null)
            handler.Logic = (DragBaseLogic)Activator.CreateInstance(ScorllDragLogicClass)!;
        InitDrag(element, data);
        return element;
    }

    /// <summary>Tells the card's drag handler which entry the player would pull out here.</summary>
    void InitDrag(Element element, object? data) =>
        (element.drag?.Get<ScrollDrag>()?.Logic as ScrollDragBaseLogic)?.Init(data, PrefabPool, this, element);

    /// <summary>Scrolls the strip to a position.</summary>
    /// <param name="x">The new position, or <see cref="Start"/>.</param>
    public void ResetPos(float x)
    {
        Box.AnchoredPosition = Box.AnchoredPosition with { X = x == Start ? start_x : x };
        CalculateDragWidth();
    }

    /// <summary>Fits the length of the strip to its cards.</summary>
    public void CalculateDragWidth()
    {
        drag_width_new = CalculateInitDragWidth();
        Box.Size = Box.Size with { X = drag_width_new + start_x };
        CalculateLayout();
    }

    /// <summary>Returns where the last card of the strip ends.</summary>
    public float CalculateInitDragWidth()
    {
        InitPositions();
        var from = Box.AnchoredPosition.X;
        var x = start_x - from;
        for (var i = 0; i < elements.Count; i++)
            x = CScrollRectUnility.GetPosition(transformTool, x);
        return x + from;
    }

    /// <summary>Positions all cards and returns the end of the last one.</summary>
    public float CalculateLayout()
    {
        InitPositions();
        var x = start_x;
        foreach (var element in elements)
            x = CScrollRectUnility.SetPostion(element, x);
        sorted.Clear();
        sorted.AddRange(elements);
        sorted.Sort(byDepth);
        for (var i = 0; i < sorted.Count; i++)
            sorted[i].UpdateDepth(i);
        return x;
    }

    /// <summary>Compares cards by depth. Cards of equal depth keep their order in the strip.</summary>
    public static int OnSortForDepth(Element x, Element y) =>
        x.depth != y.depth ? x.depth.CompareTo(y.depth) : x.anchoredPosition.X.CompareTo(y.anchoredPosition.X);

    protected override void WhenCreated()
    {
        if (viewPort is null)
            return;
        // An invisible helper with the same parent and anchors as the cards, to calculate their positions.
        transformTool = (CanvasRect)new SceneObject("Tool", Transform).Transform;
        if (ElementPool?.Template?.Transform is CanvasRect card)
        {
            transformTool.AnchorMin = card.AnchorMin;
            transformTool.AnchorMax = card.AnchorMax;
            transformTool.Pivot = card.Pivot;
            transformTool.Size = card.Size;
        }
        itemSize = transformTool.Size;
    }

    /// <summary>
    /// Prepares the calculation of positions for this strip. A window that has opened since may have used it for another
    /// one.
    /// </summary>
    void InitPositions()
    {
        if (viewPort is not null)
            CScrollRectUnility.Init(viewPort, animationCurve, itemSize);
    }

    // ---------- not in use

    /// <summary>The entries that the cards show.</summary>
    public IList? ObjectData => objectsToFill;
}
