using System.Numerics;
using ArtTool.Paint;

namespace ArtTool.Models;

/// <summary>Returns the colour of a material at a point of its surface.</summary>
/// <param name="color">The colour of the material without the pattern.</param>
/// <param name="point">The point, in the body's own space.</param>
/// <param name="normal">The direction that points away from the surface there.</param>
delegate Vector3 ColorPattern(Vector3 color, Vector3 point, Vector3 normal);

/// <summary>The material of a surface.</summary>
/// <param name="Rough">0 is polished and shows a sharp reflection, 1 is dull.</param>
/// <param name="Metal">1 for metal, whose reflections have its own colour.</param>
/// <param name="Soft">How far light reaches beyond the edge of the lit side, as in skin. 0 for a hard edge.</param>
/// <param name="Glow">The brightness of the material's own light. 0 if it doesn't glow.</param>
sealed record Material(Vector3 Color, float Rough = .8f, float Metal = 0, float Soft = 0, float Glow = 0)
{
    /// <summary>The pattern on the surface, or null for a single colour.</summary>
    public ColorPattern? Pattern { get; init; }

    public Vector3 ColorAt(Vector3 point, Vector3 normal) => Pattern == null ? Color : Pattern(Color, point, normal);

    /// <summary>Converts a colour such as "#D9B36A" to linear light.</summary>
    public static Vector3 Hex(string hex)
    {
        var v = Convert.ToInt32(hex.TrimStart('#'), 16);
        static float Linear(int b) => MathF.Pow(b / 255f, 2.2f);
        return new(Linear(v >> 16 & 255), Linear(v >> 8 & 255), Linear(v & 255));
    }
}

/// <summary>Surface patterns. u runs along the wall, v up it.</summary>
static class Patterns
{
    /// <summary>
    /// Returns the position in the pattern for a point of a surface. The pattern is laid on from the side that the
    /// surface faces: the top, the front or a side.
    /// </summary>
    static (float U, float V) Flat(Vector3 p, Vector3 n)
    {
        var absolute = Vector3.Abs(n);
        return absolute.Y > .8f ? (p.X, p.Z)
            : absolute.X > absolute.Z ? (p.Z, p.Y)
            : (p.X, p.Y);
    }

    /// <summary>Returns 0 at both ends of a stone or board, and 1 from a distance of "width" on.</summary>
    static float Edge(float t, float width) => Math.Clamp(MathF.Min(t, 1 - t) / width, 0, 1);

    /// <summary>Returns a pattern of blocks in rows, each with a shade of its own, and dark joints.</summary>
    public static ColorPattern Blocks(float wide, float tall, float joint = .1f, float vary = .28f) =>
        (c, p, n) =>
        {
            var (u, v) = Flat(p, n);
            v /= tall;
            var row = (int)MathF.Floor(v);
            u = u / wide + (row & 1) * .5f + Noise.Cell(row, 7) * .3f;
            var column = (int)MathF.Floor(u);
            var shade = 1 + (Noise.Cell(column, row, 3) - .5f) * vary * 2 + Noise.At(p * 3 / wide) * .1f;
            var edge = MathF.Min(Edge(u - column, joint), Edge(v - row, joint * wide / tall));
            return c * shade * (.55f + .45f * edge);
        };

    /// <summary>Returns a pattern of blocks in rows for the wall of a round tower.</summary>
    public static ColorPattern RoundBlocks(float radius, float wide, float tall) =>
        (c, p, n) => Blocks(wide, tall)(c, new(MathF.Atan2(p.Z, p.X) * radius, p.Y, 0), Vector3.UnitZ);

    /// <summary>Returns a pattern of roof tiles in rows that overlap downhill.</summary>
    public static ColorPattern Shingles(float wide, float tall) =>
        (c, p, n) =>
        {
            var (u, v) = MathF.Abs(n.X) > MathF.Abs(n.Z) ? (p.Z, p.Y) : (p.X, p.Y);
            v /= tall * MathF.Max(.3f, 1 - MathF.Abs(n.Y) * .5f);
            var row = (int)MathF.Floor(v);
            u = u / wide + (row & 1) * .5f;
            var column = (int)MathF.Floor(u);
            var inRow = v - row;
            var shade = 1 + (Noise.Cell(column, row, 5) - .5f) * .5f;
            return c
                * shade
                * (.62f + .5f * Math.Clamp(inRow * 2.2f, 0, 1) * Edge(u - column, .12f))
                * (1 + Noise.Layers(p * .8f, 2) * .2f);
        };

    /// <summary>Returns a pattern of boards, each with a shade and a grain of its own.</summary>
    public static ColorPattern Planks(float wide, bool upright = true) =>
        (c, p, n) =>
        {
            var (u, v) = Flat(p, n);
            if (!upright)
                (u, v) = (v, u);
            u /= wide;
            var board = (int)MathF.Floor(u);
            var grain = Noise.At(u * 9, v * .8f / wide, board) * .18f;
            return c * (.75f + Noise.Cell(board, 11) * .45f + grain) * (.5f + .5f * Edge(u - board, .12f));
        };

    /// <summary>Returns a pattern of soft spots, lighter and darker or in a second colour.</summary>
    public static ColorPattern Mottled(float size, float strength, Vector3? other = null) =>
        (c, p, n) =>
        {
            var t = Noise.Layers(p / size, 3);
            return other is { } o ? Vector3.Lerp(c, o, Math.Clamp(t * strength + .5f, 0, 1)) : c * (1 + t * strength);
        };

    /// <summary>Returns the growth rings on the end of a trunk that lies along z or y.</summary>
    public static ColorPattern Rings(float wide) =>
        (c, p, n) =>
            c
            * (
                .8f
                + .25f
                    * MathF.Sin(
                        (new Vector2(p.X, MathF.Abs(n.Y) > .6f ? p.Z : p.Y).Length() + Noise.At(p * 4) * .03f)
                            / wide
                            * 6.28f
                    )
            );

    /// <summary>Returns a pattern of linked iron rings, for chain mail.</summary>
    public static ColorPattern Mail(float size) =>
        (c, p, n) =>
        {
            var u = MathF.Atan2(p.Z, p.X) * .9f / size;
            var v = p.Y / size * 1.3f;
            var row = (int)MathF.Floor(v);
            u += (row & 1) * .5f;
            var d = new Vector2(u - MathF.Floor(u) - .5f, v - row - .5f).Length();
            return c * (.35f + .8f * MathF.Exp(-MathF.Pow((d - .36f) * 7, 2)));
        };

    /// <summary>Returns a pattern of strands that hang down, for hair, thatch and fur.</summary>
    public static ColorPattern Strands(float fine, float strength) =>
        (c, p, n) => c * (1 + Noise.Layers(new Vector3(p.X / fine, p.Y / fine * .12f, p.Z / fine), 2) * strength);
}
