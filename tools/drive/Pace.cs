using System.Diagnostics;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Tools;
using Server;

namespace Drive;

/// <summary>How long frames last: as long as they take, for a game on a server that others play on as well.</summary>
class Pace : IDisposable
{
    protected const double FrameSeconds = 1 / 60.0;

    long last = Stopwatch.GetTimestamp();

    /// <summary>Seconds on the player's clock.</summary>
    public virtual double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public LocalServer? Server { get; set; }

    public virtual void Frame()
    {
        GameLoop.Step((float)Rest());
    }

    public virtual void Dispose() { }

    /// <summary>Sleeps until the next frame is due, and gives the seconds since the last one.</summary>
    protected double Rest()
    {
        var rest = TimeSpan.FromSeconds(FrameSeconds) - Stopwatch.GetElapsedTime(last);
        if (rest > TimeSpan.Zero) Thread.Sleep(rest);
        var before = last;
        return Stopwatch.GetElapsedTime(before, last = Stopwatch.GetTimestamp()).TotalSeconds;
    }
}

/// <summary>
/// Each frame lasts exactly as long as it should, on the clocks of player and server, and comes once all that was asked before
/// is answered. So what happens does not depend on how busy the machine is.
/// </summary>
sealed class StepByStep : Pace
{
    /// <summary>Real seconds that an answer may take.</summary>
    const int Patience = 30;
    /// <summary>Answers mostly come at once; whoever waits longer leaves the processor to others.</summary>
    const int SpinsBeforeSleep = 200;

    /// <summary>One clock for all games of this process: a world that is kept never goes back in time.</summary>
    public static double Clock { get; set; } = DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public StepByStep()
    {
        GameTime.WallClock = static () => DateTime.UnixEpoch.AddSeconds(Clock);
        GameLoop.BeforeStep = Pass;
    }

    public override void Dispose() => GameLoop.BeforeStep = null;

    public override double Now => Clock;

    public override void Frame() => GameLoop.Step((float)FrameSeconds);

    void Pass(float seconds)
    {
        Settle();
        Clock += seconds;
        Server?.Clock.Run(seconds);
    }

    void Settle()
    {
        if (Underway.AnyShown) Rest();
        var start = Stopwatch.GetTimestamp();
        for (var wait = new SpinWait(); !Settled; wait.SpinOnce(SpinsBeforeSleep))
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > Patience) throw new DriveException($"An answer did not come within {Patience} seconds.");
    }

    bool Settled => !Underway.Any && (Server == null || Server.AllSaid(Helper.Net?.Line, API.Chat?.Connection));
}
