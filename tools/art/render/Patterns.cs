using System.Numerics;
using ArtTool.Paint;

namespace ArtTool.Models;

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
    public static ColorPattern Blocks(float wide, float tall) =>
        (c, p, n) =>
        {
            const float joint = .1f;
            const float variation = .28f;
            var (u, v) = Flat(p, n);
            v /= tall;
            var row = (int)MathF.Floor(v);
            u = u / wide + (row & 1) * .5f + Noise.Cell(row, 7) * .3f;
            var column = (int)MathF.Floor(u);
            var shade = 1 + (Noise.Cell(column, row, 3) - .5f) * variation * 2 + Noise.At(p * 3 / wide) * .1f;
            var edge = MathF.Min(Edge(u - column, joint), Edge(v - row, joint * wide / tall));
            return c * shade * (.55f + .45f * edge);
        };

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
    public static ColorPattern Planks(float wide) =>
        (c, p, n) =>
        {
            var (u, v) = Flat(p, n);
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
