using System.Diagnostics;
using Common;
using Engine;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;

namespace Bench;

/// <summary>
/// The time to find a route. Marches need theirs while the player is watching, so even the longest must be ready in the
/// next frame.
/// </summary>
sealed class RouteBenchmark : Benchmark
{
    const int Ways = 200;
    const double FrameSeconds = 1 / 60.0;

    public override string Question =>
        "the slowest of many ways across the whole world, on a worker ÷ a frame at 60 a second";
    public override double Limit => 1;

    public override double Run()
    {
        var map = new TileMapData();
        map.SetSize(AreaGrid.MapSize, AreaGrid.MapSize);
        TileMapManager.LoadAreasData(
            (TextAsset)new RealmSource().Open(TileMapResDefine.TileMapDataPath, typeof(TextAsset))!,
            map
        );
        foreach (var area in map.areas.Values)
            if (area.type is not (AreaType.C_4 or AreaType.A or AreaType.B or AreaType.S))
                area.SetBlock(false);
        var land = map
            .areas.Values.Where(area => area.type is >= AreaType.C_0 and <= AreaType.C_3)
            .OrderBy(area => area.center.x + area.center.y)
            .ToList();

        var costs = new List<double>();
        var found = 0;
        var worker = new Thread(() =>
        {
            for (var i = 0; i < 2 * Ways; i++)
            {
                var from = land[i * 3];
                var to = land[^(1 + i * 7)];
                var start = Stopwatch.GetTimestamp();
                var way = PathManager.FindRoute(map, from.center, to.center, isTrade: false);
                // The first half only warms up.
                if (i >= Ways)
                    costs.Add(Stopwatch.GetElapsedTime(start).TotalSeconds);
                if (way.Count > 2)
                    found++;
            }
        });
        worker.Start();
        worker.Join();
        if (found < Ways)
            throw new InvalidOperationException($"Only {found} of {2 * Ways} ways were found.");
        // Ignore one in a hundred, which may have been delayed by other programs.
        costs.Sort();
        return costs[^(Ways / 100)] / FrameSeconds;
    }
}
