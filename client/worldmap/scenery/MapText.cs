namespace Ordovan.GameLogic.Scene.World;

/// <summary>The texts on the map.</summary>
static class MapText
{
    public const int Height = 40;
    public const int Size = 33;
    const int Width = 600;

    /// <summary>
    /// The scale of the texts. It is larger when the camera is far away, so that they can still be read.
    /// </summary>
    public static float Scale { get; private set; } = 1;

    public static AtlasText Add(string name, Transform parent, int size = Size)
    {
        var text = new SceneObject(name, parent) { Layer = Regin.UILayer }.Add<AtlasText>();
        text.FontSize = size;
        text.Width = Width;
        text.Height = Height;
        // Add a dark shadow, because snow and corn are as bright as the text.
        text.Shadow = new(0, 0, 0, 0.9f);
        ClearNames.Add(text);
        return text;
    }

    public static int ScaledSize(int size) => (int)(size * Scale);

    /// <summary>Adapts the scale of the texts to the zoom of the camera.</summary>
    /// <param name="halfHeight">Half the height of the view in units of the world.</param>
    public static void UpdateScale(float halfHeight)
    {
        // The two limits differ, so that the scale doesn't change back and forth while the camera is between them.
        const float far = 2.3f;
        const float near = 2.2f;
        const float scaleWhenFar = 1.5f;
        var scale = Scale;
        if (halfHeight > far)
            scale = scaleWhenFar;
        else if (halfHeight < near)
            scale = 1;
        if (scale == Scale)
            return;
        Scale = scale;
        MapCity.ResizeNames();
        API.SceneService.Running<WorldSceneService>()?.mWorldMarch?.ShowStanding();
    }

    /// <summary>
    /// Returns a paler colour, because full colours are hard to read on grass. The player's own green would be
    /// unreadable even so, and is replaced by <see cref="OwnColor"/>.
    /// </summary>
    public static Color Lighten(Color color) => new((color.R + 1) / 2, (color.G + 1) / 2, (color.B + 1) / 2);

    public static Color OwnColor => Colors.White;
}
