using System.Numerics;
namespace Engine;

/// <summary>
/// The place of a canvas object: a rectangle that hangs on anchors in its parent's. All values are computed when read, so
/// they are right at once, in inactive objects too. The local position and the anchored position are one value.
/// </summary>
public class CanvasRect : Transform
{
    static readonly Vector2 middle = new(0.5f);

    [Saved] Vector2 anchorMin = middle, anchorMax = middle, pivot = middle, anchored, sizeDelta = new(100);
    [Saved] float depth;

    public Vector2 AnchorMin { get => anchorMin; set => Change(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Change(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Change(ref pivot, value); }
    public Vector2 SizeDelta { get => sizeDelta; set => Change(ref sizeDelta, value); }

    public Vector2 AnchoredPosition
    {
        get => anchored;
        set
        {
            if (anchored == value || Driven) return;
            anchored = value;
            Moved();
        }
    }
    public Vector3 AnchoredPosition3
    {
        get => new(anchored, depth);
        set
        {
            if (AnchoredPosition3 == value || Driven) return;
            (anchored, depth) = (new(value.X, value.Y), value.Z);
            Moved();
        }
    }
    public override Vector3 LocalPosition
    {
        get => PlaceIn(ParentRect);
        set => AnchoredPosition3 = value - new Vector3(AnchorPoint(ParentRect), 0);
    }
    public override Quaternion LocalRotation
    {
        get => base.LocalRotation;
        set { if (base.LocalRotation == value || Driven) return; base.LocalRotation = value; Touch(); }
    }
    public override Vector3 LocalScale
    {
        get => base.LocalScale;
        set { if (base.LocalScale == value || Driven) return; base.LocalScale = value; Touch(); }
    }

    /// <summary>Lower left corner, measured from the anchors' lower left.</summary>
    public Vector2 OffsetMin
    {
        get => anchored - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }
    /// <summary>Upper right corner, measured from the anchors' upper right.</summary>
    public Vector2 OffsetMax
    {
        get => anchored + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>In own units, with the origin at the pivot.</summary>
    public Rect Rect => RectOf(Size);

    /// <summary>The real size, whatever the anchors.</summary>
    public Vector2 Size
    {
        get => anchorMin == anchorMax ? sizeDelta : sizeDelta + ParentSize * (anchorMax - anchorMin);
        set => SizeDelta = value - ParentSize * (anchorMax - anchorMin);
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void Corners(Span<Vector3> world)
    {
        var r = Rect;
        var toWorld = ToWorld;
        world[0] = Vector3.Transform(new(r.X, r.Y, 0), toWorld);
        world[1] = Vector3.Transform(new(r.X, r.Y + r.Height, 0), toWorld);
        world[2] = Vector3.Transform(new(r.X + r.Width, r.Y + r.Height, 0), toWorld);
        world[3] = Vector3.Transform(new(r.X + r.Width, r.Y, 0), toWorld);
    }

    /// <summary>The point of this rectangle's plane under a screen point. No eye: an overlay canvas, whose world is the screen.</summary>
    public bool ScreenToLocal(Vector2 screen, Camera? eye, out Vector2 local)
    {
        var hit = ToPlane(screen, eye, out var world);
        var p = hit ? PointToLocal(world) : default;
        local = new(p.X, p.Y);
        return hit;
    }

    /// <inheritdoc cref="ScreenToLocal"/>
    public bool ToPlane(Vector2 screen, Camera? eye, out Vector3 world)
    {
        var ray = eye is not null ? eye.RayAt(screen) : new Ray(new(screen, -1), Vector3.UnitZ);
        var place = ToWorld;
        var across = Vector3.Cross(new(place.M11, place.M12, place.M13), new(place.M21, place.M22, place.M23));
        var steep = Vector3.Dot(across, ray.Along);
        world = default;
        if (steep == 0) return false;
        var way = Vector3.Dot(across, place.Translation - ray.From) / steep;
        if (eye is not null && way < 0) return false;
        world = ray.From + ray.Along * way;
        return true;
    }

    public static Vector2 ToScreen(Vector3 world, Camera? eye)
    {
        var p = eye is null ? world : eye.ToScreen(world);
        return new(p.X, p.Y);
    }

    // ---------- for the canvas that owns this rectangle

    /// <summary>Set by a root canvas that decides place, size and scale of its own rectangle: what others write does not stay.</summary>
    internal bool Driven { get; private set; }

    internal void Drive(bool on) => Driven = on;

    internal void Drive(Vector3 position, Quaternion rotation, Vector3 scale, Vector2 size)
    {
        Driven = false;
        (AnchorMin, AnchorMax, Pivot) = (middle, middle, middle);
        SizeDelta = size;
        LocalPosition = position;
        LocalRotation = rotation;
        LocalScale = scale;
        Driven = true;
    }

    /// <summary>The nearest canvas, on this object or above it, that is switched on.</summary>
    internal Canvas? NearestCanvas
    {
        get
        {
            for (Transform? at = this; at is not null; at = at.Parent)
                if (at is CanvasRect { OwnCanvas: { Enabled: true } canvas }) return canvas;
            return null;
        }
    }

    /// <summary>Waits for its groups to be laid out.</summary>
    internal bool LayoutMarked;

    /// <summary>The canvas on this very object.</summary>
    internal Canvas? OwnCanvas;

    // ---------- for the drawing of a canvas: the reach says what a branch covers, so that it can be skipped outside a clip

    internal Reach Reach;
    internal bool ReachKnown;

    /// <summary>Something that shows here or below changed: the canvas must be written anew.</summary>
    internal void Touch()
    {
        for (Transform? at = this; at is not null; at = at.Parent)
        {
            if (at is not CanvasRect rect) continue;
            rect.ReachKnown = false;
            if (rect.OwnCanvas is not null) rect.OwnCanvas.Changed = true;
        }
    }

    internal Rect RectOf(Vector2 size) => new(-size.X * pivot.X, -size.Y * pivot.Y, size.X, size.Y);
    internal Vector2 SizeIn(Vector2 parent) => sizeDelta + parent * (anchorMax - anchorMin);
    internal Vector3 PlaceIn(in Rect parent) => new(AnchorPoint(parent) + anchored, depth);

    Vector2 AnchorPoint(in Rect parent) =>
        new Vector2(parent.X, parent.Y) + new Vector2(parent.Width, parent.Height) * (anchorMin + (anchorMax - anchorMin) * pivot);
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
        if (field == value || Driven) return;
        var before = Size;
        field = value;
        if (Size != before) Resized();
        Moved();
    }

    void Moved()
    {
        MarkMoved();
        Touch();
    }

    /// <summary>Reaches the children that stretch with this one. Their places change too, but those are computed when read.</summary>
    void Resized()
    {
        ReachKnown = false;
        Canvases.NoteResized(this);
        for (var i = 0; i < Count; i++)
            if (this[i] is CanvasRect child && child.anchorMin != child.anchorMax) child.Resized();
    }

    internal override Transform MakeForChild() => new CanvasRect();

    protected internal override void WhenParentChanged()
    {
        if (anchorMin != anchorMax) Resized();
        OwnCanvas?.PlaceRoot();
        Touch();
    }

    protected internal override void WhenChildrenChanged()
    {
        Touch();
        if (CanvasLayout.HasGroup(this)) Canvases.MarkLayout(this);
    }
}
