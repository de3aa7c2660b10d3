using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Thrown if no window can be opened. The message is one sentence for the player.</summary>
public sealed class NoWindowException(string message) : Exception(message);

/// <summary>
/// The game's window, which is drawn with OpenGL. Pass <see cref="Graphics"/> to <see cref="GameLoop.Boot"/>. There can
/// be only one at a time.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    const int MinWidth = 960;
    const int MinHeight = 540;
    const float DefaultDpi = 96;
    const long StartupMemory = 64 << 20;

    static bool isStartMemoryReserved;
    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GlGraphics graphics;
    readonly WindowEvents events;
    bool isKeptAwake;

    // For drawing on another thread, see DrawInBackground.
    readonly Lock backgroundGate = new();
    SDL_Window* backgroundWindow;
    SDL_GLContextState* backgroundContext;
    BackgroundDrawer? backgroundDrawer;

    /// <param name="width">In units of a display at 100 %: a display scaled to 200 % gets twice the pixels.</param>
    /// <param name="offScreen">Whether to draw without a display, for tests and tools. The size is then in pixels, and
    /// can be any.</param>
    public GameWindow(string title, int width, int height, bool offScreen = false)
    {
        // Turn off garbage collection during the start. What the program creates then stays in use, so a collection
        // would only take time.
        if (!isStartMemoryReserved)
            isStartMemoryReserved = GC.TryStartNoGCRegion(StartupMemory);
        SetHints(offScreen);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoWindowException($"No display was found to open a window on ({SDL_GetError()}).");
        OffScreen = offScreen || SDL_GetCurrentVideoDriver() == "offscreen";
        try
        {
            if (!OffScreen)
                (width, height) = FitToDisplay(width, height);
            window = OpenWindow(title, width, height);
            context = SDL_GL_CreateContext(window);
            if (context == null)
                throw NoOpenGl();
            if (!OffScreen)
                SDL_SetWindowMinimumSize(window, Math.Min(width, MinWidth), Math.Min(height, MinHeight));
            SDL_GL_SetSwapInterval(OffScreen ? 0 : 1);
            graphics = new(this);
            if (Host.DrawsInSoftware)
                OpenBackgroundWindow();
        }
        catch
        {
            Dispose();
            throw;
        }
        events = new(this, window);
    }

    static void SetHints(bool offScreen)
    {
        if (offScreen)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        // Report touches as touches and not as mouse events, so that two fingers can pinch.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        // Show text that is being composed in the field itself, and not in a box of the system.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
    }

    /// <summary>Opens a window for OpenGL 3.3, or throws a <see cref="NoWindowException"/>.</summary>
    static SDL_Window* OpenWindow(string title, int width, int height)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        var window = SDL_CreateWindow(
            title,
            width,
            height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL
                | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
                | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
        );
        return window != null ? window : throw NoOpenGl();
    }

    public IGraphics Graphics => graphics;
    public bool OffScreen { get; }

    /// <summary>
    /// Whether the window covers the whole display without a border. The player can change this with F11.
    /// </summary>
    public bool FullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    public void SetTitle(string title) => SDL_SetWindowTitle(window, title);

    /// <summary>Sets the icon for the title bar and the taskbar.</summary>
    public void SetIcon(Texture icon)
    {
        var pixels = icon.GetAll();
        for (var y = 0; y < icon.Height / 2; y++) // the system counts rows from the top
        for (var x = 0; x < icon.Width; x++)
            (pixels[y * icon.Width + x], pixels[(icon.Height - 1 - y) * icon.Width + x]) = (
                pixels[(icon.Height - 1 - y) * icon.Width + x],
                pixels[y * icon.Width + x]
            );
        fixed (Color32* start = pixels)
        {
            var surface = SDL_CreateSurfaceFrom(
                icon.Width,
                icon.Height,
                SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
                (nint)start,
                icon.Width * sizeof(Color32)
            );
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>
    /// The number of pixels per unit of the window. Mouse and caret positions are reported in these units.
    /// </summary>
    internal float Density => SDL_GetWindowPixelDensity(window);

    internal (int Width, int Height) Size
    {
        get
        {
            int width;
            int height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (Math.Max(1, width), Math.Max(1, height));
        }
    }

    internal void Connect()
    {
        Host.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Host.WriteClipboard = text => SDL_SetClipboardText(text);
        Host.ReadBattery = Battery;
        Host.Languages = Languages();
        // Without a display nobody would see a web page, so its address is only logged.
        if (!OffScreen)
            Host.OpenInBrowser = address =>
            {
                if (!SDL_OpenURL(address))
                    Log.Warning($"The system opens no web pages ({SDL_GetError()}): {address}");
            };
        // Ignore the client's requests for another size, which are meant for phones: only the player resizes the
        // window. Without a display, tests can do so by these requests.
        Screen.ResizeWindow = (width, height, full) =>
        {
            if (OffScreen && !full)
                SDL_SetWindowSize(window, width, height);
        };
        (Screen.ReadFullScreen, Screen.SetFullScreen) = (() => FullScreen, full => FullScreen = full);
        Screen.ShowWindow = shown => _ = shown ? SDL_ShowWindow(window) : SDL_HideWindow(window);
        Screen.RaiseWindow = () => SDL_RaiseWindow(window);
        ReportSize();
        Screen.ApplyReportedSize();
    }

    static List<string> Languages()
    {
        if (!OperatingSystem.IsWindows() && !OperatingSystem.IsMacOS())
            return SystemLanguages.Of(Environment.GetEnvironmentVariable);
        using var locales = SDL_GetPreferredLocales();
        var codes = new List<string>();
        for (var i = 0; i < (locales?.Count ?? 0); i++)
        {
            var language = Marshal.PtrToStringUTF8((nint)locales![i].language);
            var country = Marshal.PtrToStringUTF8((nint)locales[i].country);
            if (language is not null)
                codes.Add(country is null ? language : $"{language}_{country}");
        }
        return codes;
    }

    static (float, BatteryState) Battery()
    {
        int percent;
        var state = SDL_GetPowerInfo(null, &percent);
        return (
            percent < 0 ? -1 : percent / 100f,
            state switch
            {
                SDL_PowerState.SDL_POWERSTATE_CHARGING => BatteryState.Charging,
                SDL_PowerState.SDL_POWERSTATE_ON_BATTERY => BatteryState.Discharging,
                SDL_PowerState.SDL_POWERSTATE_CHARGED => BatteryState.Full,
                SDL_PowerState.SDL_POWERSTATE_NO_BATTERY => BatteryState.NotCharging,
                _ => BatteryState.Unknown,
            }
        );
    }

    /// <summary>
    /// Reports the size of the window. It is also reported as that of the display, so that the client never requests a
    /// larger one.
    /// </summary>
    internal void ReportSize()
    {
        var size = Size;
        Screen.Report(
            size.Width,
            size.Height,
            OffScreen ? DefaultDpi : DefaultDpi * SDL_GetWindowDisplayScale(window),
            size
        );
    }

    internal bool PumpEvents()
    {
        if (isKeptAwake != Screen.NeverSleep)
        {
            isKeptAwake = Screen.NeverSleep;
            if (isKeptAwake)
                SDL_DisableScreenSaver();
            else
                SDL_EnableScreenSaver();
        }
        return events.Pump();
    }

    /// <summary>Makes the engine draw to this window again. For programs that also draw elsewhere.</summary>
    public void MakeCurrent() => SDL_GL_MakeCurrent(window, context);

    /// <summary>
    /// Runs drawing commands on a thread of their own, while the caller waits. Threads that load pictures use it to
    /// create large textures, because on the main thread that could take longer than a frame. Returns false if that
    /// isn't possible.
    /// </summary>
    internal bool DrawInBackground(Action work)
    {
        lock (backgroundGate)
        {
            if (backgroundContext == null)
                return false;
            var isAllowed = false;
            (backgroundDrawer ??= new()).RunOnThread(() =>
            {
                if (!(isAllowed = SDL_GL_MakeCurrent(backgroundWindow, backgroundContext)))
                    return;
                try
                {
                    work();
                }
                finally
                {
                    SDL_GL_MakeCurrent(null, null);
                }
            });
            return isAllowed;
        }
    }

    void OpenBackgroundWindow()
    {
        // The thread that draws in the background needs a window of its own to draw to, even if that is never shown.
        backgroundWindow = SDL_CreateWindow(
            "",
            1,
            1,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN
        );
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        if (backgroundWindow != null)
            backgroundContext = SDL_GL_CreateContext(backgroundWindow);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        MakeCurrent();
    }

    internal void Show() => SDL_GL_SwapWindow(window);

    public void Dispose()
    {
        lock (backgroundGate)
        {
            backgroundDrawer?.Dispose();
            if (backgroundContext != null)
                SDL_GL_DestroyContext(backgroundContext);
            if (backgroundWindow != null)
                SDL_DestroyWindow(backgroundWindow);
            backgroundContext = null;
            backgroundWindow = null;
        }
        if (context != null)
            SDL_GL_DestroyContext(context);
        if (window != null)
            SDL_DestroyWindow(window);
        SDL_Quit();
    }

    /// <summary>
    /// Shows an error in a message box of the system, for players who started the game without a terminal. Does nothing
    /// without a display.
    /// </summary>
    public static void ShowError(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);

    static NoWindowException NoOpenGl() =>
        new(
            $"This game needs OpenGL 3.3, which the graphics driver of this machine does not offer ({SDL_GetError()})."
        );

    /// <summary>
    /// Returns the size multiplied by the scale of the display, but no larger than the display has space for.
    /// </summary>
    static (int Width, int Height) FitToDisplay(int width, int height)
    {
        const float shareBelowTitleBar = 0.95f;
        var display = SDL_GetPrimaryDisplay();
        var scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        SDL_Rect usableArea;
        if (SDL_GetDisplayUsableBounds(display, &usableArea) && usableArea.w > 0 && usableArea.h > 0)
            scale = Math.Min(scale, Math.Min((float)usableArea.w / width, usableArea.h * shareBelowTitleBar / height));
        return ((int)(width * scale), (int)(height * scale));
    }
}
