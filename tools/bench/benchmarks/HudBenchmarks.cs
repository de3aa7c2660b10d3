using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.UI;

namespace Bench;

sealed class HudPanelsBenchmark : Benchmark
{
    public override string Question => "draw calls of the main screen: with three windows over it ÷ alone";
    public override double Limit => 2;

    public override double Run()
    {
        using var stage = new HudStage(drawn: true);
        var alone = HudStage.CountDrawCalls();
        API.CommonUI.ShowSelUI(
            "March here",
            u1: null,
            bRedPoint1: false,
            "Scout this place",
            u2: null,
            bRedPoint2: true
        );
        API.CommonUI.ShowMsgBox("Leave the game?", MessageBoxType.OK_CANCEL);
        API.CommonUI.ShowBigMsgBox("The island opens at noon.");
        return (double)HudStage.CountDrawCalls() / alone;
    }
}

sealed class StillHudBenchmark : Benchmark
{
    const int Frames = 500;

    /// <summary>
    /// Beginning of the names of the timers for clock, connection and battery. They are stopped, because each new time
    /// is a change.
    /// </summary>
    const string CornerTimers = "MainviewBottomLeft";

    public override string Question =>
        "bytes of garbage in a frame of a main screen on which nothing changes: the worst of 99 in a hundred";
    public override double Limit => 0;

    public override double Run()
    {
        using var stage = new HudStage(drawn: false);
        Helper.Timer.DestroyTimerPrefix(CornerTimers);
        HudStage.Step(Frames);
        var garbage = new long[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
            HudStage.Step();
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
        }
        // Ignore the worst frames: the process itself allocates something every few hundred frames, even without a main
        // screen.
        Array.Sort(garbage);
        return garbage[Frames * 99 / 100];
    }
}
