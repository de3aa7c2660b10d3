using Common;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Server.Features;

/// <summary>A lord builds on land outside of the city's walls.</summary>
public sealed class EstateJourney : ServerJourney
{
    const int NewPersonal = 50;
    const int Help = 51;
    const int Delete = 53;
    const int Info = 54;
    const int Keep = 55;
    const string Tile = "RedeployPanel/UI/SubGo/btns/Button_";

    const string Yes = "MessagePanel/hideNode/Bg/Yes";

    static WorldMapManager Map => WorldMapManager.Instance;
    Server.World.Player Lord => Server.World.Players.Single();

    void Tap(int x, int y)
    {
        var at = Map.TileMap!.mCamera.ToScreen(Map.TileMap.GetWorldPosByData(x, y));
        Hand.Drag(new(at.X, at.Y), new(at.X, at.Y), 1);
        Player.Until("RedeployPanel");
        Player.Wait(1);
    }

    /// <summary>Takes the nearest land of this level that has room for a building.</summary>
    (int X, int Y) Take(int level) =>
        Server.Loop.Ask(() =>
        {
            var home = Lord.Thing.Table("city_rec").Rows[0];
            foreach (
                var (x, y) in from dx in Enumerable.Range(-9, 19)
                from dy in Enumerable.Range(-9, 19)
                orderby dx * dx + dy * dy
                select (home.Int("x") + dx, home.Int("y") + dy)
            )
            {
                if (
                    Server.Places.ResourceAt(x, y).Level != level
                    || Fields.At(Server, x, y) is null
                    || Cities.At(Server, x, y) is not null
                )
                    continue;
                Fields.Take(Server, Lord, x, y);
                if (Sites.EstateRefusal(Server, Lord, x, y) is null)
                    return (x, y);
                Fields.TakeAway(Server, Lord, Fields.RowOf(Lord, x, y)!);
            }
            throw new InvalidOperationException("no land has room for a building");
        });

    [Fact]
    public void A_lord_builds_raises_and_gives_up_a_building()
    {
        Server.Loop.Ask(() => Eras.Begin(Server.World, 1, Server.Clock.Now));
        BeginNewRole();
        Player.Until(
            () => Map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null,
            "The map did not open"
        );
        var (x, y) = Take(level: 0);
        Server.Loop.Ask(() =>
        {
            Lord.Thing["MainCityLevel"] = 10;
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.GiveBeyondLimit(Lord, kind, 100_000);
        });
        Player.Wait(2);
        Tap(x, y);
        Player.Tap(Tile + NewPersonal);
        Player.Until("PersonalBuildPanel");
        Player.Wait(1);
        Picture("estate-choice");
        Player.Tap("PersonalBuildPanel/UI/ShowList/ScrollRect/Content/PersonalBuildScrollItem/BG");
        Player.Until("PersonalBuildUPanel");
        Player.Wait(1);
        Picture("estate-new");
        // The list must not scroll back when the player's stocks change.
        var needs = SceneView.Find("PersonalBuildUPanel/CanLevel/LoopScrollRect")!.Get<LoopVerticalScrollRect>()!;
        needs.RefillCellsFromEnd();
        Server.Loop.Ask(() =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.GiveBeyondLimit(Lord, kind, 100);
        });
        Player.Wait(1);
        Assert.True(needs.IsAtEnd);
        Player.Tap("PersonalBuildUPanel/CanLevel/BuildBtn");
        Player.Tap("PersonalBuildUPanel/Sure/name");
        Player.Do("key ctrl+a");
        Player.Type("Eagle's eye");
        Picture("estate-name");
        Player.Tap("PersonalBuildUPanel/Sure/Sure");
        Player.Until(
            () => Standing(x, y) is { Level: 0, Name: "Eagle's eye" },
            "The new site does not show on the map"
        );
        Assert.Null(SceneView.Find("PersonalBuildPanel"));
        Picture("estate-site");

        Player.SkipTime(1800);
        Tap(x, y);
        Player.Until(() => Standing(x, y) is { Level: 1 }, "The building was not completed");
        Picture("estate-card");
        Order(Info, "PersonalBuildUPanel/CanLevel/UpgradeBtn");
        Player.Until(() => Building is { BuildState: 2 }, "The upgrade did not start");
        Player.Until(() => SceneView.Find("PersonalBuildUPanel") == null, "The window did not close");
        Player.Until(Tile + Help);
        Order(Info, "PersonalBuildUPanel/CanLevel/UpgradeBtn");
        Player.Wait(1);
        Picture("estate-stop");
        Player.Tap(Yes);
        Player.Until(() => Building is { BuildState: 1, BuildLevel: 1 }, "The upgrade was not stopped");
        API.UIService.Close<RedeployPanelService>();
        Player.Wait(1);
        Picture("estate-map");

        Tap(x, y);
        Order(Delete, Yes);
        Player.Until(Tile + Keep);
        Player.Tap(Tile + Keep);
        Player.Until(Tile + Delete);
        Order(Delete, Yes);
        Player.Until(Tile + Keep);
        Player.SkipTime(3600);
        Player.Until(() => Standing(x, y) is null && Building is null, "The building was not torn down");

        static WorldBuildInfo? Standing(int x, int y) => Map.WorldBuild.GetBuildInfo(x, y);

        void Order(int command, string then)
        {
            Player.Until(Tile + command);
            Player.Tap(Tile + command);
            Player.Until(then);
            Player.Wait(1);
            if (command == Info)
                Picture("estate-raise");
            Player.Tap(then);
        }
    }

    static PersonalBuildRecordData? Building =>
        API.DataService.Get<PersonalBuildDataService>()!.perBuildRecord!.Data.SingleOrDefault();
}
