using Engine;

namespace Bench;

/// <summary>
/// The slowest frame while a player goes somewhere for the first time, with every frame drawn at full size.
/// </summary>
abstract class FirstVisitBenchmark : Benchmark
{
    // The limit of frames is high, because background loading takes longer on a busy machine.
    const int MaxFrames = 4000;
    const int FramesAfter = 100;

    /// <summary>Measures in a process that starts as the game does.</summary>
    public override double Run() => OwnProcess.Run(Name, "enter");

    /// <summary>
    /// Returns the cost of the slowest frame from the player's departure until shortly after the arrival, in sixtieths
    /// of a second.
    /// </summary>
    /// <param name="startWay">Sends the player on the way.</param>
    /// <param name="goal">Name of an object that exists once the player has arrived.</param>
    protected static double Slowest(Action startWay, string goal)
    {
        startWay();
        var costs = new List<double>(MaxFrames);
        for (
            var after = 0;
            after < FramesAfter && costs.Count < MaxFrames;
            after = SceneView.Find(goal) == null || GpuUploads.Covered ? 0 : after + 1
        )
            Play(costs);
        if (costs.Count == MaxFrames)
            throw new TimeoutException($"{goal} did not open.");
        return Slowest(costs);
    }

    /// <summary>Returns the cost of the slowest of several frames, in sixtieths of a second.</summary>
    /// <param name="move">Called before each frame with its number, to do what the player does in it.</param>
    protected static double Slowest(int frames, Action<int> move)
    {
        var costs = new List<double>(frames);
        for (var i = 0; i < frames; i++)
        {
            move(i);
            Play(costs);
        }
        return Slowest(costs);
    }

    static void Play(List<double> costs)
    {
        var start = ThreadClock.Now;
        GameLoop.StepLive(1 / 60.0);
        costs.Add(ThreadClock.Now - start);
        Thread.Sleep(2); // background loading needs time, too
    }

    static double Slowest(List<double> costs)
    {
        Details.Print(() =>
        {
            const int printedFrames = 14;
            var slowest = costs
                .Index()
                .OrderByDescending(static frame => frame.Item)
                .Take(printedFrames)
                .Select(static frame => $"{frame.Index}:{frame.Item / ThreadClock.Second * 1000:0.0}");
            return $"slowest frames: {string.Join(" ", slowest)} ms";
        });
        return costs.Max() / (ThreadClock.Second / 60);
    }
}

sealed class MapEntryBenchmark : FirstVisitBenchmark
{
    public override string Question => "from the login to the world map: slowest frame ÷ a sixtieth of a second";
    public override double Limit => 6;

    public override double RunPart(string part)
    {
        using var stage = new CityStage(watched: true);
        return Slowest(static () => GameLoop.DrawsWhenAsked = false, "MainPanel");
    }
}

sealed class CityEntryBenchmark : FirstVisitBenchmark
{
    public override string Question => "from the world map into a grown city: slowest frame ÷ a sixtieth of a second";
    public override double Limit => 4;

    public override double RunPart(string part)
    {
        using var stage = new CityStage();
        stage.ShowMap();
        return Slowest(CityStage.OpenCity, "MainCityPanel");
    }
}
