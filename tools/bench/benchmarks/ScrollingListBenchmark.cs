using Engine;

namespace Bench;

/// <summary>The cost of scrolling a long list whose rows all exist as objects.</summary>
sealed class ScrollingListBenchmark : Benchmark
{
    public override string Question => "a list of 1,000 live rows: scrolling ÷ standing still";
    public override double Limit => 3;

    public override double Run()
    {
        using var window = new GameWindow("list", DrawnScene.PictureWidth, DrawnScene.PictureHeight, offScreen: true);
        var scene = new CanvasScene(window);
        return AlternatingRuns.Ratio(new(scene.Scroll, scene.StandStill), new(scene.StandStill, scene.StandStill));
    }
}
