using Ordovan.Logic.InnerCity;

/// <summary>
/// A branch city works like any other city: people live there, its buildings can be read about and raised, and the map
/// shows its level.
/// </summary>
public sealed class BranchCityJourney : ServerJourney
{
    const int CastlePlot = 1;

    /// <summary>The id of the player's branch city. Each city that replaces a lost one has a new id.</summary>
    string city = "";

    [Fact]
    public void A_branch_city_works_like_the_main_city()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        (city, var place) = Server.Loop.Ask(() =>
        {
            // A branch city is founded where a town stood.
            var town = Server.Places.Free(Anna.Role.BornRegion, Cities.Taken(Server.World))!.Value;
            Cities.Take(Server, Anna, Cities.At(Server, town.X, town.Y)!);
            return (Cities.TurnIntoBranch(Server, Anna, Anna.Role.ExtraCities[0]).CityUid, town);
        });
        Player.Wait(2);

        ReadWhatTheNextLevelBrings(place);

        EnterTheCity();
        Player.Wait(3);
        Picture("branch-city");
        FollowTheLordsName();
        TrainAtTheMainCitysCamps();
        ReadAboutTheCastle();
        EditTheCitysArmies();
        FinishTheWorkOnTheCastle();

        CloseWhenTheCityIsLost();
        CloseTheArmyEditorOfALostCity();
        CloseTheUpgradeWindowOfALostOutpost();
    }

    void CloseWhenTheCityIsLost()
    {
        // If the player is looking at the city when it is lost, the city must close by itself.
        LoseTheCity();
        UntilTheMapShows();
        // The city must also close after a reconnect, if it was lost while the connection was broken.
        city = Server.Loop.Ask(() => Cities.TurnIntoBranch(Server, Anna, Anna.Role.ExtraCities[0]).CityUid);
        Player.Wait(2);
        EnterTheCity();
        Player.Cut(LoseTheCity);
        UntilTheMapShows();
        // The same is true if the city was lost while the player was on the way there.
        city = Server.Loop.Ask(() => Cities.TurnIntoBranch(Server, Anna, Anna.Role.ExtraCities[0]).CityUid);
        Player.Wait(2);
        API.CommonUI.GotoCityScene(city, MainCity: false, default);
        LoseTheCity();
        Player.Wait(1);
        UntilTheMapShows();
    }

    void CloseTheArmyEditorOfALostCity()
    {
        // The army editor of a lost city closes.
        city = Server.Loop.Ask(() => Cities.TurnIntoBranch(Server, Anna, Anna.Role.ExtraCities[0]).CityUid);
        Player.Wait(2);
        API.UIService.Open<FormationService>(new ArmyToEdit(city, ""));
        Player.Until("FormationPanel");
        LoseTheCity();
        Player.UntilGone("FormationPanel");
    }

    void CloseTheUpgradeWindowOfALostOutpost()
    {
        // A lost city leaves an outpost. If others take it while its upgrade window is open, the window closes.
        var outpost = Server.Loop.Ask(() => Anna.Role.ExtraCities[0]);
        API.UIService.Open<UpgradeCityPanelService>(new UpgradeCityPanelService.Arguments(outpost.CityUid));
        Player.Until("UpgradeCityPanel");
        Server.Loop.Ask(() => outpost.Table.Remove(outpost));
        Player.UntilGone("UpgradeCityPanel");
    }

    void EnterTheCity()
    {
        // A point near the castle.
        var lookAt = new System.Numerics.Vector3(0, 1.5f, 0);
        API.CommonUI.GotoCityScene(city, MainCity: false, lookAt);
        Player.Until("MainCityPanel");
    }

    void LoseTheCity() =>
        Server.Loop.Ask(() => Cities.TurnIntoOutpost(Server, Anna, Anna.Role.Cities.Find(row => row.CityUid == city)!));

    void UntilTheMapShows() =>
        Player.Until(() => In(SceneType.MainScene), "The player is still in a city that no longer exists");

    /// <summary>
    /// Opens the window for the city's next level on the map. That level strengthens the walls by 10%.
    /// </summary>
    void ReadWhatTheNextLevelBrings((int X, int Y) place)
    {
        Player.OpenTile(place.X, place.Y);
        Player.Until("RedeployPanel");
        Picture("branch-on-map");
        Player.TapCommand(TileCommand.StrengthenCity);
        Player.Until("UpgradeCityPanel");
        Picture("branch-level");
        var level = ContentOf("UpgradeCityPanel");
        Assert.Contains("10%", level);
        // The main city rises in the meantime, and the server reports that, too. The open window must not change.
        Server.Loop.Ask(() => Cities.MainOf(Anna)!.LevelWorkEnd = Server.Clock.Now);
        Player.Until(
            () => Server.Loop.Ask(() => Cities.MainOf(Anna)!.LevelOnTheMap) == 2,
            "The main city did not rise"
        );
        // Wait a moment, so that the test also fails if the window changes a little later.
        Player.Wait(1);
        Assert.Equal(level, ContentOf("UpgradeCityPanel"));
        Player.Tap("UpgradeCityPanel/Close");
    }

    void FollowTheLordsName()
    {
        // The city's header must follow the lord's name.
        var lord = Server.Loop.Ask(() => Anna.Role);
        foreach (var name in new string[] { "Annika", "Anna" })
        {
            Server.Loop.Ask(() => lord.Name = name);
            Player.Until(
                () => Shows("MainCityPanel/CityName", name + ","),
                "The header still shows the lord's old name"
            );
        }
    }

    void TrainAtTheMainCitysCamps()
    {
        // Heroes train at the main city's camps, no matter which city the player is looking at.
        Server.Loop.Ask(() => Server.Build(Anna, BuildType.BUILD_TYPE_REDIF_INFANTRY, 3));
        API.UIService.Open<TrainGeneralPanelService>();
        Player.Until("TrainGeneralPanel");
        Picture("branch-training");
        Assert.Contains("3", ContentOf("TrainGeneralPanel/UI/Cost/Title"));
        Player.Tap("TrainGeneralPanel/UI/Close");
        Player.Wait(0.5);
    }

    void ReadAboutTheCastle()
    {
        var people = MainCitySceneService.Shown!.SceneHelper.Walkers.ToList();
        Assert.True(people.OfType<CommonObject>().Count() >= 5);
        Assert.Single(people.OfType<RuinsBattleObject>());
        foreach (var (button, window) in new[] { (Details, "BuildDetailsPanel"), (Upgrade, "UpgradeBuildPanel") })
        {
            ClickInMenu(Player, Castle, button);
            Player.Until(window);
            Picture("branch-" + window);
            Assert.Contains("Tax bonus", ContentOf(window));
            API.UIService.Close(window);
            Player.Wait(0.5);
        }
    }

    /// <summary>The castle's button for armies must open the editor for this city, not for the main city.</summary>
    void EditTheCitysArmies()
    {
        ClickInMenu(Player, Castle, EditArmies);
        var name = API.DataService.Running<CityInfoService>()!.GetCityByUID(city)!.strName;
        Player.Until(
            () => SceneView.Find("FormationPanel/UI/CreatPanel/CityDropdown/Label")?.Get<CText>()!.text == name,
            "The army editor shows another city"
        );
        API.UIService.Close<FormationService>();
        Player.Wait(0.5);
    }

    void FinishTheWorkOnTheCastle()
    {
        // The list of the player's cities is right above the castle, and must not cover the icons there.
        var castle = Server.Loop.Ask(() =>
        {
            var built = Anna.Own<City>().Single(own => own.Uid == city);
            built.BusyCrews.Add(new() { ChunkIdOfTheQueueSlot = CastlePlot });
            var row = built.Buildings.Find(other => other.ChunkId == CastlePlot)!;
            row.EndTime = Server.Clock.Now + 60;
            return row;
        });
        Player.Until("Timer/Free");
        Picture("branch-free");
        Player.Tap("Timer/Free");
        Player.Until(() => Server.Loop.Ask(() => castle.Level) == 2, "The work on the castle did not end");
    }
}
