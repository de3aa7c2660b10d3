/*
 * Measures frames of the world map: how panning compares with standing still, how uneven, slow or
 * costly in draw calls a flight becomes, what a still map allocates, and whether its cost depends
 * on the size of the map. Most benchmarks open a MapFlight, let it run frames and compare the
 * thread's time or a counter; the one that drags the map far runs the whole game in a CityStage
 * instead. MapFlight steps one shared game loop, so each stage is closed before the next one
 * opens.
 */
using Engine;
using Ordovan.GameLogic.Scene.World;

namespace Bench;

sealed class MapPanBenchmark : Benchmark
{
    public override string Question => "a frame of the world map: panning ÷ still";
    public override double Limit => 7;

    public override double Run()
    {
        using var flight = new MapFlight();
        // Pan moves the camera and then runs the same single frame as the still side, so the ratio
        // shows what the movement adds.
        return AlternatingRuns.Ratio(new(flight.Pan), new(MapFlight.RunFrame, () =>
            {
                for (var i = 0; i < 60; i++)
                    MapFlight.RunFrame();
            }));
    }
}

sealed class MapSlowFramesBenchmark : Benchmark
{
    const int Frames = 3000;

    public override string Question => "panning over the world map: slowest frame in a hundred ÷ median";
    public override double Limit => 4;

    public override double Run()
    {
        using var flight = new MapFlight();
        // These 750 frames aren't measured, so what happens only at the start of a flight doesn't
        // count as a slow frame.
        for (var i = 0; i < Frames / 4; i++)
            flight.Pan();
        var costs = new List<double>(Frames);
        for (var i = 0; i < Frames; i++)
        {
            var start = ThreadClock.Now;
            flight.Pan();
            costs.Add(ThreadClock.Now - start);
        }
        costs.Sort();
        // With 3000 sorted costs, this divides the one at index 2970 by the one at index 1500. The
        // 29 slowest frames are left out, so a few interruptions by other programs don't decide
        // the result.
        return costs[Frames * 99 / 100] / costs[Frames / 2];
    }
}

/// <summary>
/// The slowest frame of the whole game, at full size, while a player quickly drags the map over land that isn't loaded
/// yet.
/// </summary>
sealed class MapHandBenchmark : FirstVisitBenchmark
{
    const int Frames = 2500;
    const float Speed = 0.15f;
    /// <summary>
    /// In radians. Over 2500 frames the direction turns by 3.75, a little more than half a circle,
    /// so the path never closes and keeps reaching new land.
    /// </summary>
    const float AnglePerFrame = 0.0015f;

    public override string Question => "dragging the world map far and fast: slowest frame ÷ a sixtieth of a second";
    public override double Limit => 4;

    public override double RunPart(string part)
    {
        using var stage = new CityStage(watched: true);
        stage.ShowMap();
        var camera = Camera.Main!.Owner.Get<RtsCamera>()!;
        return Slowest(Frames, i =>
            camera.AddToPosition(MathF.Cos(i * AnglePerFrame) * Speed, MathF.Sin(i * AnglePerFrame) * Speed, dz: 0)
        );
    }
}

sealed class MapDrawCallsBenchmark : Benchmark
{
    const int Frames = 2000;
    const int MaxCalls = 40;

    public override string Question => $"most draw calls of the world map on a long flight ÷ {MaxCalls}";
    public override double Limit => 1;

    public override double Run()
    {
        using var flight = new MapFlight();
        var most = 0;
        for (var i = 0; i < Frames; i++)
        {
            flight.Pan();
            most = Math.Max(most, Draw.Calls);
        }
        // Without the cast, the division of two integers would turn 30 of 40 calls into 0 instead
        // of 0.75.
        return (double)most / MaxCalls;
    }
}

sealed class MapStillMemoryBenchmark : Benchmark
{
    const int Frames = 600;

    public override string Question => $"bytes that a still world map takes in {Frames} frames";
    public override double Limit => 0;

    public override double Run()
    {
        using var flight = new MapFlight();
        // The first 600 frames let caches and lists reach their size, so that only what a still
        // map allocates again and again is counted.
        for (var i = 0; i < Frames; i++)
            MapFlight.RunFrame();
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
            MapFlight.RunFrame();
        return GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
    }
}

sealed class MapPixelsBenchmark : Benchmark
{
    const int Width = 1280;
    const int Height = 720;
    const int WoodsX = 2253;
    const int WoodsY = 2096;

    public override string Question =>
        $"a still world map of {Width} by {Height} pixels without a graphics card ÷ one picture over all of them";
    public override double Limit => 17;

    public override double Run()
    {
        double map;
        double plain;
        // The map has to be closed before the plain picture boots the game loop again, because
        // both costs are taken by stepping that one loop.
        using (var flight = new MapFlight(x: WoodsX, y: WoodsY, width: Width, height: Height))
        {
            map = Cost();
            // An empty map would be cheap to draw and would pass the limit without measuring
            // anything.
            if (flight.Map.visibleRegions.Count == 0)
                throw new InvalidOperationException("There is no land in the picture.");
        }
        using (var window = new GameWindow("Plain", Width, Height, offScreen: true))
        {
            GameLoop.Boot(
                new()
                {
                    Graphics = window.Graphics,
                    Width = Width,
                    Height = Height,
                }
            );
            new SceneObject("Camera").Add<Camera>().Orthographic = true;
            var shown = new SceneObject("Picture").Add<SpriteRenderer>();
            shown.Transform.Position = new(0, 0, 1);
            // One pixel of a white texture at 0.01 pixels per unit becomes a square 100 units
            // wide, which is meant to cover the whole picture.
            shown.Sprite = new()
            {
                Texture = Texture.White,
                Area = new(0, 0, 1, 1),
                Pivot = new(0.5f),
                PixelsPerUnit = 0.01f,
            };
            plain = Cost();
            GameLoop.Close();
        }
        Details.Print(() => $"a frame takes {map:0.0} ms of all processors, one picture {plain:0.0} ms");
        return map / plain;
    }

    /// <summary>
    /// Returns the CPU time of a frame on all threads, because the graphics driver draws on threads of its own.
    /// </summary>
    static double Cost()
    {
        const int rounds = 5;
        const int frames = 20;
        var least = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            var start = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < frames; i++)
                MapFlight.RunFrame();
            // Other work on the computer can only add time, so the smallest average of the five
            // rounds comes closest to the real cost.
            least = Math.Min(least, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / frames);
        }
        return least;
    }
}

sealed class MapSizeBenchmark : Benchmark
{
    const int Side = 256;
    const int PageX = 9;
    const int PageY = 4;
    const int Middle = Side / 2;

    /// <summary>A source for a small map that consists of one page of the world map.</summary>
    sealed class OnePage : IAssetSource
    {
        readonly RealmSource realm = new();

        /// <summary>
        /// The small map asks for its only page as 0_0 and gets page 9_4 of the world map. Any
        /// other path yields null.
        /// </summary>
        public object? Open(string path, Type type) =>
            path == "MapData/0_0" ? realm.Open($"MapData/{PageX}_{PageY}", type) : null;
    }

    public override string Question =>
        "a frame of the whole world map ÷ one of a map of 256 by 256 tiles with the same view";
    public override double Limit => 1.1;

    /// <summary>
    /// Both views look at the middle of the same page. On the world map, x is 9 * 256 + 128 = 2432,
    /// and y is counted from the opposite edge, 4 * 256 + 128 = 1152 tiles below TILEMAPSIZE. On
    /// the small map, both are 128.
    /// </summary>
    public override double Run() =>
        Cost(() => new(x: PageX * Side + Middle, y: TileMap.TILEMAPSIZE - PageY * Side - Middle))
        / Cost(() => new(Side, Middle, Middle, new OnePage()));

    static double Cost(Func<MapFlight> open)
    {
        const int frames = 400;
        using var flight = open();
        var costs = new List<double>();
        for (var i = 0; i < frames; i++)
        {
            var start = ThreadClock.Now;
            // Wakeup is called before each frame and inside the measured time, so its work counts
            // for both maps.
            flight.Map.Wakeup();
            MapFlight.RunFrame();
            costs.Add(ThreadClock.Now - start);
        }
        return AlternatingRuns.Median(costs);
    }
}
