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

    Look drawnLook;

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

    public void SetPoints(ReadOnlySpan<Vector3> newPoints)
    {
        if (newPoints.Length != points.Length)
            points = new Vector3[newPoints.Length];
        newPoints.CopyTo(points);
        (min, max) = Bounding.Of(points);
        drawnLook = default;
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
        if (stream.Camera is { Orthographic: false } || look != drawnLook)
            Build(look, stream);
        if (strip.Count == 0)
            return false;
        var corners = stream.AddQuads(key, material, texture: null, strip.Count / Quad.Corners, this);
        strip.CopyTo(corners);
        var offset = points[0] - stream.Eye;
        foreach (ref var corner in corners)
            (corner.Position, corner.Depth) = (
                corner.Position + new Vector2(offset.X, offset.Y),
                corner.Depth + offset.Z
            );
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
        drawnLook = look;
    }

    internal Color32 ColorAt(float position) => Engine.Colors.OfGradient(Colors, position).ToColor32();

    static float AspectRatioOf(Texture? texture) => texture == null ? 1 : (float)texture.Width / texture.Height;
}
