/*
 * Measures the looping list that ListWindow opens: what a longer list adds to the time of opening
 * it, and how much memory scrolling through it allocates. Both benchmarks get their rows and
 * windows from ListWindow, whose static constructor boots the game loop before the first of them
 * is made.
 */
using VexaEngine.UI.Extends;

namespace Bench;

sealed class ListBenchmark : Benchmark
{
    public override string Question => "opening a list of 1,000 rows ÷ one of 20";
    public override double Limit => 1.5;

    public override double Run()
    {
        // Both sets of rows are made before the timed actions, so the ratio covers only opening
        // and closing a window.
        var many = ListWindow.Rows(count: 1000);
        var few = ListWindow.Rows(count: 20);
        return AlternatingRuns.Ratio(new(() => new ListWindow(many).Close()), new(() => new ListWindow(few).Close()));
    }
}

sealed class ScrollBenchmark : Benchmark
{
    const int Frames = 500;
    const float ScrollDistance = 40;

    public override string Question => "bytes of garbage in 500 frames of a scrolling list of 1,000 rows";
    public override double Limit => 0;

    public override double Run()
    {
        var list = new ListWindow(ListWindow.Rows(count: 1000)).List;
        // Scroll there and back twice first. After that, all texts have been shaped, and all internal lists have
        // reached their final size.
        for (var i = 0; i < 2; i++)
        {
            Scroll(list, ScrollDistance);
            Scroll(list, -ScrollDistance);
        }
        // This counter never falls when garbage is collected, so the difference holds everything
        // that this thread allocated in the 500 frames.
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        Scroll(list, ScrollDistance);
        return GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
    }

    static void Scroll(LoopVerticalScrollRect list, float distance)
    {
        for (var i = 0; i < Frames; i++)
        {
            list.SetContentAnchoredPosition(list.Content!.AnchoredPosition + new System.Numerics.Vector2(0, distance));
            ListWindow.Step(1);
        }
    }
}
