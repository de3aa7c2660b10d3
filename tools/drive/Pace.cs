using System.Diagnostics;
using Engine;
using Server;

namespace Drive;

/// <summary>
/// The clock of a driven game, which follows real time. This is needed on a server that others use as well. For a
/// server in the same process there is <see cref="StepByStep"/>.
/// </summary>
class Pace : IDisposable
{
    protected const double FrameSeconds = 1 / 60.0;

    /// <summary>The timestamp at which the last frame began.</summary>
    long lastFrame = Stopwatch.GetTimestamp();

    /// <summary>Seconds on the player's clock.</summary>
    public virtual double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public LocalServer? Server { get; set; }

    public virtual void RunFrame() => GameLoop.Step((float)WaitForNextFrame());

    public virtual void Dispose() { }

    /// <summary>Sleeps until the next frame is due, and returns the seconds since the last one.</summary>
    protected double WaitForNextFrame()
    {
        var rest = TimeSpan.FromSeconds(FrameSeconds) - Stopwatch.GetElapsedTime(lastFrame);
        if (rest > TimeSpan.Zero)
            Thread.Sleep(rest);
        var previous = lastFrame;
        lastFrame = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(previous, lastFrame).TotalSeconds;
    }
}
