using Server.Features;

/// <summary>The battles on the island and in the ruins, and the singularities that explorers find.</summary>
public sealed class RuinsJourney : ServerJourney
{
    // The numbers of eras.
    const int Castles = 2;
    const int Emperors = 4;

    const string EventSign = "MainPanel/RightMidPart/RuinsBattleTips/Type1/bg";

    void Begin(int era)
    {
        BeginNewRole();
        Server.Loop.Ask(() => Eras.Begin(Server.World, era, Server.Clock.Now));
        Player.UntilMapShows();
        Player.Cut();
        Player.Until(
            () => (int?)API.DataService.Running<WorldTrendDataService>()?.CurAgeId == era,
            "The era did not begin"
        );
    }

    [Fact]
    public void The_end_of_peace_is_announced_once_on_its_last_day()
    {
        const int grown = 10;
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Server.Player(API.Role.Name).Role.Level = grown;
            Eras.Begin(Server.World, 0, Server.Clock.Now + 3600 - Eras.Row(0)!.MaxTime);
        });
        BeginNewRole();
        Player.Until(
            () => SceneView.Find("HelpPanel") != null && SceneView.Find("LoadingPanel") == null,
            "The game did not tell what comes next"
        );
        Player.Tap("HelpPanel/UIFrame/TabGroup/TabRuins");
        Picture("ruins-help");
        Player.Tap("HelpPanel/UIFrame/btnClose");
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments(ActivityKind.Ruins));
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-early");
        API.UIService.Back();
        BeginNewRole();
        Player.Wait(3);
        Assert.Null(SceneView.Find("HelpPanel"));
    }

    [Fact]
    public void Players_enter_the_battle_on_the_island()
    {
        Begin(Castles);
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        WaitForIsland();
        Picture("island-sign");
        SailToIsland();
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        var cityOfBert = Server.Loop.Ask(() =>
            Cities.MainOf(Server.Player("Bert")) is { } city ? new IntVector2(city.X, city.Y) : default
        );
        ChooseArmyAgainst(cityOfBert);
        // The battle on the island ends, and the player's city is moved back home. No army can reach the island
        // from there, so the window for the march must close.
        Player.SkipTime(TimeSpan.FromMinutes(30));
        Player.Until(
            static () => SceneView.Find("ChooseArmySurePanel") == null && SceneView.Find("ChooseArmyPanel") == null,
            "The march can still be ordered"
        );
    }

    void SailToIsland()
    {
        // A player inside the city travels with it.
        Newcomer.EnterCity(Player);
        Player.Tap(EventSign);
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("island-ask");
        Player.AnswerMessage("Yes");
        Player.Until(
            static () => API.Role.IslandSurviveState == ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER,
            "The city did not set sail"
        );
        Player.Until(
            static () => API.Scene.CurSceneType == SceneType.MainScene && SceneView.Find("LoadingPanel") == null,
            "The player did not travel with the city"
        );
        Player.Wait(6);
        Picture("island-inside");
        Assert.Equal(API.Role.MainCityPos, WorldMapManager.Instance.CurDataCoord);
    }

    void ChooseArmyAgainst(IntVector2 enemy)
    {
        API.GoToTools.GoToTile(enemy);
        Player.Wait(5);
        Picture("island-foe");
        Player.TapTile(enemy.x, enemy.y);
        Player.Until("RedeployPanel");
        Player.SkipTime(TimeSpan.FromMinutes(11));
        Player.Until(Driver.CommandButton(TileCommand.Attack));
        Picture("island-attack");
        Player.TapCommand(TileCommand.Attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Assert.DoesNotContain("Bert", SceneView.Tree(SceneView.Find("ChooseArmySurePanel")));
    }

    void WaitForIsland()
    {
        var saturday = Server
            .Clock.LocalTime.Date.AddDays((6 - (int)Server.Clock.LocalTime.DayOfWeek + 7) % 7)
            .AddHours(18)
            .AddMinutes(5);
        Server.Clock.Advance((long)(saturday - Server.Clock.LocalTime).TotalSeconds);
        Player.Cut();
        Player.Until(EventSign);
    }

    [Fact]
    public void A_player_can_leave_the_island_before_the_end()
    {
        Begin(Castles);
        var home = API.Role.MainCityPos;
        WaitForIsland();
        Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE);
        Player.Until(() => API.Role.MainCityPos != home, "The city does not sail");
        Player.Wait(3);
        Player.Tap(EventSign);
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("island-leave");
        Player.AnswerMessage("Yes");
        Player.Until(() => API.Role.MainCityPos == home, "The city does not come home");
    }

    [Fact]
    public void Two_players_meet_in_the_ruins()
    {
        Begin(Castles);
        var home = API.Role.MainCityPos;
        var town = GoToRuins();
        // Bert moves his city to the nearest other town that has room for it.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var townOfBert = Server.Loop.Ask(() =>
            Server
                .Places.LandmarksIn(town.x - 90, town.y - 90, town.x + 90, town.y + 90)
                .Where(place => place.Kind is 3 or 4 && (place.X, place.Y) != (town.x, town.y))
                .MinBy(place => Math.Abs(place.X - town.x) + Math.Abs(place.Y - town.y))!
        );
        Assert.Null(
            bert.Refusal(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS,
                new MapPoint { X = townOfBert.X, Y = townOfBert.Y }
            )
        );

        MoveCityTo(town);
        FightAgainst(townOfBert);
        Player.SkipTime(TimeSpan.FromSeconds(1000));
        Player.Until(() => API.Role.IsInRuinsVal == 0 && API.Role.MainCityPos == home, "The city did not come home");
        Player.Wait(6);
        Assert.Equal(home, WorldMapManager.Instance.CurDataCoord);
        Picture("ruins-over");
    }

    IntVector2 GoToRuins()
    {
        Picture("ruins-sign");
        Player.Tap(EventSign);
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-page");
        Player.Tap("RuinsBattleScrollItem/Mask/BtnGo");
        Player.Wait(5);
        var town = WorldMapManager.Instance.CurDataCoord;
        Picture("ruins-map");
        return town;
    }

    void MoveCityTo(IntVector2 town)
    {
        Player.TapTile(town.x, town.y);
        Player.Until(Driver.CommandButton(TileCommand.MoveToRuins));
        Picture("ruins-town");
        Player.TapCommand(TileCommand.MoveToRuins);
        Player.Until("CommonTpsPanel");
        Picture("ruins-ask");
        Player.Tap("CommonTpsPanel/Root/Sure");
        Player.Until(
            () => API.Role.IsInRuinsVal == 1 && API.Role.MainCityPos == town,
            "The city did not move to the ruins"
        );
        Picture("ruins-inside");
    }

    void FightAgainst(Landmark enemy)
    {
        Server.Arm(API.Role.Name, 3000, stamina: 5);
        Player.ShowTile(enemy.X, enemy.Y);
        Player.TapTile(enemy.X, enemy.Y);
        Player.Until(Driver.CommandButton(TileCommand.Attack));
        Picture("ruins-enemy");
        Player.TapCommand(TileCommand.Attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Picture("ruins-army");
        Player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");
        for (var i = 0; i < 6; i++)
        {
            Player.SkipTime(TimeSpan.FromSeconds(150));
            Player.Wait(0.5);
        }
        Assert.False(Server.Loop.Ask(() => Server.Player("Bert").Role.IsInRuins));
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments(ActivityKind.Ruins));
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-merit");
        API.UIService.Back();
    }

    [Fact]
    public void A_city_driven_out_of_the_ruins_is_home_and_old_windows_close()
    {
        Begin(Castles);
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (townOfAnna, townOfBert) = Server.Loop.Ask(() =>
        {
            List<Landmark> towns =
            [
                .. Server
                    .Places.LandmarksIn(0, 0, AreaGrid.MapSize, AreaGrid.MapSize)
                    .Where(town => Ruins.CanSettle(Server, (town.X, town.Y))),
            ];
            return (
                towns[0],
                towns.Skip(1).MinBy(town => Math.Abs(town.X - towns[0].X) + Math.Abs(town.Y - towns[0].Y))!
            );
        });
        Helper.Net.Send(
            C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS,
            new MapPoint { X = townOfAnna.X, Y = townOfAnna.Y }
        );
        Player.Until(
            () => API.Role.MainCityPos == new IntVector2(townOfAnna.X, townOfAnna.Y),
            "The city did not move to the ruins"
        );
        Assert.Null(
            bert.Refusal(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS,
                new MapPoint { X = townOfBert.X, Y = townOfBert.Y }
            )
        );
        Server.Arm("Anna", 100);
        var army = Server.Arm("Bert", 3000);
        API.GoToTools.GoToTile(new(townOfBert.X, townOfBert.Y), touch: true);
        Player.TapCommand(TileCommand.Attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, townOfAnna.X, townOfAnna.Y));
        for (var i = 0; i < 10 && API.Role.IsInRuinsVal == 1; i++)
            Player.SkipTime(TimeSpan.FromMinutes(2));
        Player.Until(() => API.Role.MainCityPos == home, "The city did not come home");
        Player.Wait(3);
        Picture("ruins-driven-out");
        foreach (var window in new string[] { "ChooseArmySurePanel", "ChooseArmyPanel", "RedeployPanel" })
            Assert.True(SceneView.Find(window) == null, $"{window} did not close");
        // On some days, a treasure hunt shows instead of the ruins.
        if (SceneView.Find("MainPanel/RightMidPart/RuinsBattleTips/Type1/Text") is { } tip)
            Assert.EndsWith("treasure", tip.Get<CText>()!.text);
    }

    [Fact]
    public void Explorers_find_a_strange_place_and_study_it()
    {
        Begin(Emperors);
        var home = API.Role.MainCityPos;
        TeachExplorers();
        HidePlaceOfKnownKind();
        SeePageAboutSearch();
        var land = FindLandToSearch(home);
        SendExplorersTo(land);
        var found = WaitUntilFound();
        SeePlaceOnMap(found);
        SendArmyToStudy(found);
        WaitForEndOfStudy(found);
        Assert.Equal(
            1,
            Server.Loop.Ask(() =>
                Mails.Box(Server.Player(API.Role.Name)).Count(static mail => mail.Title == "Singularity_Letter")
            )
        );
    }

    void TeachExplorers()
    {
        Server.Loop.Ask(() =>
        {
            var anna = Server.Player(API.Role.Name);
            foreach (var hero in anna.Own<Hero>())
            {
                (hero.AssistJob, hero.Policy, hero.PolicyInit) = (HeroAssistDef.AssistJobType.AJT_EXPLORER, 150f, 150f);
                hero.ProfessionSkills.Clear();
                foreach (var skill in new int[] { 106, 109 })
                    hero.ProfessionSkills.Add(new() { SkillId = skill, Level = 5 });
            }
        });
    }

    void HidePlaceOfKnownKind()
    {
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    Server.World.Only<FrontierPiece>().Singularities.Any(static place => place.X > 0)
                ),
            "No strange place is hidden near the city"
        );
        Server.Loop.Ask(() =>
        {
            var hidden = Server.World.Only<FrontierPiece>().Singularities.First();
            return (hidden.Kind, hidden.Level) = (61001, 1);
        });
    }

    void SeePageAboutSearch()
    {
        API.UIService.Open<OperationActivityService>(
            new OperationActivityService.Arguments(ActivityKind.Singularities)
        );
        Player.Until("OperationActivityPanel/WorldSingularityPart/Tips2");
        Picture("singularity-page");
        API.UIService.Back();
    }

    (int X, int Y) FindLandToSearch(IntVector2 home)
    {
        var place = Server.Loop.Ask(() =>
            Server.World.Only<FrontierPiece>().Singularities.First() is var row ? (X: row.X, Y: row.Y) : default
        );
        return Server.Loop.Ask(() =>
            (
                from dx in Enumerable.Range(-6, 13)
                from dy in Enumerable.Range(-6, 13)
                let at = (X: place.X + dx, Y: place.Y + dy)
                where
                    Targets.Refusal(
                        Server,
                        Server.Player(API.Role.Name),
                        MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING,
                        at.X,
                        at.Y
                    )
                        is null
                    && Server.Places.IsOpen(at.X, at.Y)
                    && Server.Roads.FindRoute(Server.Player(API.Role.Name), (home.x, home.y), at).Count > 1
                // Leave out tiles near a building, because the tap could hit the building.
                where
                    (from x in Enumerable.Range(at.X - 2, 5) from y in Enumerable.Range(at.Y - 2, 5) select (x, y)).All(
                        near => !Sites.IsTaken(Server, near.x, near.y)
                    )
                select at
            ).First()
        );
    }

    void SendExplorersTo((int X, int Y) land)
    {
        Player.ShowTile(land.X, land.Y);
        Player.TapTile(land.X, land.Y);
        Player.Until(Driver.CommandButton(TileCommand.Survey));
        Picture("singularity-land");
        Player.TapCommand(TileCommand.Survey);
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Picture("singularity-armies");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Picture("singularity-survey");
        Player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");
    }

    (int X, int Y) WaitUntilFound()
    {
        // The march can be long, so the time passes until the army has found the place and is home again.
        var anna = Server.Player(API.Role.Name);
        for (
            var i = 0;
            i < 40 && Server.Loop.Ask(() => FoundPlace() is null || !Armies.Led(anna).All(Armies.IsHome));
            i++
        )
        {
            Player.SkipTime(TimeSpan.FromSeconds(200));
            Player.Wait(0.5);
        }
        return Server.Loop.Ask(() => FoundPlace() is { } row ? (X: row.X, Y: row.Y) : default);
    }

    void SeePlaceOnMap((int X, int Y) place)
    {
        // Once the place is found, the page must not ask for a search any more.
        API.UIService.Open<OperationActivityService>(
            new OperationActivityService.Arguments(ActivityKind.Singularities)
        );
        Player.Until(
            () =>
                SceneView.Find("OperationActivityPanel/WorldSingularityPart/Desc")?.Get<CText>()?.text
                == API.Text.GetUIString("Singularity_Study"),
            "The page still sends explorers out to search"
        );
        Picture("singularity-known");
        API.UIService.Back();
        WorldMapManager.Instance.MoveTo(place.X, place.Y, openCard: false);
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(place.X, place.Y) != null,
            "The map does not show the place"
        );
        Player.Wait(3);
        Picture("singularity-map");
    }

    void SendArmyToStudy((int X, int Y) place)
    {
        Player.TapTile(place.X, place.Y);
        Player.Until("SingularityPanel/Area/Attack");
        // The map must still request the details of this tile, although the tile card has closed.
        Assert.Equal(new(place.X, place.Y), WorldMapManager.Instance.CurClickCoord);
        Picture("singularity-place");
        Player.Tap("SingularityPanel/Area/Attack");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("SingularityArmySurePanel/UI/SurePanel/BtnSureStudy");
        Picture("singularity-sure");
        Player.Tap("SingularityArmySurePanel/UI/SurePanel/BtnSureStudy");
        Player.Until(
            () => SceneView.Find("SingularityArmySurePanel") == null,
            "The army did not set out to study the place"
        );
        for (var i = 0; i < 4; i++)
        {
            Player.SkipTime(TimeSpan.FromMinutes(5));
            Player.Wait(0.5);
        }
    }

    void WaitForEndOfStudy((int X, int Y) place)
    {
        Player.ShowTile(place.X, place.Y);
        Picture("singularity-study");
        Player.TapTile(place.X, place.Y);
        Player.Until("SingularityPanel/Area/Attack");
        Picture("singularity-progress");
        // Other players fill the place while its window is open.
        var shownPlace = API.DataService.Running<SingularityDataService>()!.GetSingularityInfo(place.X, place.Y)!;
        shownPlace.curPeople = shownPlace.maxPeople;
        API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(shownPlace));
        Assert.False(Widgets.CanPress("SingularityPanel/Area/Attack"));
        // Some studies take longer than others, so let the time pass until the window closes.
        for (var i = 0; i < 10 && SceneView.Find("SingularityPanel") != null; i++)
        {
            Player.SkipTime(TimeSpan.FromSeconds(20_000));
            Player.Wait(0.5);
        }
        Player.UntilGone("SingularityPanel");
    }

    Singularity? FoundPlace() =>
        Server.World.Only<FrontierPiece>().Singularities.FirstOrDefault(static row => row.Found);
}
