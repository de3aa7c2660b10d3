using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of a canvas object, placed by anchors in the rectangle of its parent. All values are computed when
/// read, so they are always up to date, even in inactive objects. The local position and the anchored position share
/// one value.
/// </summary>
public class CanvasRect : Transform
{
    static readonly Vector2 middle = new(0.5f);

    [Saved]
    Vector2 anchorMin = middle,
        anchorMax = middle,
        pivot = middle,
        anchoredPosition,
        sizeDelta = new(100);

    [Saved]
    float depth;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }
    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value || IsDriven)
                return;
            anchoredPosition = value;
            OnMoved();
        }
    }
    public Vector3 AnchoredPosition3
    {
        get => new(anchoredPosition, depth);
        set
        {
            if (AnchoredPosition3 == value || IsDriven)
                return;
            anchoredPosition = new(value.X, value.Y);
            depth = value.Z;
            OnMoved();
        }
    }
    public override Vector3 LocalPosition
    {
        get => GetPositionIn(ParentRect);
        set => AnchoredPosition3 = value - new Vector3(AnchorPoint(ParentRect), 0);
    }
    public override Quaternion LocalRotation
    {
        get => base.LocalRotation;
        set
        {
            if (base.LocalRotation == value || IsDriven)
                return;
            base.LocalRotation = value;
            MarkChanged();
        }
    }
    public override Vector3 LocalScale
    {
        get => base.LocalScale;
        set
        {
            if (base.LocalScale == value || IsDriven)
                return;
            base.LocalScale = value;
            MarkChanged();
        }
    }

    /// <summary>Lower left corner, measured from the anchors' lower left.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>Upper right corner, measured from the anchors' upper right.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The rectangle in local units, with the origin at the pivot.</summary>
    public Rect Rect => RectOf(Size);

    /// <summary>The actual size, independent of the anchors.</summary>
    public Vector2 Size
    {
        get => anchorMin == anchorMax ? sizeDelta : sizeDelta + ParentSize * (anchorMax - anchorMin);
        set => SizeDelta = value - ParentSize * (anchorMax - anchorMin);
    }

    /// <summary>Writes the corners in world space: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> world)
    {
        var r = Rect;
        var toWorld = ToWorld;
        world[0] = Vector3.Transform(new(r.X, r.Y, 0), toWorld);
        world[1] = Vector3.Transform(new(r.X, r.Y + r.Height, 0), toWorld);
        world[2] = Vector3.Transform(new(r.X + r.Width, r.Y + r.Height, 0), toWorld);
        world[3] = Vector3.Transform(new(r.X + r.Width, r.Y, 0), toWorld);
    }

    /// <summary>
    /// Finds the point of this rectangle's plane that lies under a screen point. Returns false if there is none.
    /// </summary>
    /// <param name="camera">The camera of the canvas, or null for an overlay, whose world coordinates are screen
    /// pixels.</param>
    public bool ScreenToLocal(Vector2 screen, Camera? camera, out Vector2 local)
    {
        var isHit = ScreenToWorld(screen, camera, out var world);
        var p = isHit ? PointToLocal(world) : default;
        local = new(p.X, p.Y);
        return isHit;
    }

    /// <inheritdoc cref="ScreenToLocal"/>
    public bool ScreenToWorld(Vector2 screen, Camera? camera, out Vector3 world)
    {
        var ray = camera is not null ? camera.RayAt(screen) : new Ray(new(screen, -1), Vector3.UnitZ);
        var toWorld = ToWorld;
        var normal = Vector3.Cross(
            new(toWorld.M11, toWorld.M12, toWorld.M13),
            new(toWorld.M21, toWorld.M22, toWorld.M23)
        );
        var slope = Vector3.Dot(normal, ray.Along);
        world = default;
        if (slope == 0)
            return false;
        var distance = Vector3.Dot(normal, toWorld.Translation - ray.From) / slope;
        if (camera is not null && distance < 0)
            return false;
        world = ray.From + ray.Along * distance;
        return true;
    }

    public static Vector2 ToScreen(Vector3 world, Camera? camera)
    {
        var p = camera is null ? world : camera.ToScreen(world);
        return new(p.X, p.Y);
    }

    // ---------- placement by the canvas

    /// <summary>
    /// Whether a root canvas controls position, size and scale of this rectangle. Other changes are ignored then.
    /// </summary>
    internal bool IsDriven { get; private set; }

    internal void StopDriving() => IsDriven = false;

    internal void Drive(Vector3 position, Quaternion rotation, Vector3 scale, Vector2 size)
    {
        IsDriven = false;
        AnchorMin = middle;
        AnchorMax = middle;
        Pivot = middle;
        SizeDelta = size;
        LocalPosition = position;
        LocalRotation = rotation;
        LocalScale = scale;
        IsDriven = true;
    }

    /// <summary>The nearest enabled canvas on this object or above it.</summary>
    internal Canvas? NearestCanvas
    {
        get
        {
            for (Transform? ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
                if (ancestor is CanvasRect { OwnCanvas: { Enabled: true } canvas })
                    return canvas;
            return null;
        }
    }

    /// <summary>Whether the layout groups of this rectangle are waiting for the next rebuild.</summary>
    internal bool IsLayoutQueued;

    /// <summary>The canvas on this object itself.</summary>
    internal Canvas? OwnCanvas;

    // ---------- drawing

    /// <summary>
    /// The area that this rectangle and everything below it cover. If it lies outside of a clip, none of them are
    /// drawn.
    /// </summary>
    internal BoundingBox CoveredBox;

    internal bool IsCoveredBoxKnown;

    /// <summary>Marks the canvas to be redrawn after a visible change of this object or one below it.</summary>
    internal void MarkChanged()
    {
        for (Transform? ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor is not CanvasRect rect)
                continue;
            rect.IsCoveredBoxKnown = false;
            if (rect.OwnCanvas is not null)
                rect.OwnCanvas.Changed = true;
        }
    }

    internal Rect RectOf(Vector2 size) => new(-size.X * pivot.X, -size.Y * pivot.Y, size.X, size.Y);

    internal Vector2 SizeIn(Vector2 parent) => sizeDelta + parent * (anchorMax - anchorMin);

    internal Vector3 GetPositionIn(in Rect parent) => new(AnchorPoint(parent) + anchoredPosition, depth);

    Vector2 AnchorPoint(in Rect parent) =>
        new Vector2(parent.X, parent.Y)
        + new Vector2(parent.Width, parent.Height) * (anchorMin + (anchorMax - anchorMin) * pivot);

    Vector2 ParentSize => Parent is CanvasRect parent ? parent.Size : default;
    Rect ParentRect => Parent is CanvasRect parent ? parent.Rect : default;

    void SetOffsets(Vector2 min, Vector2 max)
    {
        var size = max - min;
        AnchoredPosition = min + size * pivot;
        SizeDelta = size;
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value || IsDriven)
            return;
        var oldSize = Size;
        field = value;
        if (Size != oldSize)
            OnResized();
        OnMoved();
    }

    void OnMoved()
    {
        MarkMoved();
        MarkChanged();
    }

    /// <summary>
    /// Notifies the parts of this rectangle and of the children that stretch with it. Positions are computed when read,
    /// so they need no update.
    /// </summary>
    void OnResized()
    {
        IsCoveredBoxKnown = false;
        Canvases.QueueResized(this);
        for (var i = 0; i < Count; i++)
            if (this[i] is CanvasRect child && child.anchorMin != child.anchorMax)
                child.OnResized();
    }

    internal override Transform CreateForChild() => new CanvasRect();

    protected internal override void WhenParentChanged()
    {
        if (anchorMin != anchorMax)
            OnResized();
        OwnCanvas?.FitRoot();
        MarkChanged();
    }

    protected internal override void WhenChildrenChanged()
    {
        MarkChanged();
        if (CanvasLayout.HasGroup(this))
            Canvases.MarkLayout(this);
    }
}
