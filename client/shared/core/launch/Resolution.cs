namespace Ordovan.Launch.Utils;

/// <summary>
/// The resolution in which the game is drawn. On large displays it is lower than that of the display, with the same
/// aspect ratio.
/// </summary>
public static class Resolution
{
    const float ORIGIN_UI_WIDTH = 1280;
    const float ORIGIN_UI_HEIGHT = 720;
    static readonly Vector2 LimitResolution = new(1600, 1152);

    static Resolution() => StaticState.OnReset(() => currentResolution = originalResolution = default);

    /// <summary>The resolution in which the game is drawn, in pixels.</summary>
    public static Vector2 currentResolution { get; private set; }

    /// <summary>The resolution of the display, in pixels.</summary>
    public static Vector2 originalResolution { get; private set; }

    public static int width => currentResolution.X > 0 ? (int)currentResolution.X : Screen.Width;
    public static int height => currentResolution.Y > 0 ? (int)currentResolution.Y : Screen.Height;

    /// <summary>Reads the size of the display, and selects the resolution in which the game is drawn.</summary>
    public static void AdjustResolution()
    {
        var display = Screen.Display;
        LogHelper.LogWarning(
            "before init Resolution = ",
            display,
            "  width = ",
            Screen.Width,
            "  height = ",
            Screen.Height,
            "  safeArea = ",
            Screen.SafeArea
        );
        originalResolution = new(display.Width, display.Height);
        currentResolution = Fit(originalResolution, new(Screen.Width, Screen.Height));
        Screen.Resize((int)currentResolution.X, (int)currentResolution.Y, full: true);
        LogHelper.LogWarning("currentResolution = ", currentResolution);
    }

    /// <summary>Returns the resolution to draw in. A large display gets a lower one than its own.</summary>
    /// <param name="screen">The current size of the screen, which is returned if the display isn't large.</param>
    public static Vector2 Fit(Vector2 display, Vector2 screen)
    {
        var aspectRatio = display.X / display.Y;
        if (display.X <= LimitResolution.X && display.Y <= LimitResolution.Y)
            return screen;
        return aspectRatio > LimitResolution.X / LimitResolution.Y
            ? new(LimitResolution.X, LimitResolution.X / aspectRatio)
            : new(aspectRatio * LimitResolution.Y, LimitResolution.Y);
    }

    public static void InitUiCamera(Camera? uiCamera)
    {
        if (uiCamera != null)
            uiCamera!.Size = UiSize(width, height);
    }

    /// <summary>
    /// Returns the size of the UI camera. If the screen is at least twice as wide as high, the height decides,
    /// otherwise the width.
    /// </summary>
    public static float UiSize(int width, int height) =>
        width / height >= 2 ? ORIGIN_UI_HEIGHT / height : ORIGIN_UI_WIDTH / width;

    // ---------- not in use

    /// <summary>The aspect ratio of the display: width divided by height.</summary>
    public static float Radio => originalResolution.X / originalResolution.Y;
}
