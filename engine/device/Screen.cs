namespace Engine;

/// <summary>The window's size in pixels, and its state.</summary>
public static class Screen
{
    const float UsualDpi = 96;

    static (int Width, int Height)? reported;

    public static int Width { get; private set; }
    public static int Height { get; private set; }
    public static float Dpi { get; private set; } = UsualDpi;
    /// <summary>The part of the window that nothing covers, measured from the lower left.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);
    /// <summary>The size of the display that the window is on.</summary>
    public static (int Width, int Height) Display { get; private set; }
    public static bool NeverSleep { get; set; }

    /// <summary>Changes the size of the window. Takes effect in the next frame.</summary>
    public static void Resize(int width, int height, bool full)
    {
        if (Resizer is not null) Resizer(width, height, full);
        else Report(width, height, Dpi, (width, height));
    }

    /// <summary>Whether the window fills the display. The player can change this at any time, so don't cache it.</summary>
    public static bool Full
    {
        get => Filled?.Invoke() == true;
        set => Filler?.Invoke(value);
    }

    /// <summary>Shows or hides the window.</summary>
    public static void Show(bool shown) => Shower?.Invoke(shown);
    /// <summary>Raises the window above all others.</summary>
    public static void ToFront() => Raiser?.Invoke();

    internal static Action<bool>? Shower { get; set; }
    internal static Action? Raiser { get; set; }
    internal static Func<bool>? Filled { get; set; }
    internal static Action<bool>? Filler { get; set; }

    /// <summary>Set by the window, which can ignore a requested size.</summary>
    internal static Action<int, int, bool>? Resizer { get; set; }

    internal static void Report(int width, int height, float dpi, (int Width, int Height) display)
    {
        reported = (Math.Max(1, width), Math.Max(1, height));
        Dpi = dpi;
        Display = display;
    }

    internal static void TakeOver()
    {
        if (reported is not { } size) return;
        (Width, Height) = size;
        reported = null;
    }

    internal static void Boot(EngineOptions options)
    {
        (reported, Resizer, Shower, Raiser, Filled, Filler, NeverSleep) = (null, null, null, null, null, null, false);
        Report(options.Width, options.Height, UsualDpi, (options.Width, options.Height));
        TakeOver();
    }
}
