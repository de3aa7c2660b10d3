/*
 * Compares the start-up time of two kinds of fresh process, one for each way of drawing. Run
 * launches them in turn and divides the medians of three rounds, while RunPart is the work inside
 * such a process.
 */
using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>
/// The time from the start of the process to the first frame, with the engine compared to plain OpenGL.
/// </summary>
sealed class FirstFrameBenchmark : Benchmark
{
    const string OnEngine = "engine";
    const string Bare = "bare";
    const int Rounds = 3;

    public override string Question => "start to first frame of the same scene: engine ÷ plain OpenGL";
    public override double Limit => 1.5;

    public override double Run()
    {
        var engine = new List<double>();
        var bare = new List<double>();
        for (var i = 0; i < Rounds; i++)
        {
            engine.Add(OwnProcess.Run(Name, OnEngine));
            bare.Add(OwnProcess.Run(Name, Bare));
        }
        return AlternatingRuns.Median(engine) / AlternatingRuns.Median(bare);
    }

    public override double RunPart(string part)
    {
        if (part == OnEngine)
        {
            using var window = new GameWindow(
                "engine",
                DrawnScene.PictureWidth,
                DrawnScene.PictureHeight,
                offScreen: true
            );
            new EngineDrawing(window.Graphics).DrawFrame();
            // The value is computed before the window is disposed, so closing it isn't counted.
            return SinceStart();
        }
        using var plain = new PlainDrawing();
        plain.DrawFrame();
        return SinceStart();
    }

    /// <summary>
    /// Wall-clock time since the system started the process, so loading the runtime is included on
    /// both sides.
    /// </summary>
    static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
