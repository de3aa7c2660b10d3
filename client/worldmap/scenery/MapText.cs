namespace Ordovan.GameLogic.Scene.World;

/// <summary>Letters that stand on the map.</summary>
static class MapText
{
    public const int Height = 40;
    const int Width = 600;

    public static AtlasText Add(string name, Transform parent, int size = 33)
    {
        var text = new SceneObject(name, parent) { Layer = Regin.UILayer }.Add<AtlasText>();
        (text.FontSize, text.Width, text.Height) = (size, Width, Height);
        // Snow and corn are as bright as they are.
        text.Shadow = new(0, 0, 0, 0.9f);
        ClearNames.Add(text);
        return text;
    }

    /// <summary>Full colours drown in the grass; the green of the player's own is lost there even so.</summary>
    public static Color Pale(Color full) => new((full.R + 1) / 2, (full.G + 1) / 2, (full.B + 1) / 2);
    public static Color Own => new(1, 1, 1);
}
