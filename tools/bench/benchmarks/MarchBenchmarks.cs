/*
 * Measures what many marches cost, once in the game and once on the server. The game's benchmark
 * takes the median time of a panned frame in a CityStage, adds marches around the player's city
 * and takes it again. The server's benchmark fills a LocalServer with players who each have one
 * march, then advances its clock by hand and divides the processor time by the seconds that passed
 * in the game.
 */
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using Ordovan.Launch.Define;
using Server;
using Server.World;

namespace Bench;

/// <summary>The cost of many marches in sight, measured in the whole game and not on a map alone.</summary>
sealed class MarchesBenchmark : Benchmark
{
    const int Marches = 300;
    const int Around = 9;
    const int Frames = 300;

    public override string Question => $"a panned frame of the world map: with {Marches} marches in sight ÷ without";
    public override double Limit => 2;

    public override double Run()
    {
        using var stage = new CityStage();
        stage.ShowMap();
        var map = WorldMapManager.Instance.TileMap!;
        var home = API.Role.MainCityPos;
        // This has to be measured before the loop, because the marches stay on the map once they
        // are made.
        var costWithout = Cost();
        var now = GameTime.GetServerTimestamp;
        for (var i = 0; i < Marches; i++)
        {
            // The marches start on a grid with 18 columns around the city. March 0 starts at (-9,
            // -9) from it, march 17 at (8, -9), march 18 at (-9, -8), and the last one, 299, at
            // (2, 7).
            var x = home.x - Around + i % (2 * Around);
            var y = home.y - Around + i / (2 * Around);
            var march = new MarchInfo
            {
                uniqueId = $"A{i}",
                points = [new(x, y), new(x + 3, y + 2), new(x + 6, y)],
                soldierTypes =
                [
                    GameDefine.SoldierType.SOLDIER_TYPE_FOOTMAN,
                    GameDefine.SoldierType.SOLDIER_TYPE_RIDER,
                    GameDefine.SoldierType.SOLDIER_TYPE_ARCHER,
                ],
            };
            // There is one time for each of the three points, in the same order.
            march.times.AddRange([now, now + 600, now + 1200]);
            _ = new MarchObject(march, map, i);
        }
        return Cost() / costWithout;
    }

    static double Cost()
    {
        const float speed = 0.02f;
        var camera = Camera.Main!.Owner.Get<RtsCamera>()!;
        var costs = new List<double>(Frames);
        for (var i = 0; i < Frames; i++)
        {
            var start = ThreadClock.Now;
            // The camera goes 50 frames one way and 50 back, about one unit each. 300 frames are
            // three whole rounds, so the camera ends where it began and the second measurement
            // sees the same place as the first.
            camera.AddToPosition(i % 100 < 50 ? speed : -speed, dy: 0, dz: 0);
            CityStage.RunFrames();
            costs.Add(ThreadClock.Now - start);
        }
        return AlternatingRuns.Median(costs);
    }
}

sealed class ServerMarchesBenchmark : Benchmark
{
    const int Marches = 1000;
    const int Seconds = 60;

    public override string Question =>
        $"a second of the server's world with {Marches} marches ÷ a twentieth of a second";
    public override double Limit => 1;

    public override double Run()
    {
        var server = new LocalServer(
            new()
            {
                FixedTime = 1_700_000_000,
                Places = new FlatPlaces { Resource = (1, 1) },
            }
        );
        try
        {
            server.Loop.Ask(() =>
            {
                for (var i = 0; i < Marches; i++)
                    server
                        .World.AddPlayer($"p{i}")
                        .Role.Marches.Add(
                            new()
                            {
                                ArmyUid = $"A{i}",
                                Way = $"{i},10,1700000000;{i + 9},20,1800000000",
                                Arrival = 1_800_000_000,
                            }
                        );
            });
            return Cost(server);
        }
        finally
        {
            server.DisposeAsync().AsTask().Wait();
        }
    }

    static double Cost(LocalServer server)
    {
        const double twentieth = 0.05;
        // The first second isn't measured, so work that is done only once after the marches were
        // added doesn't count.
        server.Clock.Advance(1);
        var start = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Seconds; i++)
            server.Clock.Advance(1);
        // Three seconds of processor time, on all threads of the process, for 60 seconds of the
        // game give 3 / 60 / 0.05 = 1, which is just the limit.
        return (Environment.CpuUsage.TotalTime - start).TotalSeconds / Seconds / twentieth;
    }
}
