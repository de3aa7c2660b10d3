/*
 * Draws the same scene with the engine and with plain OpenGL in one process and returns the ratio
 * of their times. Each side is paired with a delegate that makes it ready to draw, because both
 * take turns on one thread.
 */
using Engine;

namespace Bench;

/// <summary>The cost of drawing a scene with the engine's objects, compared with plain OpenGL.</summary>
sealed class DrawingBenchmark : Benchmark
{
    public override string Question =>
        $"{DrawnScene.Sprites:N0} moving sprites, an own shader and {DrawnScene.Glyphs:N0} glyphs: engine ÷ plain OpenGL";
    public override double Limit => 1.3;

    public override double Run()
    {
        using var window = new GameWindow("engine", DrawnScene.PictureWidth, DrawnScene.PictureHeight, offScreen: true);
        using var plain = new PlainDrawing();
        window.MakeCurrent();
        var engine = new EngineDrawing(window.Graphics);
        return AlternatingRuns.Ratio(new(engine.DrawFrame, window.MakeCurrent), new(plain.DrawFrame, plain.Begin));
    }
}
