using System.Numerics;

namespace Engine;

/// <summary>A graphic as it was last drawn.</summary>
struct CanvasPiece
{
    public Graphic Graphic;
    public Matrix4x4 ToCanvas;
    public CanvasClip Clip;

    /// <summary>The area that the mesh covers, in units of the root canvas.</summary>
    public BoundingBox CoveredBox;

    public float Alpha;
    public bool TakesTouches;

    /// <summary>The index of the next piece in the same draw call, or -1.</summary>
    public int Next;
}

/// <summary>
/// The step that collects all graphics of a root canvas after a change, with their positions, clips and opacity. <see
/// cref="CanvasBatcher"/> turns them into draw calls.
/// </summary>
static class CanvasWriter
{
    /// <summary>The state that an object inherits from those above it.</summary>
    struct Inherited
    {
        public CanvasClip Clip;
        public float Alpha;
        public bool TakesTouches;
        public bool HasClip;
        public bool IsRightToLeft;
    }

    /// <summary>A nested canvas with its own batch that still has to be written.</summary>
    readonly record struct PendingCanvas(Canvas Canvas, Vector2 Size, Matrix4x4 ToCanvas, Inherited Inherited);

    static readonly ReusableList<PendingCanvas> pendingCanvases = new();
    static Canvas root = null!;
    static Canvas current = null!;

    public static void Write(Canvas canvas)
    {
        root = canvas;
        canvas.Changed = false;
        pendingCanvases.Clear();
        pendingCanvases.Add(
            new(
                canvas,
                canvas.Box.Size,
                Matrix4x4.Identity,
                new()
                {
                    Clip = CanvasClip.All,
                    Alpha = 1,
                    TakesTouches = true,
                    IsRightToLeft = canvas.IsRightToLeft,
                }
            )
        );
        // CollectPieces appends the nested canvases that have their own sorting. Each gets its own batch.
        for (var i = 0; i < pendingCanvases.Count; i++)
        {
            var next = pendingCanvases[i];
            current = next.Canvas;
            current.Changed = false;
            current.Pieces.Clear();
            CollectPieces(current.Box, next.Size, next.ToCanvas, next.Inherited);
            CanvasBatcher.Fill(current.Batch, current.Pieces.All);
        }
        // These static references would otherwise keep the last canvas, and all objects that it refers to, in memory.
        pendingCanvases.Clear();
        root = current = null!;
    }

    /// <summary>
    /// Adds the graphics of a rectangle and of those below it to the current canvas. Returns the area that they cover,
    /// in units of the rectangle.
    /// </summary>
    static BoundingBox CollectPieces(CanvasRect box, Vector2 size, in Matrix4x4 toCanvas, Inherited inherited)
    {
        var rect = box.RectOf(size);
        var coveredBox = BoundingBox.None;
        var parts = box.Owner.Parts;
        ApplyParts(parts, ref inherited, out var clips);
        for (var i = 0; i < parts.Count; i++)
            if (parts[i] is Graphic { Running: true } graphic)
                AddPiece(graphic, rect, toCanvas, inherited, ref coveredBox);
        if (!clips)
        {
            coveredBox.Add(CollectChildren(box, rect, size, toCanvas, inherited));
            return coveredBox;
        }
        inherited.Clip = inherited.Clip.Intersect(rect, toCanvas);
        inherited.HasClip = true;
        if (!CollectChildren(box, rect, size, toCanvas, inherited).IsEmpty)
            coveredBox.Add(BoundingBox.Of(rect));
        return coveredBox;
    }

    /// <summary>Applies the components that affect everything on their object and below it.</summary>
    /// <param name="clips">Whether the object hides what lies outside of its rectangle.</param>
    static void ApplyParts(IReadOnlyList<Component> parts, ref Inherited inherited, out bool clips)
    {
        clips = false;
        for (var i = 0; i < parts.Count; i++)
        {
            if (!parts[i].Running)
                continue;
            if (parts[i] is CanvasGroup group)
            {
                inherited.Alpha *= group.Alpha;
                inherited.TakesTouches &= group.TakesTouches;
            }
            clips |= parts[i] is ClipRect;
            inherited.IsRightToLeft &= parts[i] is not KeepsSides;
        }
    }

    static BoundingBox CollectChildren(
        CanvasRect box,
        in Rect rect,
        Vector2 size,
        in Matrix4x4 toCanvas,
        in Inherited inherited
    )
    {
        var childrenBox = BoundingBox.None;
        var visibleWindow = inherited.HasClip ? inherited.Clip.ToLocal(toCanvas) : null;
        for (var i = 0; i < box.Count; i++)
        {
            if (box[i] is not CanvasRect child || !child.Owner.Active)
                continue;
            var position = child.GetPositionIn(rect);
            var isOnlyMoved = child.LocalScale == Vector3.One && child.LocalRotation.IsIdentity;
            if (
                isOnlyMoved
                && child.IsCoveredBoxKnown
                && visibleWindow is { } visible
                && visible.Misses(child.CoveredBox, position)
            )
            {
                // PERF: Skip rows outside the clip, because a long list has a thousand of them and shows only a dozen.
                childrenBox.Add(child.CoveredBox, position);
                continue;
            }
            var childToCanvas = toCanvas;
            if (isOnlyMoved)
                childToCanvas.Translation = Vector3.Transform(position, toCanvas);
            else
                childToCanvas = LocalMatrix(child, position) * toCanvas;
            if (child.OwnCanvas is { Running: true, HasOwnSorting: true } canvas)
            {
                pendingCanvases.Add(new(canvas, child.SizeIn(size), childToCanvas, inherited));
                childrenBox = Everything; // not measured here, because it has its own batch
                continue;
            }
            child.CoveredBox = CollectPieces(child, child.SizeIn(size), childToCanvas, inherited);
            child.IsCoveredBoxKnown = true;
            if (isOnlyMoved)
                childrenBox.Add(child.CoveredBox, position);
            else
                childrenBox.Add(child.CoveredBox, LocalMatrix(child, position));
        }
        return childrenBox;
    }

    static BoundingBox Everything => new() { Min = new(-1e9f), Max = new(1e9f) };

    static void AddPiece(
        Graphic graphic,
        in Rect rect,
        in Matrix4x4 toCanvas,
        in Inherited inherited,
        ref BoundingBox coveredBox
    )
    {
        graphic.IsRightToLeft = inherited.IsRightToLeft && !graphic.Mirrored;
        graphic.Refresh(root.PixelPerfect);
        var meshBox = graphic.MeshBox;
        var graphicToCanvas = toCanvas;
        if (graphic.IsRightToLeft)
        {
            graphicToCanvas = Unmirror(rect, toCanvas);
            coveredBox.Add(meshBox, graphicToCanvas * Inverse(toCanvas));
        }
        else
            coveredBox.Add(meshBox);
        if (graphic.TouchTarget)
            coveredBox.Add(BoundingBox.Of(rect));
        else if (meshBox.IsEmpty)
            return;

        var piece = new CanvasPiece
        {
            Graphic = graphic,
            ToCanvas = graphicToCanvas,
            Clip = inherited.Clip,
            Alpha = inherited.Alpha,
            TakesTouches = inherited.TakesTouches && graphic.TouchTarget,
        };
        if (graphic.SnapsToPixels)
            piece.ToCanvas = SnapToPixels(graphicToCanvas);
        piece.CoveredBox = meshBox.IsEmpty ? meshBox : meshBox.TransformedBy(piece.ToCanvas);
        if (inherited.HasClip && (meshBox.IsEmpty || inherited.Clip.Misses(piece.CoveredBox)))
        {
            // The graphic is invisible, but it can still take touches.
            if (!piece.TakesTouches || inherited.Clip.Misses(BoundingBox.Of(rect).TransformedBy(toCanvas)))
                return;
            piece.CoveredBox = BoundingBox.None;
        }
        current.Pieces.Add(piece);
    }

    /// <summary>Mirrors a graphic about its own middle, so that it looks normal on a mirrored canvas.</summary>
    static Matrix4x4 Unmirror(in Rect rect, Matrix4x4 m)
    {
        var middle = Vector3.Transform(new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2, 0), m).X;
        m.M11 = -m.M11;
        m.M21 = -m.M21;
        m.M31 = -m.M31;
        m.M41 = 2 * middle - m.M41;
        return m;
    }

    static Matrix4x4 Inverse(in Matrix4x4 m) => Matrix4x4.Invert(m, out var inverse) ? inverse : default;

    static Matrix4x4 LocalMatrix(CanvasRect box, Vector3 position)
    {
        var rotation = box.LocalRotation;
        var scale = box.LocalScale;
        var m = rotation.IsIdentity ? Matrix4x4.Identity : Matrix4x4.CreateFromQuaternion(rotation);
        if (scale != Vector3.One)
        {
            m.M11 *= scale.X;
            m.M12 *= scale.X;
            m.M13 *= scale.X;
            m.M21 *= scale.Y;
            m.M22 *= scale.Y;
            m.M23 *= scale.Y;
            m.M31 *= scale.Z;
            m.M32 *= scale.Z;
            m.M33 *= scale.Z;
        }
        m.Translation = position;
        return m;
    }

    static Matrix4x4 SnapToPixels(Matrix4x4 m)
    {
        if (root.Mode == CanvasMode.World || m.M12 != 0 || m.M21 != 0)
            return m;
        var halfScreen = root.PixelSize / 2;
        m.M41 = (MathF.Round(m.M41 * root.Scale + halfScreen.X) - halfScreen.X) / root.Scale;
        m.M42 = (MathF.Round(m.M42 * root.Scale + halfScreen.Y) - halfScreen.Y) / root.Scale;
        return m;
    }
}
