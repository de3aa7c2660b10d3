using System.Diagnostics;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Tools;

namespace Drive;

/// <summary>
/// Frames that advance the clocks of player and server by exactly the same time. A frame only begins once all earlier
/// requests are answered. The game therefore behaves the same way on a busy machine.
/// </summary>
sealed class StepByStep : Pace
{
    /// <summary>Real seconds that an answer may take.</summary>
    const int TimeoutSeconds = 30;

    /// <summary>
    /// How often to look for an answer before sleeping. Most answers come immediately; a longer wait should leave the
    /// processor to others.
    /// </summary>
    const int SpinsBeforeSleep = 200;

    /// <summary>
    /// The time in seconds since 1970. All games in this process share it, so that the time in a saved world never goes
    /// back.
    /// </summary>
    public static double Clock { get; set; } = DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public StepByStep()
    {
        GameTime.WallClock = static () => DateTime.UnixEpoch.AddSeconds(Clock);
        GameLoop.BeforeStep = AdvanceClocks;
    }

    public override void Dispose() => GameLoop.BeforeStep = null;

    public override double Now => Clock;

    public override void RunFrame() => GameLoop.Step((float)FrameSeconds);

    void AdvanceClocks(float seconds)
    {
        WaitForAnswers();
        Clock += seconds;
        Server?.Clock.Run(seconds);
    }

    void WaitForAnswers()
    {
        if (BackgroundWork.IsAnyVisibleRunning)
            WaitForNextFrame();
        var start = Stopwatch.GetTimestamp();
        for (var wait = new SpinWait(); !HasAllAnswers; wait.SpinOnce(SpinsBeforeSleep))
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > TimeoutSeconds)
                throw new DriveException($"An answer did not come within {TimeoutSeconds} seconds.");
    }

    bool HasAllAnswers =>
        !BackgroundWork.IsAnyRunning && (Server == null || Server.IsQuiet(Helper.Net?.Traffic, API.Chat?.Traffic));
}
