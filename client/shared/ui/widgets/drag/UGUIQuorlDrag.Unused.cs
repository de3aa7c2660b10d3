namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use: a cell of a horizontal list that can be dragged out of it. The direction in which a gesture starts
/// decides whether it drags the cell or scrolls the list. <see cref="ScrollDrag"/> is used instead.
/// </summary>
public sealed class UGUIQuorlDrag : CanvasPart, IPress, IDragBegin, IDrag, IDragEnd
{
    public delegate void DragCallBack(SceneObject? clone, SceneObject? dragged);

    /// <summary>The share of the list that is scrolled for each unit of pointer movement.</summary>
    const float ScrollShare = 0.001f;

    readonly Dictionary<int, SceneObject?> m_DraggingIcons = [];
    readonly Dictionary<int, CanvasRect> m_DraggingPlanes = [];
    Vector3 vectLast;

    /// <summary>The object that is shown during a drag. It must be set by the owner.</summary>
    public SceneObject? objClone { get; set; }

    /// <summary>The list that sideways gestures scroll.</summary>
    public LoopHorizontalScrollRect? scroll { get; set; }

    public bool bDrag { get; set; } = true;

    /// <summary>Whether the current gesture scrolls the list.</summary>
    public bool bMoveing { get; private set; }

    public DragCallBack? OnDragCallBack { get; set; }
    public DragCallBack? OnEndDragCallBack { get; set; }

    public void OnPointerDown(PointerData e) => vectLast = new(e.Position, 0);

    public void OnBeginDrag(PointerData e)
    {
        bMoveing = !bDragOrMove(e) && scroll is not null;
        if (bMoveing)
        {
            MoveScroll(e);
            return;
        }
        if (!bDrag)
            return;
        m_DraggingIcons[e.Id] = CloneImage(e.Dragged);
        if (Owner.Get<Button>() is { } button)
            button.Enabled = false;
        SetDraggedPosition(e);
    }

    public void OnDrag(PointerData e)
    {
        if (bMoveing)
            MoveScroll(e);
        else if (bDrag && m_DraggingIcons.GetValueOrDefault(e.Id) is not null)
            SetDraggedPosition(e);
    }

    public void OnEndDrag(PointerData e)
    {
        bMoveing = false;
        if (Owner.Get<Button>() is { } button)
            button.Enabled = true;
        OnEndDragCallBack?.Invoke(null, null);
        if (m_DraggingIcons.Remove(e.Id, out var icon))
            icon?.SetActive(false);
        m_DraggingPlanes.Remove(e.Id);
    }

    /// <summary>
    /// Prepares the object that is shown during the drag, and returns it. Despite the name, it isn't a copy.
    /// </summary>
    public SceneObject? CloneImage(SceneObject? objdrag)
    {
        var clone = objClone;
        OnDragCallBack?.Invoke(clone, objdrag);
        if (clone is null)
            return null;
        // The callback may have set a frame into which the picture must be put.
        if (objClone is { } frame && !ReferenceEquals(frame, clone))
        {
            frame.SetActive(true);
            clone.Transform.SetParent(frame.Transform);
            clone.Transform.LocalScale = Vector3.One;
        }
        if (clone.Transform is CanvasRect box && objdrag?.Transform is CanvasRect source)
            box.SizeDelta = source.Size;
        (clone.Get<CanvasGroup>() ?? clone.Add<CanvasGroup>()).TakesTouches = false;
        return clone;
    }

    void SetDraggedPosition(PointerData e)
    {
        vectLast = new(e.Position, 0);
        if (e.Under?.Transform is CanvasRect under)
            m_DraggingPlanes[e.Id] = under;
        if (
            m_DraggingIcons.GetValueOrDefault(e.Id)?.Transform is not { } icon
            || !m_DraggingPlanes.TryGetValue(e.Id, out var plane)
        )
            return;
        if (!plane.ScreenToWorld(e.Position, e.PressCamera, out var point))
            return;
        icon.Position = point;
        icon.Rotation = plane.Rotation;
    }

    /// <summary>Scrolls the list, because the player isn't dragging the cell out of it.</summary>
    void MoveScroll(PointerData e)
    {
        vectLast = new(e.Position, 0);
        if (
            scroll is null
            || Pointers.Selected?.Transform is not CanvasRect reference
            || !reference.ScreenToWorld(e.Position, e.PressCamera, out var point)
        )
            return;
        scroll.horizontalNormalizedPosition += (reference.Position.X - point.X) * ScrollShare;
    }

    /// <summary>Returns whether the first movement leads out of the list, and so drags the cell.</summary>
    bool bDragOrMove(PointerData e)
    {
        if (vectLast == Vector3.Zero)
            return false;
        var angle = GetAngle(vectLast, new(e.Position, 0)) + 90;
        vectLast = new(e.Position, 0);
        return angle is > 45 and < 135 or > 225 and < 345;
    }

    /// <summary>
    /// Returns the direction from a to b in degrees, clockwise from straight up, between -180 and 180.
    /// </summary>
    public static float GetAngle(Vector3 a, Vector3 b) =>
        a == b ? 0 : float.RadiansToDegrees(MathF.Atan2(b.X - a.X, b.Y - a.Y));
}
