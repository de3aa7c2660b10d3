namespace Engine;

/// <summary>Converts and mixes colours.</summary>
public static class Colors
{
    public static Color White { get; } = new(1, 1, 1);

    public static Color ToColor(this Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    public static Color32 ToColor32(this Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    public static Color Blend(Color from, Color to, float share) =>
        new(
            from.R + (to.R - from.R) * share,
            from.G + (to.G - from.G) * share,
            from.B + (to.B - from.B) * share,
            from.A + (to.A - from.A) * share
        );

    /// <summary>
    /// Returns the colour at a position of a gradient, whose stops are in ascending order. White if there are none.
    /// </summary>
    public static Color OfGradient((float At, Color Color)[] stops, float position)
    {
        if (stops.Length == 0)
            return White;
        var next = 0;
        while (next < stops.Length && stops[next].At < position)
            next++;
        if (next == 0 || next == stops.Length)
            return stops[Math.Min(next, stops.Length - 1)].Color;
        var before = stops[next - 1];
        var after = stops[next];
        return Blend(before.Color, after.Color, (position - before.At) / (after.At - before.At));
    }

    static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
