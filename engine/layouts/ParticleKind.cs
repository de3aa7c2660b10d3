/*
 * Translates the words of a layout node into the settings of a particle graphic. Set replaces the
 * whole style, so words that are absent fall back to the defaults given here and not to earlier
 * values, whereas the maximum count keeps its current value. Range and ReadColors read the values
 * that can have several parts.
 */
using System.Numerics;

namespace Engine;

/// <summary>The style of particles, as it is written in a layout line.</summary>
static class ParticleKind
{
    public static void Set(CanvasParticles graphic, LayoutNode node)
    {
        var particles = graphic.Particles;
        particles.Sprite = node["art"] is { } art ? LayoutArt.Find(art) : null;
        particles.Max = node.Integer("max", particles.Max);
        // Tile counts are cut to whole numbers and are at least 1, so "tiles=4.8,0" gives 4 across
        // and 1 down.
        particles.Style = new()
        {
            Rate = node.Number("rate"),
            Burst = node.Integer("burst"),
            Duration = node.Number("duration", 1),
            Loop = node.Flag("loop"),
            Life = Range(node, "life", 1),
            Radius = node.Number("radius"),
            Direction = node.Number("dir", 90),
            Spread = node.Number("spread", 180),
            Speed = Range(node, "speed", 0),
            Pull = node.Pair("pull"),
            Size = Range(node, "size", 20),
            EndSize = node.Number("end", 1),
            Turn = Range(node, "turn", 0),
            Spin = Range(node, "spin", 0),
            Colors = ReadColors(node),
            TilesAcross = Math.Max(1, (int)node.Pair("tiles", Vector2.One).X),
            TilesDown = Math.Max(1, (int)node.Pair("tiles", Vector2.One).Y),
            Cycles = node.Number("cycles", 1),
        };
        if (!node.Flag("solid"))
            graphic.Material = Additive;
    }

    static Material Additive => Material.Standard("Quorl/UI/Particles/Additive");

    /// <summary>Reads a range. A single number is both its minimum and its maximum.</summary>
    static Vector2 Range(LayoutNode node, string key, float fallback) =>
        node[key]?.Contains(',') == true ? node.Pair(key) : new(node.Number(key, fallback));

    /// <summary>
    /// Spreads the colours evenly from 0 to 1: three names get 0, 0.5 and 1. The lower limit of 1
    /// for the divisor keeps a single name at 0 instead of dividing zero by zero.
    /// </summary>
    static (float, Color)[] ReadColors(LayoutNode node)
    {
        if (node["colors"]?.Split(',') is not { } names)
            return [];
        return
        [
            .. names.Select(
                (name, i) =>
                    (
                        i / Math.Max(1f, names.Length - 1),
                        Layouts.Theme.TryColor(name, out var color) ? color : throw node.Fault($"no colour '{name}'")
                    )
            ),
        ];
    }
}
