namespace Engine;

public static class Colors
{
    public static Color ToColor(this Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    public static Color32 ToColor32(this Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    public static Color Blend(Color from, Color to, float part) =>
        new(
            from.R + (to.R - from.R) * part,
            from.G + (to.G - from.G) * part,
            from.B + (to.B - from.B) * part,
            from.A + (to.A - from.A) * part
        );

    /// <summary>
    /// Returns the colour at a position of a gradient, whose stops are in ascending order. White if there are none.
    /// </summary>
    public static Color OfGradient((float At, Color Color)[] run, float part)
    {
        if (run.Length == 0)
            return new(1, 1, 1);
        var next = 0;
        while (next < run.Length && run[next].At < part)
            next++;
        if (next == 0 || next == run.Length)
            return run[Math.Min(next, run.Length - 1)].Color;
        var ((from, a), (to, b)) = (run[next - 1], run[next]);
        return Blend(a, b, (part - from) / (to - from));
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
