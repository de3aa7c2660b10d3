namespace VexaEngine.UI.Extends;

/// <summary>A cell of a sideways list that can be pulled out of it: a first movement up or down drags, one along the list scrolls it.</summary>
public sealed class UGUIQuorlDrag : CanvasPart, IPress, IDragBegin, IDrag, IDragEnd
{
    public delegate void DragCallBack(SceneObject? clone, SceneObject? dragged);

    /// <summary>Part of the list for each unit that the pointer moves.</summary>
    const float ScrollShare = 0.001f;

    readonly Dictionary<int, SceneObject?> m_DraggingIcons = [];
    readonly Dictionary<int, CanvasRect> m_DraggingPlanes = [];
    Vector3 vectLast;

    /// <summary>What shows while dragging; the owner sets it.</summary>
    public SceneObject? objClone { get; set; }
    /// <summary>The list that scrolls instead.</summary>
    public LoopHorizontalScrollRect? scroll { get; set; }
    public bool bDrag { get; set; } = true;
    /// <summary>This gesture scrolls the list.</summary>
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
        if (!bDrag) return;
        m_DraggingIcons[e.Id] = CloneImage(e.Dragged);
        if (Owner.Get<Button>() is { } button) button.Enabled = false;
        SetDraggedPosition(e);
    }

    public void OnDrag(PointerData e)
    {
        if (bMoveing) MoveScroll(e);
        else if (bDrag && m_DraggingIcons.GetValueOrDefault(e.Id) is not null) SetDraggedPosition(e);
    }

    public void OnEndDrag(PointerData e)
    {
        bMoveing = false;
        if (Owner.Get<Button>() is { } button) button.Enabled = true;
        OnEndDragCallBack?.Invoke(null, null);
        if (m_DraggingIcons.Remove(e.Id, out var icon)) icon?.SetActive(false);
        m_DraggingPlanes.Remove(e.Id);
    }

    public SceneObject? CloneImage(SceneObject? objdrag)
    {
        var clone = objClone;
        OnDragCallBack?.Invoke(clone, objdrag);
        if (clone is null) return null;
        // The callback may have put a frame in the place of the bare picture.
        if (objClone is { } frame && !ReferenceEquals(frame, clone))
        {
            frame.SetActive(true);
            clone.Transform.SetParent(frame.Transform);
            clone.Transform.LocalScale = Vector3.One;
        }
        if (clone.Transform is CanvasRect box && objdrag?.Transform is CanvasRect from) box.SizeDelta = from.Size;
        (clone.Get<CanvasGroup>() ?? clone.Add<CanvasGroup>()).TakesTouches = false;
        return clone;
    }

    void SetDraggedPosition(PointerData e)
    {
        vectLast = new(e.Position, 0);
        if (e.Under?.Transform is CanvasRect under) m_DraggingPlanes[e.Id] = under;
        if (m_DraggingIcons.GetValueOrDefault(e.Id)?.Transform is not { } icon || !m_DraggingPlanes.TryGetValue(e.Id, out var plane)) return;
        if (!plane.ToPlane(e.Position, e.PressEye, out var point)) return;
        icon.Position = point;
        icon.Rotation = plane.Rotation;
    }

    void MoveScroll(PointerData e)
    {
        vectLast = new(e.Position, 0);
        if (scroll is null || Pointers.Selected?.Transform is not CanvasRect reference || !reference.ToPlane(e.Position, e.PressEye, out var point)) return;
        scroll.horizontalNormalizedPosition += (reference.Position.X - point.X) * ScrollShare;
    }

    /// <summary>True when the first movement leads out of the list.</summary>
    bool bDragOrMove(PointerData e)
    {
        if (vectLast == Vector3.Zero) return false;
        var angle = GetAngle(vectLast, new(e.Position, 0)) + 90;
        vectLast = new(e.Position, 0);
        return angle is > 45 and < 135 or > 225 and < 345;
    }

    /// <summary>Degrees clockwise from straight up, -180 to 180.</summary>
    public static float GetAngle(Vector3 a, Vector3 b) => a == b ? 0 : float.RadiansToDegrees(MathF.Atan2(b.X - a.X, b.Y - a.Y));
}

/// <summary>Not in use. Takes what a <see cref="UGUIQuorlDrag"/> drops, and lights up while one hovers over it.</summary>
public sealed class UGUIQuorlDrop : CanvasPart, IDrop, IEnter, IExit
{
    public delegate void DropCallBack(SceneObject? dragged, SceneObject receiver);

    Color normalColor;

    [Saved] public Graphic? containerImage { get; set; }
    /// <summary>Its object receives the drop.</summary>
    [Saved] public Graphic? receivingImage { get; set; }
    [Saved] public Color highlightColor { get; set; } = new(1, 0.92f, 0.016f);
    /// <summary>Off: gestures that only scroll count as drops too.</summary>
    [Saved] public bool bReceviImage { get; set; } = true;
    public DropCallBack? OnDropCallBack { get; set; }

    public void OnPointerEnter(PointerData e)
    {
        if (containerImage is not null && GetDropSprite(e) is not null) containerImage.Color = highlightColor;
    }

    public void OnPointerExit(PointerData e) => Rest();

    public void OnDrop(PointerData e)
    {
        Rest();
        var source = GetDropSprite(e);
        if (receivingImage is not null && (source is not null || !bReceviImage)) OnDropCallBack?.Invoke(source, receivingImage.Owner);
    }

    public static SceneObject? GetDropSprite(PointerData data) => data.Dragged?.Get<UGUIQuorlDrag>() is { bDrag: true, bMoveing: false } ? data.Dragged : null;

    protected override void WhenEnabled()
    {
        if (containerImage is not null) normalColor = containerImage.Color;
    }

    void Rest()
    {
        if (containerImage is not null) containerImage.Color = normalColor;
    }
}
