using System.Globalization;

namespace Engine;

/// <summary>
/// The file that lists the sprites in a picture. The first line is the number of pixels per unit. Each further line is
/// a sprite: name, area (x, y, width, height), border and overhang (left, bottom, right, top each), pivot (x, y).
/// Pixels count from the lower left corner.
/// </summary>
public static class SpriteSheet
{
    public static Sprite[] Read(string list, Texture texture)
    {
        var lines = list.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var pixelsPerUnit = Number(lines[0]);
        var sprites = new Sprite[lines.Length - 1];
        for (var i = 0; i < sprites.Length; i++)
        {
            var words = lines[i + 1].Split(' ');
            float At(int word) => Number(words[word]);
            sprites[i] = new()
            {
                Name = words[0],
                Texture = texture,
                PixelsPerUnit = pixelsPerUnit,
                Area = new(At(1), At(2), At(3), At(4)),
                Border = new(At(5), At(6), At(7), At(8)),
                Overhang = new(At(9), At(10), At(11), At(12)),
                Pivot = new(At(13), At(14)),
            };
        }
        return sprites;
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
