namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Drawing into textures, with y counted from the upper edge. Points outside of the texture are ignored. The changes
/// become visible with <see cref="Texture.Apply"/>.
/// </summary>
public static partial class Texture2DExtensions
{
    public static void DrawPixel(this Texture texture, int x, int y, Color color) =>
        texture.Set(x, TransformToLeftTop_y(y, texture.Height), color);

    /// <summary>Draws a line between two points. One of the two points isn't drawn.</summary>
    public static void Line(Texture texture, int x0, int y0, int x1, int y1, Color color)
    {
        var steep = Math.Abs(y1 - y0) > Math.Abs(x1 - x0);
        if (steep)
            (x0, y0, x1, y1) = (y0, x0, y1, x1);
        if (x0 > x1)
            (x0, y0, x1, y1) = (x1, y1, x0, y0);
        var width = x1 - x0;
        var height = Math.Abs(y1 - y0);
        var error = width / 2;
        for (var (x, y) = (x0, y0); x < x1; x++)
        {
            if (steep)
                texture.DrawPixel(y, x, color);
            else
                texture.DrawPixel(x, y, color);
            error -= height;
            if (error >= 0)
                continue;
            y += Math.Sign(y1 - y0);
            error += width;
        }
    }

    public static void Circle(Texture texture, int x, int y, int radius, Color color, bool filled)
    {
        var d = 1 - radius;
        var e = 4 - 2 * radius;
        for (var (cx, cy) = (radius, 0); cy <= cx; cy++)
        {
            if (filled)
                ScanLineCircle(texture, cx, x, cy, y, color);
            else
                PlotCircle(texture, cx, x, cy, y, color);
            if (d < 0)
                d += 2 * cy + 3;
            else
            {
                d += e + 2 * cy + 2;
                e += 2;
                cx--;
            }
        }
    }

    /// <summary>
    /// Draws the eight points of a circle that mirror one of them. The circle's centre is x, y, and the distance of the
    /// point from it is cx, cy.
    /// </summary>
    public static void PlotCircle(Texture texture, int cx, int x, int cy, int y, Color color)
    {
        foreach (
            var (dx, dy) in new (int, int)[]
            {
                (cx, cy),
                (cy, cx),
                (-cx, cy),
                (-cy, cx),
                (-cx, -cy),
                (-cy, -cx),
                (cx, -cy),
                (cy, -cx),
            }
        )
            texture.DrawPixel(x + dx, y + dy, color);
    }

    /// <summary>
    /// Draws the lines of a filled circle, between the points that <see cref="PlotCircle"/> would draw.
    /// </summary>
    public static void ScanLineCircle(Texture texture, int cx, int x, int cy, int y, Color color)
    {
        foreach (var (dx, dy) in new (int, int)[] { (cx, cy), (cy, cx), (cx, -cy), (cy, -cx) })
            Line(texture, x - dx, y + dy, x + dx, y + dy, color);
    }

    /// <summary>Converts a distance from the upper edge to one from the lower edge, or vice versa.</summary>
    public static int TransformToLeftTop_y(int y, int height) => height - y;
}
