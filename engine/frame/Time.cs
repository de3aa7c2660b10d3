using System.Diagnostics;

namespace Engine;

/// <summary>Seconds since the start, moved once a frame. Game time follows <see cref="Scale"/>, real time does not.</summary>
public static class Time
{
    /// <summary>After a hang game time goes on from where it was instead of leaping.</summary>
    const float LongestFrame = 1 / 3f;
    const float UsualFixedDelta = 0.02f;

    static float delta, lastRead;
    static long liveSince;

    public static int Frame { get; private set; }
    public static float Now => (float)Game;
    /// <summary>Length of this frame, or of a fixed step while one runs.</summary>
    public static float Delta => InFixedStep ? FixedDelta : delta;
    public static float Scale { get; set; } = 1;
    /// <summary>
    /// Grows within a frame too, so that a timer of no length armed in a step can fire in it: in a running program by the
    /// clock, under <see cref="GameLoop.Step"/> by the smallest possible amount at each reading.
    /// </summary>
    public static float RealNow
    {
        get
        {
            if (liveSince != 0) return lastRead = MathF.Max(lastRead, (float)(Real + Stopwatch.GetElapsedTime(liveSince).TotalSeconds));
            return lastRead = MathF.Max(MathF.BitIncrement(lastRead), (float)Real);
        }
    }
    public static float RealDelta { get; private set; }
    public static float FixedDelta { get; set; } = UsualFixedDelta;
    /// <summary>Frames a second; 0 or less: as the engine sees fit.</summary>
    public static int TargetRate { get; set; }

    internal static double Game { get; private set; }
    internal static double Real { get; private set; }
    internal static bool InFixedStep { get; set; }

    /// <summary>liveAt: the wall clock's reading at the frame's start in a running program, or 0.</summary>
    internal static void Advance(double seconds, long liveAt)
    {
        Frame++;
        liveSince = liveAt;
        RealDelta = (float)seconds;
        Real += seconds;
        var step = (liveAt == 0 ? seconds : Math.Min(seconds, LongestFrame)) * Scale;
        delta = (float)step;
        Game += step;
    }

    internal static void Reset()
    {
        (Frame, Game, Real, delta, lastRead, liveSince) = (0, 0, 0, 0, 0, 0);
        (Scale, RealDelta, FixedDelta, TargetRate, InFixedStep) = (1, 0, UsualFixedDelta, 0, false);
    }
}
