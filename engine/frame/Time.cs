using System.Diagnostics;

namespace Engine;

/// <summary>
/// Times in seconds since the start, updated once per frame. Game time is scaled by <see cref="Scale"/>, real time is
/// not.
/// </summary>
public static class Time
{
    /// <summary>
    /// The longest step of game time. After a delay the game continues from where it was instead of jumping ahead.
    /// </summary>
    const float MaxDelta = 1 / 3f;

    const float DefaultFixedDelta = 0.02f;

    static float delta;
    static float lastRealNow;
    static long liveTimestamp;

    public static int Frame { get; private set; }
    public static float Now => (float)Game;

    /// <summary>The length of this frame, or that of a fixed step while one runs.</summary>
    public static float Delta => IsInFixedStep ? FixedDelta : delta;

    public static float Scale { get; set; } = 1;

    /// <summary>
    /// The real time, which also advances within a frame. This lets a timer of length 0 that was set in a step fire in
    /// the same step. In a running program it follows the clock. Under <see cref="GameLoop.Step(float)"/> it grows by
    /// the smallest possible amount at each reading.
    /// </summary>
    public static float RealNow
    {
        get
        {
            if (liveTimestamp != 0)
                return lastRealNow = MathF.Max(
                    lastRealNow,
                    (float)(Real + Stopwatch.GetElapsedTime(liveTimestamp).TotalSeconds)
                );
            return lastRealNow = MathF.Max(MathF.BitIncrement(lastRealNow), (float)Real);
        }
    }

    public static float RealDelta { get; private set; }
    public static float FixedDelta { get; set; } = DefaultFixedDelta;

    /// <summary>Frames per second. 0 or less for the default.</summary>
    public static int TargetRate { get; set; }

    internal static double Game { get; private set; }
    internal static double Real { get; private set; }
    internal static bool IsInFixedStep { get; set; }

    /// <param name="clockTimestamp">The clock's timestamp at the start of the frame in a running program, otherwise
    /// 0.</param>
    internal static void Advance(double seconds, long clockTimestamp)
    {
        Frame++;
        liveTimestamp = clockTimestamp;
        RealDelta = (float)seconds;
        Real += seconds;
        var step = (clockTimestamp == 0 ? seconds : Math.Min(seconds, MaxDelta)) * Scale;
        delta = (float)step;
        Game += step;
    }

    internal static void Reset()
    {
        Frame = 0;
        Game = 0;
        Real = 0;
        delta = 0;
        lastRealNow = 0;
        liveTimestamp = 0;
        Scale = 1;
        RealDelta = 0;
        FixedDelta = DefaultFixedDelta;
        TargetRate = 0;
        IsInFixedStep = false;
    }
}
