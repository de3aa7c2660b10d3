/*
 * Measures the grown city on a private local server, through two benchmarks that share one stage.
 * CityStage logs a new player in, founds the city and fills it, then EnterCity must run before
 * anything is measured. StillCityBenchmark counts bytes per frame, while CityCrowdBenchmark
 * compares the frame time of a crowded city with that of an emptied one. The game loop and its
 * DrawsWhenAsked flag are static, so whatever a stage sets there also holds for the code that runs
 * next.
 */
using Common;
using Drive;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.Lanuch.Serializer;
using Ordovan.Logic.InnerCity;
using Server;
using Server.Holdings;
using Server.World;

namespace Bench;

/// <summary>A player who is logged in and has a building on every plot of the city, on a server of its own.</summary>
sealed class CityStage : IDisposable
{
    const int FramesToSettle = 240;

    readonly LocalServer server = new(new() { Places = Game.RunningGame.CreatePlaces() });
    readonly DrivenGame game;

    /// <param name="watched">Whether the screens of the login are drawn, as a player sees them. Their pictures are then
    /// already loaded.</param>
    public CityStage(bool watched = false)
    {
        // The server field is initialized before this constructor body runs, so its address is
        // already known here.
        game = new("--server", server.HttpAddress);
        GameLoop.DrawsWhenAsked = !watched;
        Newcomer.Login(game.Player);
        GameLoop.DrawsWhenAsked = true;
        Newcomer.FoundCity(game.Player);
        // Put a building on every plot.
        server.Loop.Ask(() =>
        {
            // Both Single calls throw unless the server has exactly one player with exactly one
            // city, which holds because the stage has the server to itself.
            var city = server.World.Players.Single().Own<City>().Single();
            foreach (var region in city.Regions)
                region.RegionState = RegionState.UNLOCKED;
            GrownCity.Build(city, level: 8, CityLand.Plots());
            return true;
        });
    }

    /// <summary>Enters the city, and waits until everything in it has appeared.</summary>
    public void EnterCity()
    {
        Newcomer.EnterCity(game.Player);
        // 240 steps of a sixtieth are four seconds of game time.
        RunFrames(FramesToSettle);
    }

    /// <summary>Sends the player into the city, without waiting until it opens.</summary>
    public static void OpenCity() => API.CommonUI.GotoCityScene(API.Role.MainCityUID, MainCity: true, new(0, 1.5f, 0));

    /// <summary>Waits until the world map has opened, and draws it for a moment.</summary>
    public void ShowMap()
    {
        game.Player.UntilMapShows();
        GameLoop.DrawsWhenAsked = false;
        RunFrames(30);
    }

    public static void RunFrames(int count = 1)
    {
        for (; count > 0; count--)
            GameLoop.Step(1 / 60f);
    }

    public void Dispose()
    {
        game.Dispose();
        server.DisposeAsync().AsTask().Wait();
    }
}

sealed class StillCityBenchmark : Benchmark
{
    const int Frames = 600;

    public override string Question => "bytes of garbage in a frame of a city that nobody touches: the median";
    public override double Limit => 0;

    public override double Run()
    {
        using var stage = new CityStage();
        stage.EnterCity();
        // Allocated before the loop, so that the array itself isn't counted as garbage of a frame.
        var garbage = new long[Frames];
        for (var i = 0; i < Frames; i++)
        {
            // Counts only what this thread allocates; the work of background threads doesn't show
            // up.
            var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
            CityStage.RunFrames();
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
        }
        Array.Sort(garbage);
        Details.Print(() =>
            $"frames with garbage: {garbage.Count(bytes => bytes > 0)} of {Frames}, most {garbage[^1]}"
        );
        // After sorting, index 300 of 600 is the upper middle value. It is 0 only if at least 301
        // frames allocated nothing, so a few noisy frames don't matter.
        return garbage[Frames / 2];
    }
}

sealed class CityCrowdBenchmark : Benchmark
{
    const int Crowd = 200;

    public override string Question =>
        $"a frame of the city: with {Crowd} walkers and all signs ÷ without anybody and any sign";
    public override double Limit => 3;

    public override double Run()
    {
        using var stage = new CityStage();
        stage.EnterCity();
        var people = SceneView.Find("Npc")!;
        var signs = SceneView.Find("HeadInfoPanel")!;
        var ways = ScenePointList.Read(Helper.Asset.LoadAsset<TextAsset>("scenes/ScenePoint")!.Text);
        var rows = API
            .Serial.GetCityStyleSerializer<NpcSerializer>()!
            .GetCommonNpcs(0)
            .Values.Where(row => row.BronAction == "Run")
            .ToList();
        // The condition counts the children of the parent object, so walkers already there are
        // included: with 12 present, 188 are added. Each new object must become a child at once,
        // or the loop wouldn't end.
        for (var i = 0; people.Transform.Count < Crowd; i++)
        {
            var row = rows[i % rows.Count];
            var walker = new SceneObject("Crowd_" + i, people.Transform).Add<CommonObject>();
            // Spreads the walkers over the first 30 points of their area, so each area used needs
            // at least that many.
            var start = ways.GetAreaList(row.BronAreaID)!.list[i % 30];
            walker.Init(
                VarStores.Of(
                    new PathingObject.Arguments(
                        start,
                        ways.GetAreaList(row.BronAreaID),
                        row,
                        API.GlobalPool.PopPool(row.Model)!.PopItem(),
                        About: null
                    )
                )
            );
        }
        GameLoop.DrawsWhenAsked = false;
        return AlternatingRuns.Ratio(
            new(() => CityStage.RunFrames(), () => Show(shown: true)),
            new(() => CityStage.RunFrames(), () => Show(shown: false))
        );

        // Runs ten frames after switching, so that the work caused by the switch itself is done
        // before frames are compared.
        void Show(bool shown)
        {
            people.SetActive(shown);
            signs.SetActive(shown);
            CityStage.RunFrames(10);
        }
    }
}
