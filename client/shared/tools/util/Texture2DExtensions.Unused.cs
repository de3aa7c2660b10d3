namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public static partial class Texture2DExtensions
{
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
