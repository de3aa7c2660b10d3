/*
 * Follows one building on a lord's land through its whole life: it is ordered, finished, upgraded,
 * stopped in the upgrade and torn down. The steps share one tile and must run in this order,
 * because each starts from the state that the one before left. Orders are given through the tile's
 * card and its windows, while the land and resources are set up directly on the server. The checks
 * wait for the client's data, both the map's entry for the tile and the player's own record, and
 * skipped time completes the work.
 */
using Ordovan.GameLogic.Net;
using Server.Features;

/// <summary>A lord builds on land outside of the city's walls.</summary>
public sealed class EstateJourney : ServerJourney
{
    const string Yes = "MessagePanel/hideNode/Bg/Yes";

    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>
    /// The commands of a tile are on its card, so this comes before any TapCommand.
    /// </summary>
    void OpenCard(int x, int y)
    {
        Player.TapTile(x, y);
        Player.Until("RedeployPanel");
    }

    /// <summary>Takes the nearest land of this level that has room for a building.</summary>
    (int X, int Y) Take(int level) =>
        Server.Loop.Ask(() =>
        {
            var home = Anna.Role.Cities[0];
            foreach (var (x, y) in TilesAround((home.X, home.Y)))
            {
                // Skips land of another level, tiles that can't be taken as a field, and tiles
                // with a city on them.
                if (
                    Server.Places.ResourceAt(x, y).Level != level
                    || Fields.At(Server, x, y) is null
                    || Cities.At(Server, x, y) is not null
                )
                    continue;
                // The land is taken before the question whether an estate may stand there, since
                // that is asked for Anna as its owner. If the answer is a refusal, the land is
                // given back, so that she ends up with only the tile that is returned.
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
        BeginEra(EraIndex.ERA_INDEX_WAR);
        BeginNewRole();
        var (x, y) = Take(level: 0);
        Server.Loop.Ask(() =>
        {
            Anna.Role.MainCityLevel = 10;
            Anna.GiveResources(100_000);
        });
        // Gives the client time to learn of the land, the city level and the resources that were
        // changed on the server.
        Player.Wait(2);
        ChooseWhatToBuild(x, y);
        NameAndOrderTheBuilding(x, y);
        StartAndStopAnUpgrade(x, y);
        TearTheBuildingDown(x, y);
    }

    void ChooseWhatToBuild(int x, int y)
    {
        OpenCard(x, y);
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
            Anna.GiveResources(100);
        });
        Assert.True(needs.IsAtEnd);
    }

    void NameAndOrderTheBuilding(int x, int y)
    {
        Player.Tap("PersonalBuildUPanel/CanLevel/BuildBtn");
        Player.Tap("PersonalBuildUPanel/Sure/name");
        // Selects the name that is already in the field, so that typing replaces it instead of
        // adding to it.
        Player.Do("key ctrl+a");
        Player.Type("Eagle's eye");
        Picture("estate-name");
        Player.Tap("PersonalBuildUPanel/Sure/Sure");
        // A site under construction is on the map at level 0. It reaches level 1 only after the
        // time skipped in the next step.
        Player.Until(
            () => BuildingOnMap(x, y) is { Level: 0, Name: "Eagle's eye" },
            "The new site does not show on the map"
        );
        Assert.Null(SceneView.Find("PersonalBuildPanel"));
        Picture("estate-site");
    }

    void StartAndStopAnUpgrade(int x, int y)
    {
        Player.SkipTime(TimeSpan.FromMinutes(30));
        OpenCard(x, y);
        Player.Until(() => BuildingOnMap(x, y) is { Level: 1 }, "The building was not completed");
        Picture("estate-card");
        OrderAndConfirm(TileCommand.ViewEstate, "PersonalBuildUPanel/CanLevel/UpgradeBtn");
        Player.Until(() => Building is { BuildState: (int)BuildingState.Upgrading }, "The upgrade did not start");
        Player.UntilGone("PersonalBuildUPanel");
        // The card offers this command while the upgrade is running, so its button shows that the
        // card has caught up before the next order.
        Player.Until(Driver.CommandButton(TileCommand.HelpBuildOwnEstate));
        // The same button that started the upgrade now stops it, but asks first, which is why Yes
        // is tapped afterwards.
        OrderAndConfirm(TileCommand.ViewEstate, "PersonalBuildUPanel/CanLevel/UpgradeBtn");
        Picture("estate-stop");
        Player.Tap(Yes);
        // The level must still be 1, since a stopped upgrade may not raise it.
        Player.Until(
            () => Building is { BuildState: (int)BuildingState.Normal, BuildLevel: 1 },
            "The upgrade was not stopped"
        );
        API.UIService.Close<RedeployPanelService>();
        Picture("estate-map");
    }

    /// <summary>Orders to tear the building down, changes the order back, and then lets it happen.</summary>
    void TearTheBuildingDown(int x, int y)
    {
        OpenCard(x, y);
        OrderAndConfirm(TileCommand.PullDownEstate, Yes);
        // Taking the order back needs no confirmation. The card then offers to pull the building
        // down again, and the second order is left to run out.
        Player.TapCommand(TileCommand.KeepEstate);
        Player.Until(Driver.CommandButton(TileCommand.PullDownEstate));
        OrderAndConfirm(TileCommand.PullDownEstate, Yes);
        Player.Until(Driver.CommandButton(TileCommand.KeepEstate));
        Player.SkipTime(TimeSpan.FromHours(1));
        Player.Until(() => BuildingOnMap(x, y) is null && Building is null, "The building was not torn down");
    }

    static WorldBuildInfo? BuildingOnMap(int x, int y) => Map.WorldBuild.GetBuildInfo(x, y);

    /// <summary>
    /// Gives a command on the open card, then waits for the button at the path "then" and taps it.
    /// That is either the answer in the question or a button of the window that the command opens.
    /// </summary>
    void OrderAndConfirm(TileCommand command, string then)
    {
        Player.TapCommand(command);
        Player.Until(then);
        Player.Wait(1);
        if (command == TileCommand.ViewEstate)
            Picture("estate-raise");
        Player.Tap(then);
    }

    /// <summary>
    /// Null while the player owns no building. SingleOrDefault throws if there are several, so this
    /// test must not build a second one.
    /// </summary>
    static PersonalBuildRecordData? Building =>
        API.DataService.Running<PersonalBuildDataService>()!.perBuildRecord!.Data.SingleOrDefault();
}
