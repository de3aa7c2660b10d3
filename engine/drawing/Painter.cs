namespace Engine;

/// <summary>The drawing of a frame: first all cameras by depth, then the overlays. Called by the game loop.</summary>
static class Painter
{
    static readonly int time = Shader.IdOf("_Time");
    static readonly DrawStream overlay = new();
    static readonly List<int> clearedTargets = [];
    static readonly List<(int Handle, int Era)> unreachableTextures = [];
    static Color32[] pixels = [];

    static IGraphics? graphics;
    public static IGraphics Graphics => graphics ??= new NoGraphics();

    /// <summary>
    /// A number that grows with each restart of the engine. Handles of textures and shaders are valid only in the era
    /// in which they were made.
    /// </summary>
    public static int Era { get; private set; } = 1;

    /// <summary>Draw calls of the last whole frame.</summary>
    public static int Calls { get; private set; }

    static int calls;

    /// <summary>The number of frames that were drawn or assembled so far.</summary>
    public static int Frame { get; private set; }

    /// <summary>
    /// Whether frames are sent to the graphics card. If not, they are only assembled, because nobody looks at them.
    /// </summary>
    public static bool IsPresenting { get; set; } = true;

    static bool hasDrawnSkippedFrame;

    public static void Boot(IGraphics? graphics, bool drawsWhenAsked)
    {
        Painter.graphics = graphics;
        IsPresenting = !drawsWhenAsked;
        Graphics.OnStarted();
    }

    public static void Close()
    {
        DrawSources.Clear();
        Draw.Forget();
        Texture.ForgetShared();
        Material.ForgetShared();
        RenderTarget.ForgetAll();
        GpuUploads.Forget();
        TextureMemory.Forget();
        lock (unreachableTextures)
            unreachableTextures.Clear();
        graphics = null;
        Era++;
    }

    /// <summary>
    /// Draws everything. Call <see cref="Present"/> after the routines that wait for the frame's end.
    /// </summary>
    public static void DrawFrame()
    {
        Frame++;
        FreeUnused();
        if (IsPresenting)
            TextureMemory.Step();
        GpuUploads.Step();
        clearedTargets.Clear();
        Draw.SetGlobal(time, Time.Now);
        UIPanel.UpdateAll();
        foreach (var camera in Camera.ByDepth())
            camera.RenderInFrame();
        var sources = DrawSources.OverlaySources.Ordered();
        if (sources.Count > 0 || !clearedTargets.Contains(DrawView.Window))
        {
            var black = new Color(0, 0, 0);
            overlay.Begin(
                DrawStream.Pixels(DrawView.Window, Screen.Width, Screen.Height, ClearOnce(DrawView.Window, black))
            );
            overlay.DrawAll(sources);
            overlay.Submit();
        }
        Renderer.ReportVisibility();
        RenderTarget.Trim();
    }

    /// <summary>Draws the current frame if it was only assembled.</summary>
    public static void DrawSkippedFrame()
    {
        if (IsPresenting)
            return;
        IsPresenting = GpuUploads.MustCompleteFrame = true;
        try
        {
            DrawFrame();
        }
        finally
        {
            IsPresenting = false;
            hasDrawnSkippedFrame = true;
            GpuUploads.MustCompleteFrame = false;
        }
    }

    public static void Present()
    {
        Calls = calls;
        calls = 0;
        if (IsPresenting || hasDrawnSkippedFrame)
            Graphics.Present();
        hasDrawnSkippedFrame = false;
    }

    public static void Count(int drawCalls) => calls += drawCalls;

    /// <summary>
    /// Returns the colour to clear a target with. Null if a camera has already drawn there in this frame, because only
    /// the first one clears it.
    /// </summary>
    public static Color? ClearOnce(int target, Color color)
    {
        if (clearedTargets.Contains(target))
            return null;
        clearedTargets.Add(target);
        return color;
    }

    /// <summary>Returns a temporary buffer, which the next call reuses.</summary>
    public static Span<Color32> Pixels(int count)
    {
        if (pixels.Length < count)
            pixels = new Color32[count];
        return pixels.AsSpan(0, count);
    }

    /// <summary>Schedules a texture to be freed on the main thread. Can be called from any thread.</summary>
    public static void FreeLater(int handle, int era)
    {
        lock (unreachableTextures)
            unreachableTextures.Add((handle, era));
    }

    static void FreeUnused()
    {
        lock (unreachableTextures)
        {
            foreach (var (handle, era) in unreachableTextures)
                if (era == Era)
                    Graphics.Free(handle);
            unreachableTextures.Clear();
        }
    }
}
