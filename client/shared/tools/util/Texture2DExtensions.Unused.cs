namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Not in use: drawing into textures, with y counted from the upper edge. Points outside of the texture are ignored.
/// The changes become visible with <see cref="Texture.Apply"/>.
/// </summary>
public static class Texture2DExtensions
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

    public static void DrawLine(this Texture texture, int x0, int y0, int x1, int y1, Color color) =>
        Line(texture, x0, y0, x1, y1, color);

    public static void DrawLine(this Texture texture, Vector2 start, Vector2 end, Color color) =>
        Line(texture, (int)start.X, (int)start.Y, (int)end.X, (int)end.Y, color);

    public static void DrawLine(this Texture texture, Vector3 start, Vector3 end, Color color) =>
        Line(texture, (int)start.X, (int)start.Y, (int)end.X, (int)end.Y, color);

    public static void DrawCircle(this Texture texture, int x, int y, int radius, Color color) =>
        Circle(texture, x, y, radius, color, filled: false);

    public static void DrawFilledCircle(this Texture texture, int x, int y, int radius, Color color) =>
        Circle(texture, x, y, radius, color, filled: true);

    public static void DrawRectangle(this Texture texture, Rect area, Color color)
    {
        var x0 = (int)area.X;
        var y0 = (int)area.Y;
        var x1 = x0 + (int)area.Width;
        var y1 = y0 + (int)area.Height;
        Line(texture, x0, y0, x0, y1, color);
        Line(texture, x0, y1, x1, y1, color);
        Line(texture, x1, y1, x1, y0, color);
        Line(texture, x1, y0, x0, y0, color);
    }

    public static void DrawFilledRectangle(this Texture texture, Rect area, Color color)
    {
        var left = Math.Max(0, (int)area.X);
        var bottom = Math.Max(0, texture.Height - (int)area.Y - (int)area.Height);
        var right = Math.Min(texture.Width, (int)area.X + (int)area.Width);
        var top = Math.Min(texture.Height, texture.Height - (int)area.Y);
        if (right <= left || top <= bottom)
            return;
        var block = new Color32[(right - left) * (top - bottom)];
        Array.Fill(block, color.ToColor32());
        texture.SetBlock(left, bottom, right - left, top - bottom, block);
    }

    /// <summary>Fills the connected area that has the same colour as the start.</summary>
    public static void FloodFill(this Texture texture, int startX, int startY, Color newColor)
    {
        var width = texture.Width;
        var height = texture.Height;
        var row = TransformToLeftTop_y(startY, texture.Height);
        if ((uint)startX >= (uint)width || (uint)row >= (uint)height)
            return;
        var pixels = texture.GetAll();
        var oldColor = pixels[row * width + startX];
        var fillColor = newColor.ToColor32();
        if (oldColor == fillColor)
            return;
        var pixelsToVisit = new Queue<int>();
        Fill(row * width + startX);
        while (pixelsToVisit.TryDequeue(out var pixel))
        {
            if (pixel % width > 0)
                Fill(pixel - 1);
            if (pixel % width < width - 1)
                Fill(pixel + 1);
            if (pixel >= width)
                Fill(pixel - width);
            if (pixel < width * (height - 1))
                Fill(pixel + width);
        }
        texture.SetAll(pixels);

        void Fill(int pixel)
        {
            if (pixels[pixel] != oldColor)
                return;
            pixels[pixel] = fillColor;
            pixelsToVisit.Enqueue(pixel);
        }
    }
}
