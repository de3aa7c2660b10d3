namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The text colours for the quality of heroes and cards. They are light enough for a dark background.
/// </summary>
public static class HeroColors
{
    static readonly Color[] colors =
    [
        new(0.86f, 0.87f, 0.9f),
        new(0.66f, 0.88f, 0.7f),
        new(0.65f, 0.82f, 1),
        new(0.85f, 0.72f, 0.94f),
        new(1, 0.77f, 0.54f),
        new(1, 0.69f, 0.63f),
    ];

    public static Color Of(int color) => colors[Math.Clamp(color, 1, colors.Length) - 1];
}
