using System.Numerics;

namespace Engine;

/// <summary>A line through points in the world. Its flat side always faces the camera.</summary>
public sealed class LineRenderer : Renderer
{
    [Saved]
    Vector3[] points = [];
    Vector3 min;
    Vector3 max;

    /// <summary>All values that the triangles depend on, apart from the points.</summary>
    readonly record struct Look(float Width, int CornerPoints, float Tile, (float, Color)[] Colors, Vector3 Forward);

    /// <summary>The vertices of the line, four for each quad, relative to the first point.</summary>
    readonly List<Vertex> strip = [];

    Look shown;

    [Saved]
    public float Width { get; set; } = 1;

    /// <summary>
    /// Whether the texture is repeated along the line in its own proportions. Otherwise it is stretched over the whole
    /// length.
    /// </summary>
    [Saved]
    public bool TileTexture { get; set; }

    /// <summary>The number of extra points on the outside of each bend, which make it round.</summary>
    [Saved]
    public int CornerPoints { get; set; }

    /// <summary>The colour gradient along the line: colours at positions from 0 to 1, in ascending order.</summary>
    [Saved]
    public (float At, Color Color)[] Colors { get; set; } = [];

    public override Bounds Bounds => new((min + max) / 2, (max - min) / 2 + new Vector3(Width));

    public void SetPoints(ReadOnlySpan<Vector3> p)
    {
        if (p.Length != points.Length)
            points = new Vector3[p.Length];
        p.CopyTo(points);
        (min, max) = Bounding.Of(points);
        shown = default;
    }

    protected internal override void WhenCreated() => (min, max) = Bounding.Of(points);

    private protected override bool AddTriangles(DrawStream stream)
    {
        if (points.Length < 2 || Width <= 0 || !IsInView(stream, out var material, out var key))
            return false;
        if (TileTexture && material.Main is { } texture)
            texture.Wrap = Wrapping.Repeat;
        var look = new Look(
            Width,
            CornerPoints,
            TileTexture ? 1 / (Width * AspectRatioOf(material.Main)) : 0,
            Colors,
            stream.Camera?.Forward ?? Vector3.UnitZ
        );
        // An orthographic camera sees the line from the same direction everywhere, so moving it doesn't change the
        // triangles.
        if (stream.Camera is { Orthographic: false } || look != shown)
            Build(look, stream);
        if (strip.Count == 0)
            return false;
        var corners = stream.AddQuads(key, material, null, strip.Count / 4, this);
        strip.CopyTo(corners);
        var shift = points[0] - stream.Eye;
        foreach (ref var corner in corners)
            (corner.Position, corner.Depth) = (corner.Position + new Vector2(shift.X, shift.Y), corner.Depth + shift.Z);
        return true;
    }

    void Build(Look look, DrawStream stream)
    {
        strip.Clear();
        new LineStrip(
            strip,
            points,
            this,
            stream.Camera is { Orthographic: false } ? stream.Eye : null,
            look.Forward
        ).Draw(look.Width / 2, look.CornerPoints, look.Tile);
        shown = look;
    }

    internal Color32 ColorAt(float part) => Engine.Colors.OfGradient(Colors, part).ToColor32();

    static float AspectRatioOf(Texture? texture) => texture == null ? 1 : (float)texture.Width / texture.Height;
}

/// <summary>
/// The triangles of a line. Adjacent pieces share their inner corner, so that a translucent line doesn't overlap itself
/// in a bend.
/// </summary>
/// <param name="eye">The position of the camera, or null for an orthographic one.</param>
readonly ref struct LineStrip(
    List<Vertex> strip,
    ReadOnlySpan<Vector3> points,
    LineRenderer line,
    Vector3? eye,
    Vector3 forward
)
{
    readonly ReadOnlySpan<Vector3> points = points;

    /// <summary>
    /// The corners where two pieces meet. They share the inner corner, and each has an outer corner of its own.
    /// </summary>
    readonly record struct Joint(Vector3 Left, Vector3 Right, Vector3 NextLeft, Vector3 NextRight, bool TurnsLeft);

    /// <param name="tile">How often the texture repeats per unit of length. 0 stretches it over the whole line.</param>
    public void Draw(float half, int cornerPoints, float tile)
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        if (length <= 0)
            return;
        if (tile == 0)
            tile = 1 / length;

        var done = 0f;
        var before = default(Joint);
        for (var i = 0; i < points.Length - 1; i++)
        {
            var along = points[i + 1] - points[i];
            var piece = along.Length();
            if (piece <= 0)
                continue;
            if (done == 0)
                before = End(points[i], along, half);
            var next = Following(i + 1);
            var joint = next == default ? End(points[i + 1], along, half) : MakeJoint(points[i + 1], along, next, half);
            AddPiece(before, joint, done, done + piece, length, tile);
            done += piece;
            if (next != default)
                AddRoundCorner(points[i + 1], joint, half, cornerPoints, done, length, tile);
            before = joint;
        }
    }

    /// <summary>Returns the direction from a point to the next different one, or zero at the end of the line.</summary>
    Vector3 Following(int at)
    {
        for (var i = at + 1; i < points.Length; i++)
            if (points[i] != points[at])
                return points[i] - points[at];
        return default;
    }

    /// <summary>Returns the direction that is to the left of another one, as the camera sees it.</summary>
    Vector3 LeftOf(Vector3 place, Vector3 along)
    {
        var left = Vector3.Cross(eye is { } from ? place - from : forward, along);
        return left == default ? default : Vector3.Normalize(left);
    }

    Joint End(Vector3 place, Vector3 along, float half)
    {
        var side = LeftOf(place, along) * half;
        place -= points[0];
        return new(place + side, place - side, place + side, place - side, TurnsLeft: false);
    }

    Joint MakeJoint(Vector3 place, Vector3 along, Vector3 next, float half)
    {
        Vector3 a = LeftOf(place, along);
        Vector3 b = LeftOf(place, next);
        var turnsLeft = Vector3.Dot(a, next) > 0;
        // The inner corner is where the inner edges cross. In a sharp bend of short pieces this could lie beyond their
        // ends, so limit it.
        var reach = half / MathF.Max(0.05f, (1 + Vector3.Dot(a, b)) / 2);
        var most = MathF.Max(half, MathF.Min(along.Length(), next.Length()));
        var inner = (a + b) / 2 * reach;
        if (inner.Length() > most)
            inner *= most / inner.Length();
        place -= points[0];
        return turnsLeft
            ? new(place + inner, place - a * half, place + inner, place - b * half, TurnsLeft: true)
            : new(place + a * half, place - inner, place + b * half, place - inner, TurnsLeft: false);
    }

    void AddPiece(in Joint from, in Joint to, float start, float end, float length, float tile)
    {
        var a = line.ColorAt(start / length);
        var b = line.ColorAt(end / length);
        strip.Add(At(from.NextRight, start * tile, 0, a));
        strip.Add(At(from.NextLeft, start * tile, 1, a));
        strip.Add(At(to.Left, end * tile, 1, b));
        strip.Add(At(to.Right, end * tile, 0, b));
    }

    /// <summary>
    /// Fills the gap on the outside of a bend with a fan of triangles. Two of them at a time form a quad, like the rest
    /// of the line.
    /// </summary>
    void AddRoundCorner(Vector3 place, in Joint joint, float half, int cornerPoints, float at, float length, float tile)
    {
        place -= points[0];
        var inner = joint.TurnsLeft ? joint.Left : joint.Right;
        var (first, last) = joint.TurnsLeft ? (joint.Right, joint.NextRight) : (joint.Left, joint.NextLeft);
        var (innerV, outerV) = joint.TurnsLeft ? (1, 0) : (0, 1);
        var color = line.ColorAt(at / length);
        for (var i = 0; i <= cornerPoints; i += 2)
        {
            strip.Add(At(inner, at * tile, innerV, color));
            for (var corner = i; corner <= i + 2; corner++)
                strip.Add(At(Outer(corner), at * tile, outerV, color));
        }

        Vector3 Outer(int i)
        {
            if (i == 0)
                return first;
            if (i > cornerPoints)
                return last;
            var between = Vector3.Lerp(first, last, (float)i / (cornerPoints + 1)) - place;
            return between.LengthSquared() > 0 ? place + Vector3.Normalize(between) * half : last;
        }
    }

    static Vertex At(Vector3 place, float u, float v, Color32 color) =>
        new()
        {
            Position = new(place.X, place.Y),
            Depth = place.Z,
            Uv = new(u, v),
            Color = color,
        };
}
