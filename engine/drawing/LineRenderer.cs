using System.Numerics;
namespace Engine;

/// <summary>A line through places in the world, turned towards the camera.</summary>
public sealed class LineRenderer : Renderer
{
    [Saved] Vector3[] points = [];
    Vector3 min, max;

    [Saved] public float Width { get; set; } = 1;
    /// <summary>The texture repeats along the line, as wide as it is drawn high. Otherwise it is stretched once from end to end.</summary>
    [Saved] public bool TileTexture { get; set; }
    /// <summary>Points on the outside of each bend, which make it round.</summary>
    [Saved] public int CornerPoints { get; set; }
    /// <summary>Colours at parts of the length, from 0 to 1 in ascending order; between them they blend.</summary>
    [Saved] public (float At, Color Color)[] Colors { get; set; } = [];

    public override Bounds Bounds => new((min + max) / 2, (max - min) / 2 + new Vector3(Width));

    public void SetPoints(ReadOnlySpan<Vector3> p)
    {
        if (p.Length != points.Length) points = new Vector3[p.Length];
        p.CopyTo(points);
        (min, max) = Bounding.Of(points);
    }

    protected internal override void WhenCreated() => (min, max) = Bounding.Of(points);

    private protected override bool Show(DrawStream stream)
    {
        if (points.Length < 2 || Width <= 0 || !InSight(stream, out var material, out var key)) return false;
        if (TileTexture && material.Main is { } texture) texture.Wrap = Wrapping.Repeat;
        new LineStrip(stream, material, key, this).Draw(points, Width / 2, CornerPoints, TileTexture ? 1 / (Width * SideRatio(material.Main)) : 0);
        return true;
    }

    internal Color32 ColorAt(float part) => Engine.Colors.Along(Colors, part).ToColor32();

    static float SideRatio(Texture? texture) => texture == null ? 1 : (float)texture.Width / texture.Height;
}

/// <summary>The triangles of a line. Neighbouring pieces share their inner corner, so that a translucent line nowhere lies over itself.</summary>
readonly ref struct LineStrip(DrawStream stream, Material material, SortKey key, LineRenderer line)
{
    /// <summary>Where two pieces meet: the inner corner, and the outer corner of the earlier and the later piece.</summary>
    readonly record struct Joint(Vector3 Left, Vector3 Right, Vector3 NextLeft, Vector3 NextRight, bool TurnsLeft);

    static readonly int[] triangle = [0, 1, 2];

    /// <param name="tile">Parts of the texture in one unit of length; 0 stretches it over all.</param>
    public void Draw(ReadOnlySpan<Vector3> points, float half, int cornerPoints, float tile)
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++) length += Vector3.Distance(points[i - 1], points[i]);
        if (length <= 0) return;
        if (tile == 0) tile = 1 / length;

        var (done, before) = (0f, default(Joint));
        for (var i = 0; i < points.Length - 1; i++)
        {
            var along = points[i + 1] - points[i];
            var piece = along.Length();
            if (piece <= 0) continue;
            if (done == 0) before = End(points[i], along, half);
            var next = Following(points, i + 1);
            var joint = next == default ? End(points[i + 1], along, half) : Bend(points[i + 1], along, next, half);
            Piece(before, joint, done, done + piece, length, tile);
            done += piece;
            if (next != default) Round(points[i + 1], joint, half, cornerPoints, done, length, tile);
            before = joint;
        }
    }

    /// <summary>The direction after a point; equal points are skipped.</summary>
    static Vector3 Following(ReadOnlySpan<Vector3> points, int at)
    {
        for (var i = at + 1; i < points.Length; i++) if (points[i] != points[at]) return points[i] - points[at];
        return default;
    }

    /// <summary>To the left of a direction, as the camera sees it.</summary>
    Vector3 LeftOf(Vector3 place, Vector3 along)
    {
        var sight = stream.Camera is { Orthographic: false } ? place - stream.Eye : stream.Camera?.Forward ?? Vector3.UnitZ;
        var left = Vector3.Cross(sight, along);
        return left == default ? default : Vector3.Normalize(left);
    }

    Joint End(Vector3 place, Vector3 along, float half)
    {
        var side = LeftOf(place, along) * half;
        place -= stream.Eye;
        return new(place + side, place - side, place + side, place - side, false);
    }

    Joint Bend(Vector3 place, Vector3 along, Vector3 next, float half)
    {
        Vector3 a = LeftOf(place, along), b = LeftOf(place, next);
        var turnsLeft = Vector3.Dot(a, next) > 0;
        // Where the inner edges cross; a sharp bend of short pieces would put it beyond their ends.
        var reach = half / MathF.Max(0.05f, (1 + Vector3.Dot(a, b)) / 2);
        var most = MathF.Max(half, MathF.Min(along.Length(), next.Length()));
        var inner = (a + b) / 2 * reach;
        if (inner.Length() > most) inner *= most / inner.Length();
        place -= stream.Eye;
        return turnsLeft
            ? new(place + inner, place - a * half, place + inner, place - b * half, true)
            : new(place + a * half, place - inner, place + b * half, place - inner, false);
    }

    void Piece(in Joint from, in Joint to, float start, float end, float length, float tile)
    {
        var corners = stream.AddQuads(key, material, null, 1, line);
        var (a, b) = (line.ColorAt(start / length), line.ColorAt(end / length));
        corners[0] = At(from.NextRight, start * tile, 0, a);
        corners[1] = At(from.NextLeft, start * tile, 1, a);
        corners[2] = At(to.Left, end * tile, 1, b);
        corners[3] = At(to.Right, end * tile, 0, b);
    }

    /// <summary>Fills the gap on the outside of a bend.</summary>
    void Round(Vector3 place, in Joint joint, float half, int cornerPoints, float at, float length, float tile)
    {
        place -= stream.Eye;
        var inner = joint.TurnsLeft ? joint.Left : joint.Right;
        var (first, last) = joint.TurnsLeft ? (joint.Right, joint.NextRight) : (joint.Left, joint.NextLeft);
        var (innerV, outerV) = joint.TurnsLeft ? (1, 0) : (0, 1);
        var color = line.ColorAt(at / length);
        var from = first;
        for (var i = 1; i <= cornerPoints + 1; i++)
        {
            var to = last;
            if (i <= cornerPoints)
            {
                var between = Vector3.Lerp(first, last, (float)i / (cornerPoints + 1)) - place;
                if (between.LengthSquared() > 0) to = place + Vector3.Normalize(between) * half;
            }
            var corners = stream.Add(key, material, null, 3, triangle, line);
            corners[0] = At(inner, at * tile, innerV, color);
            corners[1] = At(from, at * tile, outerV, color);
            corners[2] = At(to, at * tile, outerV, color);
            from = to;
        }
    }

    static Vertex At(Vector3 place, float u, float v, Color32 color) => new() { Position = new(place.X, place.Y), Depth = place.Z, Uv = new(u, v), Color = color };
}
