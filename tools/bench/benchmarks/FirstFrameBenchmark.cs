using Engine;
namespace Bench;

/// <summary>
/// How much later than a bare program one on the engine shows the scene. What the drawing thread worked since the process began
/// counts: on an idle machine that is the time, and a busy one does not spoil it.
/// </summary>
sealed class FirstFrameBenchmark : Benchmark
{
    const string OnEngine = "engine", Bare = "bare";
    const int Starts = 5;

    public override string Question => "start to first frame of the same scene: engine / plain OpenGL";
    public override double Most => 1.5;

    public override double Run()
    {
        // The quickest start of each counts: cold caches and other programs only ever add.
        var (engine, bare) = (double.MaxValue, double.MaxValue);
        for (var i = 0; i < Starts; i++)
        {
            engine = Math.Min(engine, Alone.Run(Name, OnEngine));
            bare = Math.Min(bare, Alone.Run(Name, Bare));
        }
        return engine / bare;
    }

    public override double RunHalf(string half)
    {
        if (half == OnEngine)
        {
            using var window = new GameWindow("engine", DrawnScene.PictureWidth, DrawnScene.PictureHeight, offScreen: true);
            new EngineDrawing(window.Graphics).Frame();
            return ThreadClock.Now;
        }
        using var plain = new PlainDrawing();
        plain.Frame();
        return ThreadClock.Now;
    }
}
