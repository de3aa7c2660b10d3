using Ordovan.GameLogic.Net;
using Server.Features;

/// <summary>What later eras open: the ruins, and strange places for explorers.</summary>
public sealed class RuinsJourney : ServerJourney
{
    const int MoveIn = 32;
    const int Attack = 10;
    const int Survey = 68;
    const int Castle = 2;
    const int Emperor = 4;

    void Begin(int era)
    {
        BeginNewRole();
        Server.Loop.Ask(() => Eras.Begin(Server.World, era, Server.Clock.Now));
        Player.Until(
            () => SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null,
            "The map did not open"
        );
        Player.Cut();
        Player.Until(
            () => (int?)API.DataService.Get<WorldTrendDataService>()?.CurAgeId == era,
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
            Server.World.PlayerNamed(API.Role.Name)!.Thing["Level"] = grown;
            Eras.Begin(Server.World, 0, Server.Clock.Now + 3600 - Eras.Row(0)!.Long("MaxTime"));
        });
        BeginNewRole();
        Player.Until(
            () => SceneView.Find("HelpPanel") != null && SceneView.Find("LoadingPanel") == null,
            "The game did not tell what comes next"
        );
        Player.Tap("HelpPanel/UIFrame/TabGroup/TabRuins");
        Picture("ruins-help");
        Player.Tap("HelpPanel/UIFrame/btnClose");
        API.UIService.Open<OperationActivityService>(VarStores.Of(17));
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-early");
        API.UIService.Back();
        BeginNewRole();
        Player.Wait(3);
        Assert.Null(SceneView.Find("HelpPanel"));
    }

    [Fact]
    public void Players_enter_the_cape_contest()
    {
        const int attack = 10;
        Begin(Castle);
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        WaitForShips();
        Picture("cape-sign");
        // A player inside the city travels with it.
        Newcomer.EnterCity(Player);
        Player.Tap("MainPanel/RightMidPart/RuinsBattleTips/Type1/bg");
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("cape-ask");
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
        Picture("cape-inside");
        Assert.Equal(API.Role.MainCityPos, WorldMapManager.Instance.CurDataCoord);
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        var his = Server.Loop.Ask(() =>
            Cities.MainOf(Server.World.PlayerNamed("Bert")!) is { } city
                ? new IntVector2(city.Int("x"), city.Int("y"))
                : default
        );
        API.GoToTools.GoToTile(his);
        Player.Wait(5);
        Picture("cape-foe");
        Touch(his.x, his.y);
        Player.Until("RedeployPanel");
        Player.SkipTime(TimeSpan.FromMinutes(11));
        Player.Until("RedeployPanel/UI/SubGo/btns/Button_" + attack);
        Picture("cape-attack");
        Player.Tap("RedeployPanel/UI/SubGo/btns/Button_" + attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Assert.DoesNotContain("Bert", SceneView.Tree(SceneView.Find("ChooseArmySurePanel")));
        // Back home, there is no way to the cape, so the window for the march must close.
        Player.SkipTime(TimeSpan.FromMinutes(30));
        Player.Until(
            static () => SceneView.Find("ChooseArmySurePanel") == null && SceneView.Find("ChooseArmyPanel") == null,
            "The march can still be ordered"
        );
    }

    void WaitForShips()
    {
        var saturday = Server
            .Clock.LocalTime.Date.AddDays((6 - (int)Server.Clock.LocalTime.DayOfWeek + 7) % 7)
            .AddHours(18)
            .AddMinutes(5);
        Server.Clock.Advance((long)(saturday - Server.Clock.LocalTime).TotalSeconds);
        Player.Cut();
        Player.Until("MainPanel/RightMidPart/RuinsBattleTips/Type1/bg");
    }

    [Fact]
    public void A_player_can_leave_the_cape_before_the_end()
    {
        Begin(Castle);
        var home = API.Role.MainCityPos;
        WaitForShips();
        Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE);
        Player.Until(() => API.Role.MainCityPos != home, "The city does not sail");
        Player.Wait(3);
        Player.Tap("MainPanel/RightMidPart/RuinsBattleTips/Type1/bg");
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("cape-leave");
        Player.AnswerMessage("Yes");
        Player.Until(() => API.Role.MainCityPos == home, "The city does not come home");
    }

    void Touch(int x, int y)
    {
        var map = WorldMapManager.Instance.TileMap!;
        Player.TapTile(x, y);
    }

    [Fact]
    public void Two_players_meet_in_the_ruins()
    {
        Begin(Castle);
        var home = API.Role.MainCityPos;
        Picture("ruins-sign");
        Player.Tap("MainPanel/RightMidPart/RuinsBattleTips/Type1/bg");
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-page");
        Player.Tap("RuinsBattleScrollItem/Mask/BtnGo");
        Player.Wait(5);
        var town = WorldMapManager.Instance.CurDataCoord;
        Picture("ruins-map");

        // Bert's city already stands in the nearest town that has room for cities.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var his = Server.Loop.Ask(() =>
            Server
                .Places.LandmarksIn(town.x - 90, town.y - 90, town.x + 90, town.y + 90)
                .Where(place => place.Kind is 3 or 4 && (place.X, place.Y) != (town.x, town.y))
                .MinBy(place => Math.Abs(place.X - town.x) + Math.Abs(place.Y - town.y))!
        );
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, his.X, his.Y));

        Touch(town.x, town.y);
        Player.Until("RedeployPanel/UI/SubGo/btns/Button_" + MoveIn);
        Picture("ruins-town");
        Player.Tap("RedeployPanel/UI/SubGo/btns/Button_" + MoveIn);
        Player.Until("CommonTpsPanel");
        Picture("ruins-ask");
        Player.Tap("CommonTpsPanel/Root/Sure");
        Player.Until(
            () => API.Role.IsInRuinsVal == 1 && API.Role.MainCityPos == town,
            "The city did not move to the ruins"
        );
        Picture("ruins-inside");

        Server.Arm(API.Role.Name, 3000, stamina: 5);
        Player.ShowTile(his.X, his.Y);
        Touch(his.X, his.Y);
        Player.Until("RedeployPanel/UI/SubGo/btns/Button_" + Attack);
        Picture("ruins-enemy");
        Player.Tap("RedeployPanel/UI/SubGo/btns/Button_" + Attack);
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
        Assert.Equal(0, Server.Loop.Ask(() => Server.World.PlayerNamed("Bert")!.Thing.Int("IsInRuins")));
        API.UIService.Open<OperationActivityService>(VarStores.Of(17));
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-merit");
        API.UIService.Back();

        Player.SkipTime(TimeSpan.FromSeconds(1000));
        Player.Until(() => API.Role.IsInRuinsVal == 0 && API.Role.MainCityPos == home, "The city did not come home");
        Player.Wait(6);
        Assert.Equal(home, WorldMapManager.Instance.CurDataCoord);
        Picture("ruins-over");
    }

    [Fact]
    public void A_city_driven_out_of_the_ruins_is_home_and_old_windows_close()
    {
        Begin(Castle);
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (mine, his) = Server.Loop.Ask(() =>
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
        Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, mine.X, mine.Y);
        Player.Until(
            () => API.Role.MainCityPos == new IntVector2(mine.X, mine.Y),
            "The city did not move to the ruins"
        );
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, his.X, his.Y));
        Server.Arm("Anna", 100);
        var army = Server.Arm("Bert", 3000);
        API.GoToTools.GoToTile(new(his.X, his.Y), touch: true);
        Player.Tap("RedeployPanel/UI/SubGo/btns/Button_" + Attack);
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, mine.X, mine.Y));
        for (var i = 0; i < 10 && API.Role.IsInRuinsVal == 1; i++)
            Player.SkipTime(TimeSpan.FromMinutes(2));
        Player.Until(() => API.Role.MainCityPos == home, "The city did not come home");
        Player.Wait(3);
        Picture("ruins-driven-out");
        foreach (var gone in new string[] { "ChooseArmySurePanel", "ChooseArmyPanel", "RedeployPanel" })
            Assert.True(SceneView.Find(gone) == null, $"{gone} did not close");
        // On some days, a treasure hunt shows instead of the ruins.
        if (SceneView.Find("MainPanel/RightMidPart/RuinsBattleTips/Type1/Text") is { } tip)
            Assert.EndsWith("treasure", tip.Get<CText>()!.text);
    }

    [Fact]
    public void Explorers_find_a_strange_place_and_study_it()
    {
        Begin(Emperor);
        var home = API.Role.MainCityPos;
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.PlayerNamed(API.Role.Name)!;
            foreach (var hero in anna.Own(global::Common.Schema.HeroOwner))
            {
                (hero["AssistJob"], hero["Policy"], hero["PolicyInit"]) = (3, 150f, 150f);
                hero.Table("AssistSkillRec").Clear();
                foreach (var skill in new int[] { 106, 109 })
                    hero.Table("AssistSkillRec").Add(("skill id", skill), ("level", 5));
            }
        });
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    Server.World.Only("frontier").Table("singularity_rec").Rows.Any(static place => place.Int("x") > 0)
                ),
            "No strange place is hidden near the city"
        );
        Server.Loop.Ask(() =>
        {
            var hidden = Server.World.Only("frontier").Table("singularity_rec").Rows.First();
            return (hidden["kind"], hidden["level"]) = (61001, 1);
        });
        API.UIService.Open<OperationActivityService>(VarStores.Of(18));
        Player.Until("OperationActivityPanel/WorldSingularityPart/Tips2");
        Picture("singularity-page");
        API.UIService.Back();
        var place = Server.Loop.Ask(() =>
            Server.World.Only("frontier").Table("singularity_rec").Rows.First() is var row
                ? (X: row.Int("x"), Y: row.Int("y"))
                : default
        );
        var land = Server.Loop.Ask(() =>
            (
                from dx in Enumerable.Range(-6, 13)
                from dy in Enumerable.Range(-6, 13)
                let at = (X: place.X + dx, Y: place.Y + dy)
                where
                    Targets.Refusal(
                        Server,
                        Server.World.PlayerNamed(API.Role.Name)!,
                        MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING,
                        at.X,
                        at.Y
                    )
                        is null
                    && Server.Places.IsOpen(at.X, at.Y)
                    && Server.Roads.FindWay(Server.World.PlayerNamed(API.Role.Name)!, (home.x, home.y), at).Count > 1
                // Leave out tiles near a building, because the tap could hit the building.
                where
                    (from x in Enumerable.Range(at.X - 2, 5) from y in Enumerable.Range(at.Y - 2, 5) select (x, y)).All(
                        near => !Sites.IsTaken(Server, near.x, near.y)
                    )
                select at
            ).First()
        );
        Player.ShowTile(land.X, land.Y);
        Touch(land.X, land.Y);
        Player.Until("RedeployPanel/UI/SubGo/btns/Button_" + Survey);
        Picture("singularity-land");
        Player.Tap("RedeployPanel/UI/SubGo/btns/Button_" + Survey);
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Picture("singularity-armies");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Picture("singularity-survey");
        Player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng");
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");
        // The march can be long, so let the time pass until the army has found the place and is home again.
        var anna = Server.World.PlayerNamed(API.Role.Name)!;
        for (
            var i = 0;
            i < 40 && Server.Loop.Ask(() => FoundPlace() is null || !Armies.Led(anna).All(Armies.IsHome));
            i++
        )
        {
            Player.SkipTime(TimeSpan.FromSeconds(200));
            Player.Wait(0.5);
        }
        var found = Server.Loop.Ask(() => FoundPlace() is { } row ? (X: row.Int("x"), Y: row.Int("y")) : default);
        // Once the place is found, the page must not ask for a search any more.
        API.UIService.Open<OperationActivityService>(VarStores.Of(18));
        Player.Until(
            () =>
                SceneView.Find("OperationActivityPanel/WorldSingularityPart/Desc")?.Get<CText>()?.text
                == API.Text.GetUIString("Singularity_Study"),
            "The page still sends explorers out to search"
        );
        Picture("singularity-known");
        API.UIService.Back();
        WorldMapManager.Instance.OnWorldMapGotoPos(found.X, found.Y, showRedeployPanel: false);
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(found.X, found.Y) != null,
            "The map does not show the place"
        );
        Player.Wait(3);
        Picture("singularity-map");
        Touch(found.X, found.Y);
        Player.Until("SingularityPanel/Area/Attack");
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
        Player.ShowTile(found.X, found.Y);
        Picture("singularity-study");
        Touch(found.X, found.Y);
        Player.Until("SingularityPanel/Area/Attack");
        Picture("singularity-progress");
        // Other players fill the place while its window is open.
        var shownPlace = API.DataService.Get<SingularityDataService>()!.GetSingularityInfo(found.X, found.Y)!;
        shownPlace.curPeople = shownPlace.maxPeople;
        API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(shownPlace));
        Assert.False(SceneView.Find("SingularityPanel/Area/Attack")!.Get<CButton>()!.Interactable);
        // Some studies take longer than others, so let the time pass until the window closes.
        for (var i = 0; i < 10 && SceneView.Find("SingularityPanel") != null; i++)
        {
            Player.SkipTime(TimeSpan.FromSeconds(20_000));
            Player.Wait(0.5);
        }
        Player.UntilGone("SingularityPanel");
        Assert.Equal(
            1,
            Server.Loop.Ask(() =>
                Mails
                    .Box(Server.World.PlayerNamed(API.Role.Name)!)
                    .Rows.Count(static mail => mail.Text("title") == "Singularity_Letter")
            )
        );

        Row? FoundPlace() =>
            Server
                .World.Only("frontier")
                .Table("singularity_rec")
                .Rows.FirstOrDefault(static row => row.Int("found") == 1);
    }
}
