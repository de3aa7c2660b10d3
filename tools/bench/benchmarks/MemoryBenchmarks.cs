using Drive;
using Engine;

namespace Bench;

/// <summary>
/// The memory that games leave behind when several are played one after the other in the same process.
/// </summary>
abstract class LeftoverBenchmark : Benchmark
{
    protected const double Megabyte = 1 << 20;

    protected static double HeapAfter(int games)
    {
        for (; games > 0; games--)
            Play();
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
    }

    static void Play()
    {
        using var game = new DrivenGame();
        Newcomer.Arrive(game.Player);
        game.Player.Wait(1);
        GameLoop.DrawsWhenAsked = false;
        CityStage.RunFrames(3);
    }
}

sealed class FinishedGameBenchmark : LeftoverBenchmark
{
    const double MaxGrowth = 10;

    public override string Question => $"memory that a finished game leaves ÷ {MaxGrowth} MB";
    public override double Limit => 1;

    public override double Run()
    {
        var before = HeapAfter(games: 0);
        return (HeapAfter(games: 1) - before) / MaxGrowth;
    }
}

sealed class FurtherGamesBenchmark : LeftoverBenchmark
{
    const int Games = 4;

    public override string Question => "megabytes that stay with each further game";
    public override double Limit => 0.1;

    public override double Run()
    {
        var before = HeapAfter(games: 2);
        return (HeapAfter(Games) - before) / Games;
    }
}

sealed class PicturesBenchmark : Benchmark
{
    const double MaxGrowth = 300 << 20;

    /// <summary>The number of frames that are drawn after each window, as for a quick player.</summary>
    const int Frames = 20;

    /// <summary>The number of frames that are drawn after the last window.</summary>
    const int FramesAfter = 400;

    public override string Question => "room that pictures take on the graphics card after all windows ÷ 300 MB";
    public override double Limit => 1;

    public override double Run()
    {
        using var game = new DrivenGame("--size", "640x360");
        Newcomer.Arrive(game.Player);
        EveryWindow.Open(game.Player, [], _ =>
        {
            GameLoop.DrawsWhenAsked = false;
            CityStage.RunFrames(Frames);
            Details.Print(static () => $"{Draw.PictureBytes >> 20} MB");
            GameLoop.DrawsWhenAsked = true;
        });
        // Pictures that aren't shown any more are removed after a few seconds.
        GameLoop.DrawsWhenAsked = false;
        CityStage.RunFrames(FramesAfter);
        return Draw.PictureBytes / MaxGrowth;
    }
}
