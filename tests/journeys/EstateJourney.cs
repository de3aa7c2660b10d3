using Ordovan.GameLogic.Net;
using Server.Features;

/// <summary>A lord builds on land outside of the city's walls.</summary>
public sealed class EstateJourney : ServerJourney
{
    const string Yes = "MessagePanel/hideNode/Bg/Yes";

    static WorldMapManager Map => WorldMapManager.Instance;

    void Tap(int x, int y)
    {
        Player.TapTile(x, y);
        Player.Until("RedeployPanel");
    }

    /// <summary>Takes the nearest land of this level that has room for a building.</summary>
    (int X, int Y) Take(int level) =>
        Server.Loop.Ask(() =>
        {
            var home = Anna.Role.Cities[0];
            foreach (
                var (x, y) in from dx in Enumerable.Range(-9, 19)
                from dy in Enumerable.Range(-9, 19)
                orderby dx * dx + dy * dy
                select (home.X + dx, home.Y + dy)
            )
            {
                if (
                    Server.Places.ResourceAt(x, y).Level != level
                    || Fields.At(Server, x, y) is null
                    || Cities.At(Server, x, y) is not null
                )
                    continue;
                Fields.Take(Server, Anna, x, y);
                if (Sites.EstateRefusal(Server, Anna, x, y) is null)
                    return (x, y);
                Fields.TakeAway(Server, Anna, Fields.RowOf(Anna, x, y)!);
            }
            throw new InvalidOperationException("no land has room for a building");
        });

    [Fact]
    public void An_estate_is_built_upgraded_and_torn_down()
    {
        Server.Loop.Ask(() => Eras.Begin(Server.World, 1, Server.Clock.Now));
        BeginNewRole();
        var (x, y) = Take(level: 0);
        Server.Loop.Ask(() =>
        {
            Anna.Role.MainCityLevel = 10;
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.GiveBeyondLimit(Anna, kind, 100_000);
        });
        Player.Wait(2);
        ChooseWhatToBuild(x, y);
        NameAndOrderTheBuilding(x, y);
        StartAndStopAnUpgrade(x, y);
        TearTheBuildingDown(x, y);
    }

    void ChooseWhatToBuild(int x, int y)
    {
        Tap(x, y);
        Player.TapCommand(TileCommand.BuildEstateHere);
        Player.Until("PersonalBuildPanel");
        Picture("estate-choice");
        Player.Tap("PersonalBuildPanel/UI/ShowList/ScrollRect/Content/PersonalBuildScrollItem/BG");
        Player.Until("PersonalBuildUPanel");
        Picture("estate-new");
        // The list must not scroll back when the player's stocks change.
        var needs = SceneView.Find("PersonalBuildUPanel/CanLevel/LoopScrollRect")!.Get<LoopVerticalScrollRect>()!;
        needs.RefillCellsFromEnd();
        ChangeWorld(() =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.GiveBeyondLimit(Anna, kind, 100);
        });
        Assert.True(needs.IsAtEnd);
    }

    void NameAndOrderTheBuilding(int x, int y)
    {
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
    }

    void StartAndStopAnUpgrade(int x, int y)
    {
        Player.SkipTime(TimeSpan.FromMinutes(30));
        Tap(x, y);
        Player.Until(() => Standing(x, y) is { Level: 1 }, "The building was not completed");
        Picture("estate-card");
        Order(TileCommand.ViewEstate, "PersonalBuildUPanel/CanLevel/UpgradeBtn");
        Player.Until(() => Building is { BuildState: 2 }, "The upgrade did not start");
        Player.UntilGone("PersonalBuildUPanel");
        Player.Until(Driver.CommandButton(TileCommand.HelpBuildOwnEstate));
        Order(TileCommand.ViewEstate, "PersonalBuildUPanel/CanLevel/UpgradeBtn");
        Picture("estate-stop");
        Player.Tap(Yes);
        Player.Until(() => Building is { BuildState: 1, BuildLevel: 1 }, "The upgrade was not stopped");
        API.UIService.Close<RedeployPanelService>();
        Picture("estate-map");
    }

    /// <summary>Orders to tear the building down, changes the order back, and then lets it happen.</summary>
    void TearTheBuildingDown(int x, int y)
    {
        Tap(x, y);
        Order(TileCommand.PullDownEstate, Yes);
        Player.TapCommand(TileCommand.KeepEstate);
        Player.Until(Driver.CommandButton(TileCommand.PullDownEstate));
        Order(TileCommand.PullDownEstate, Yes);
        Player.Until(Driver.CommandButton(TileCommand.KeepEstate));
        Player.SkipTime(TimeSpan.FromHours(1));
        Player.Until(() => Standing(x, y) is null && Building is null, "The building was not torn down");
    }

    static WorldBuildInfo? Standing(int x, int y) => Map.WorldBuild.GetBuildInfo(x, y);

    void Order(TileCommand command, string then)
    {
        Player.TapCommand(command);
        Player.Until(then);
        Player.Wait(1);
        if (command == TileCommand.ViewEstate)
            Picture("estate-raise");
        Player.Tap(then);
    }

    static PersonalBuildRecordData? Building =>
        API.DataService.Running<PersonalBuildDataService>()!.perBuildRecord!.Data.SingleOrDefault();
}
