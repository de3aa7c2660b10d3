namespace Engine;

/// <summary>The window's size in pixels, and its state.</summary>
public static class Screen
{
    const float DefaultDpi = 96;

    static (int Width, int Height)? reported;

    public static int Width { get; private set; }
    public static int Height { get; private set; }
    public static float Dpi { get; private set; } = DefaultDpi;

    /// <summary>The part of the window that nothing covers, measured from the lower left.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>
    /// The size of the display, as the window reports it. The game's window reports its own size here, so that the
    /// client never requests a larger one.
    /// </summary>
    public static (int Width, int Height) Display { get; private set; }

    public static bool NeverSleep { get; set; }

    /// <summary>Requests another size for the window, from the next frame on. The window can ignore this.</summary>
    public static void Resize(int width, int height, bool full)
    {
        if (ResizeWindow is not null)
            ResizeWindow(width, height, full);
        else
            Report(width, height, Dpi, (width, height));
    }

    /// <summary>
    /// Whether the window fills the display. The player can change this at any time, so don't cache it.
    /// </summary>
    public static bool Full
    {
        get => ReadFullScreen?.Invoke() == true;
        set => SetFullScreen?.Invoke(value);
    }

    /// <summary>Shows or hides the window.</summary>
    public static void Show(bool shown) => ShowWindow?.Invoke(shown);

    /// <summary>Raises the window above all others.</summary>
    public static void ToFront() => RaiseWindow?.Invoke();

    internal static Action<bool>? ShowWindow { get; set; }
    internal static Action? RaiseWindow { get; set; }
    internal static Func<bool>? ReadFullScreen { get; set; }
    internal static Action<bool>? SetFullScreen { get; set; }

    /// <summary>
    /// The function that changes the window's width, height and full-screen state. It is set by the window, which can
    /// ignore a requested size.
    /// </summary>
    internal static Action<int, int, bool>? ResizeWindow { get; set; }

    internal static void Report(int width, int height, float dpi, (int Width, int Height) display)
    {
        reported = (Math.Max(1, width), Math.Max(1, height));
        Dpi = dpi;
        Display = display;
    }

    internal static void ApplyReportedSize()
    {
        if (reported is not { } size)
            return;
        (Width, Height) = size;
        reported = null;
    }

    internal static void Boot(EngineOptions options)
    {
        reported = null;
        ResizeWindow = null;
        ShowWindow = null;
        RaiseWindow = null;
        ReadFullScreen = null;
        SetFullScreen = null;
        NeverSleep = false;
        Report(options.Width, options.Height, DefaultDpi, (options.Width, options.Height));
        ApplyReportedSize();
    }
}
