using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The mipmaps of a picture, which keep it smooth when it is drawn much smaller. The engine computes them itself,
/// because a driver without a graphics card would block the game while it does so.
/// </summary>
static class Mipmaps
{
    /// <summary>Returns all mipmap levels. The first one is the picture itself.</summary>
    public static Color32[][] Of(Color32[] picture, int width, int height)
    {
        var levels = new List<Color32[]> { picture };
        for (; width > 1 || height > 1; (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2)))
            levels.Add(HalveSize(levels[^1], width, height));
        return [.. levels];
    }

    static Color32[] HalveSize(Color32[] picture, int width, int height)
    {
        int halfWidth = Math.Max(1, width / 2);
        int halfHeight = Math.Max(1, height / 2);
        int nextPixel = width > 1 ? 1 : 0;
        var halfPicture = GC.AllocateUninitializedArray<Color32>(halfWidth * halfHeight);
        var source = MemoryMarshal.Cast<Color32, uint>(picture.AsSpan());
        var target = MemoryMarshal.Cast<Color32, uint>(halfPicture.AsSpan());
        for (var y = 0; y < halfHeight; y++)
        {
            var lowerRow = source.Slice(2 * y * width, width);
            var upperRow = height > 1 ? source.Slice((2 * y + 1) * width, width) : lowerRow;
            var row = target.Slice(y * halfWidth, halfWidth);
            for (var x = 0; x < row.Length; x++)
            {
                uint a = lowerRow[2 * x];
                uint b = lowerRow[2 * x + nextPixel];
                uint c = upperRow[2 * x];
                uint d = upperRow[2 * x + nextPixel];
                // Add up red and blue in one step, then green and alpha.
                var redBlue = (a & 0xFF00FF) + (b & 0xFF00FF) + (c & 0xFF00FF) + (d & 0xFF00FF) + 0x20002;
                var greenAlpha =
                    (a >> 8 & 0xFF00FF) + (b >> 8 & 0xFF00FF) + (c >> 8 & 0xFF00FF) + (d >> 8 & 0xFF00FF) + 0x20002;
                row[x] = redBlue >> 2 & 0xFF00FF | (greenAlpha >> 2 & 0xFF00FF) << 8;
            }
        }
        return halfPicture;
    }
}
