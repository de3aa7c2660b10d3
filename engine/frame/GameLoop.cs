using System.Diagnostics;

namespace Engine;

/// <summary>
/// The main loop of the program. <see cref="Run"/> follows the clock. With <see cref="Step(float)"/>, the caller
/// controls the time.
/// </summary>
public static class GameLoop
{
    const int DefaultFrameRate = 60;
    const int SuspendedFrameMilliseconds = 30;

    static readonly FrameEvent beforeDraw = new("BeforeDraw");
    static readonly FrameEvent afterInput = new("AfterInput");
    static bool isBooted;
    static bool quitRequested;

    /// <summary>Raised after all steps of a frame, before it is drawn. The canvas is laid out here.</summary>
    public static event Action? BeforeDraw
    {
        add => beforeDraw.Add(value);
        remove => beforeDraw.Remove(value);
    }

    /// <summary>Raised right after the input of a frame has been read. Pointer events are sent here.</summary>
    internal static event Action? AfterInput
    {
        add => afterInput.Add(value);
        remove => afterInput.Remove(value);
    }

    internal static EngineOptions Options { get; private set; } = new();

    /// <summary>
    /// Whether the program ends, because the player or the program asked to quit and no component refused.
    /// </summary>
    public static bool Ended { get; private set; }

    /// <summary>See <see cref="EngineOptions.DrawsWhenAsked"/>.</summary>
    public static bool DrawsWhenAsked
    {
        get => !Painter.IsPresenting;
        set => Painter.IsPresenting = !value;
    }

    public static Random Random { get; private set; } = new();
    public static ISound Sound { get; private set; } = new SoundMixer();

    public static void Boot(EngineOptions options)
    {
        if (isBooted)
            Close();
        isBooted = true;
        Options = options;
        Random = options.RandomSeed == 0 ? new Random() : new Random(options.RandomSeed);
        Sound = options.Sound ?? new SoundMixer();
        Screen.Boot(options);
        Host.Boot(options);
        Painter.Boot(options.Graphics, options.DrawsWhenAsked);
        Canvases.Boot();
    }

    /// <summary>Runs the game until it ends.</summary>
    public static void Run()
    {
        var last = Stopwatch.GetTimestamp();
        while (!Ended)
        {
            var start = Stopwatch.GetTimestamp();
            if (Host.IsSuspended)
            {
                PumpWindow();
                Thread.Sleep(SuspendedFrameMilliseconds);
                last = start;
                continue;
            }
            Step(Stopwatch.GetElapsedTime(last, start).TotalSeconds, start);
            last = start;
            var remaining =
                TimeSpan.FromSeconds(1.0 / (Time.TargetRate > 0 ? Time.TargetRate : DefaultFrameRate))
                - Stopwatch.GetElapsedTime(start);
            if (remaining > TimeSpan.Zero)
                Thread.Sleep(remaining);
        }
    }

    /// <summary>Runs one frame of exactly this length. Background loads are completed first.</summary>
    public static void Step(float seconds)
    {
        BeforeStep?.Invoke(seconds);
        Step(seconds, liveTimestamp: 0);
    }

    /// <summary>Runs one frame as <see cref="Run"/> does, without waiting for background loads.</summary>
    public static void StepLive(double seconds) => Step(seconds, Stopwatch.GetTimestamp());

    /// <summary>
    /// Called before each <see cref="Step(float)"/>, for other clocks that must advance with the frames.
    /// </summary>
    public static Action<float>? BeforeStep { get; set; }

    /// <summary>Whether this frame follows the clock. It then doesn't wait until everything has been loaded.</summary>
    internal static bool IsLive { get; private set; }

    /// <param name="liveTimestamp">The clock's timestamp at the start of a frame that follows the clock, otherwise
    /// 0.</param>
    static void Step(double seconds, long liveTimestamp)
    {
        IsLive = liveTimestamp != 0;
        Time.Advance(seconds, liveTimestamp);
        PumpWindow();
        Input.ReadFrameInput();
        Screen.ApplyReportedSize();
        Host.ApplyReportedPause();
        if (quitRequested)
            EndUnlessRefused();
        Loads.CompleteReady(wait: !IsLive);
        Scenes.ReportChange();
        MainThreadQueue.Run();
        afterInput.Raise();

        FrameSteps.RunFixed();
        FrameSteps.RunFrame();
        Routines.Step(frameEnd: false);
        FrameSteps.RunLate();
        beforeDraw.Raise();
        Sound.Step(Time.RealDelta);
        Painter.DrawFrame();
        Routines.Step(frameEnd: true);
        Painter.Present();
        DestroyQueue.DestroyDue();
        Scenes.Change();
    }

    /// <summary>Destroys all objects and resets everything that was set since <see cref="Boot"/>.</summary>
    public static void Close()
    {
        SceneTree.Clear(keptToo: true);
        Canvases.Reset();
        Layouts.Reset();
        Routines.Clear();
        DestroyQueue.Clear();
        FrameSteps.Clear();
        Scenes.Reset();
        Assets.Reset();
        Web.Close();
        MainThreadQueue.Clear();
        BackgroundWork.Reset();
        beforeDraw.Clear();
        afterInput.Clear();
        Painter.Close();
        (Sound as IDisposable)?.Dispose();
        Sound = new SoundMixer();
        Input.Reset();
        Prefs.Close();
        Host.Reset();
        Time.Reset();
        Options = new();
        isBooted = false;
        quitRequested = false;
        Ended = false;
    }

    /// <summary>
    /// Runs an action on the main thread in the next frame, in the order of the calls. Can be called from any thread.
    /// </summary>
    public static void Post(Action action) => MainThreadQueue.Add(action);

    /// <summary>
    /// Requests to quit, for the close button of the window or the program itself. Handled in the next frame.
    /// </summary>
    internal static void RequestQuit() => quitRequested = true;

    static void PumpWindow()
    {
        if (Options.Graphics is { } graphics && !graphics.PumpWindow())
            quitRequested = true;
    }

    /// <summary>Ends the program, unless a component refuses to quit.</summary>
    static void EndUnlessRefused()
    {
        quitRequested = false;
        var agreed = true;
        foreach (var part in SceneTree.Listening(Hook.Quitting))
        {
            try
            {
                agreed &= part.WhenQuitting();
            }
            catch (Exception e)
            {
                Log.Error(e, $"{part.GetType().Name}.WhenQuitting");
            }
        }
        Ended = agreed;
    }
}
