/// <summary>The battles on the island and in the ruins.</summary>
public sealed class RuinsJourney : ServerJourney
{
    /// <summary>
    /// The island and the ruins share this one sign, so the tests of both battles depend on its
    /// path. A tap on it opens a question for the island and an activity page for the ruins.
    /// </summary>
    const string EventSign = "MainPanel/RightMidPart/RuinsBattleTips/Type1/bg";

    /// <summary>
    /// BeginNewRole runs three times here. The first run gives the server an Anna whose level and
    /// era can be set, the second must show the announcement, and the third must not show it again.
    /// </summary>
    [Fact]
    public void The_end_of_peace_is_announced_once_on_its_last_day()
    {
        const int grown = 10;
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Anna.Role.Level = grown;
            const int peace = (int)EraIndex.ERA_INDEX_PEACE;
            // The start is dated back so that exactly one hour of the era is left. With a MaxTime
            // of ten hours, it would have begun nine hours ago.
            Eras.Begin(Server.World, peace, Server.Clock.Now + Hour - Eras.Row(peace)!.MaxTime);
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
        // Until can only wait for something to appear. To show that the help stays away, the test
        // has to give it some time first.
        Player.Wait(3);
        Assert.Null(SceneView.Find("HelpPanel"));
    }

    /// <summary>
    /// Both cities must be on the island before an army can be chosen, and the window for the march
    /// must still be open when the time is skipped. That is why ChooseArmyAgainst stops short of
    /// sending the army.
    /// </summary>
    [Fact]
    public void Players_enter_the_battle_on_the_island()
    {
        BeginInEra(EraIndex.ERA_INDEX_CASTLE);
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        WaitForIsland();
        Picture("island-sign");
        SailToIsland();
        // A null refusal means that the server accepted the move. Bert's position may only be read
        // after this, because his city has a new place now.
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        var cityOfBert = Server.Loop.Ask(() =>
            Cities.MainOf(Server.Player("Bert")) is { } city ? new IntVector2(city.X, city.Y) : default
        );
        ChooseArmyAgainst(cityOfBert);
        // The battle on the island ends, and the player's city is moved back home. No army can reach the island
        // from there, so the window for the march must close.
        Player.SkipTime(TimeSpan.FromMinutes(30));
        // Both windows are checked, since the march could still be ordered if either of them
        // stayed open.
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
        // The state only tells that the city has sailed. Whether the player's view came along is a
        // separate matter, so the scene and the loading window are awaited after it.
        Player.Until(
            static () => API.Role.IslandSurviveState == ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER,
            "The city did not set sail"
        );
        Player.Until(
            static () => In(SceneType.MainScene) && SceneView.Find("LoadingPanel") == null,
            "The player did not travel with the city"
        );
        Player.Wait(6);
        Picture("island-inside");
        // The map must be centred on the new place of the city and not on the place it left.
        Assert.Equal(API.Role.MainCityPos, WorldMapManager.Instance.CurDataCoord);
    }

    /// <summary>
    /// Leaves ChooseArmySurePanel open, unlike FightAgainst, which goes on to tap the button that
    /// sends the army. The caller needs the open window.
    /// </summary>
    void ChooseArmyAgainst(IntVector2 enemy)
    {
        API.GoToTools.GoToTile(enemy);
        Player.Wait(5);
        Picture("island-foe");
        Player.TapTile(enemy.x, enemy.y);
        Player.Until("RedeployPanel");
        // The tile is not tapped again after the skip, so the button to attack has to show up by
        // itself once the time has passed.
        Player.SkipTime(TimeSpan.FromMinutes(11));
        Player.Until(Driver.CommandButton(TileCommand.Attack));
        Picture("island-attack");
        Player.TapCommand(TileCommand.Attack);
        Player.ChooseArmy();
        // The player must not learn from this window whose city is being attacked.
        Assert.DoesNotContain("Bert", ContentOf("ChooseArmySurePanel"));
    }

    void WaitForIsland()
    {
        // The island opens on Saturdays at six in the evening.
        var now = Server.Clock.LocalTime;
        // Counts the days up to Saturday, from 0 to 6. Wednesday gives (6 - 3 + 7) % 7 = 3, and
        // Sunday gives (6 - 0 + 7) % 7 = 6.
        var daysLeft = (DayOfWeek.Saturday - now.DayOfWeek + 7) % 7;
        var saturdayEvening = now.Date.AddDays(daysLeft).AddHours(18).AddMinutes(5);
        // The target is five minutes past the opening, so the event is surely running. From
        // Wednesday at 10:00, the clock moves by 3 days, 8 hours and 5 minutes, which is 288,300
        // seconds.
        Server.Clock.Advance((long)(saturdayEvening - now).TotalSeconds);
        // The clock has just jumped, possibly by days. With the connection cut, the sign has to
        // appear on a new one.
        Player.Cut();
        Player.Until(EventSign);
    }

    /// <summary>
    /// Puts two armies on the same tile, one after the other, and reads the label above them. The
    /// move to the island is sent as a bare message, because the windows for it are not the subject
    /// here.
    /// </summary>
    [Fact]
    public void A_name_on_the_island_does_not_tell_how_many_others_are_there()
    {
        BeginInEra(EraIndex.ERA_INDEX_CASTLE);
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        WaitForIsland();
        var home = API.Role.MainCityPos;
        Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE);
        Player.Until(() => API.Role.MainCityPos != home, "The city did not set sail");
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        Player.SkipTime(TimeSpan.FromMinutes(11));
        // After a draw, Bert's army waits before the walls, which Anna's army guards.
        Stay("Bert", MarchType.PURPOSE_TYPE_FIGHT, end: Server.Clock.Now + Hour);
        // Bert's army has to stand there alone first. Only then does the "?" prove that a
        // stranger's name is hidden, and the later change prove that the player's own army
        // replaces it.
        Player.Until(static () => NameOverArmies() == "?", "The other army does not show");
        Stay("Anna", MarchType.PURPOSE_TYPE_Defend);
        Player.Until(static () => NameOverArmies() != "?", "The player's own army does not show");
        Picture("island-armies");
        // The text must match exactly, so a number of armies next to the name would fail the test.
        Assert.Equal("Anna", NameOverArmies());

        // Places the named player's army at Anna's city without a march, whoever the player is.
        // Single throws unless that player leads exactly one army.
        void Stay(string name, MarchType purpose, long end = 0) =>
            Server.Loop.Ask(() =>
            {
                var player = Server.Player(name);
                var city = Cities.MainOf(Anna)!;
                return StandingArmies.Add(player, Armies.Led(player).Single(), (city.X, city.Y), purpose, end);
            });

        // Yields null while there is no label. Null differs from "?" as well, so the name is
        // proven by the final comparison and not by the wait before it.
        static string? NameOverArmies() => SceneView.Find("Armies")?.Get<AtlasText>()?.Text;
    }

    [Fact]
    public void A_player_can_leave_the_island_before_the_end()
    {
        BeginInEra(EraIndex.ERA_INDEX_CASTLE);
        // This must be read before the city sails, because the test ends by comparing the city's
        // position with it.
        var home = API.Role.MainCityPos;
        WaitForIsland();
        Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE);
        Player.Until(() => API.Role.MainCityPos != home, "The city does not sail");
        Player.Wait(3);
        // Once the city is on the island, the same sign asks about leaving instead of sailing.
        Player.Tap(EventSign);
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("island-leave");
        Player.AnswerMessage("Yes");
        Player.Until(() => API.Role.MainCityPos == home, "The city does not come home");
    }

    /// <summary>
    /// Anna's town comes first, since Bert's is searched for around it. Bert has to settle before
    /// FightAgainst, which needs his city as its target.
    /// </summary>
    [Fact]
    public void Two_players_meet_in_the_ruins()
    {
        BeginInEra(EraIndex.ERA_INDEX_CASTLE);
        var home = API.Role.MainCityPos;
        var town = GoToRuins();
        // Bert moves his city to the nearest other town that has room for it.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Looks up to 90 tiles away in each direction, leaves out Anna's own town and takes the
        // smallest sum of both distances. From (200, 200), a town at (210, 205) with 15 wins over
        // one at (180, 200) with 20.
        var townOfBert = Server.Loop.Ask(() =>
            Server
                .Places.LandmarksIn(town.x - 90, town.y - 90, town.x + 90, town.y + 90)
                .Where(place => Ruins.CanSettle(Server, (place.X, place.Y)) && (place.X, place.Y) != (town.x, town.y))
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
        // FightAgainst has already skipped 900 seconds, so at least 1900 have passed in all when
        // the city is expected at home.
        Player.SkipTime(TimeSpan.FromSeconds(1000));
        Player.Until(() => API.Role.IsInRuinsVal == 0 && API.Role.MainCityPos == home, "The city did not come home");
        Player.Wait(6);
        Assert.Equal(home, WorldMapManager.Instance.CurDataCoord);
        Picture("ruins-over");
    }

    /// <summary>
    /// The game picks the town, not the test: the button moves the map, and the coordinate it ends
    /// up on is returned.
    /// </summary>
    IntVector2 GoToRuins()
    {
        Picture("ruins-sign");
        Player.Tap(EventSign);
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-page");
        Player.Tap("RuinsBattleScrollItem/Mask/BtnGo");
        // The map needs time to move. Read too early, the coordinate would still be that of the
        // old place.
        Player.Wait(5);
        var town = WorldMapManager.Instance.CurDataCoord;
        Picture("ruins-map");
        return town;
    }

    /// <summary>
    /// Taps the tile without moving the map first, so the town must still be in view, as GoToRuins
    /// leaves it.
    /// </summary>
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
        // The army must exist before ChooseArmy, which has nothing to pick otherwise.
        Server.Arm(API.Role.Name, 3000, stamina: 5);
        Player.ShowTile(enemy.X, enemy.Y);
        Player.TapTile(enemy.X, enemy.Y);
        Player.Until(Driver.CommandButton(TileCommand.Attack));
        Picture("ruins-enemy");
        Player.TapCommand(TileCommand.Attack);
        Player.ChooseArmy();
        Picture("ruins-army");
        Player.Tap(Driver.SendButton);
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");
        // Skips 6 times 150 seconds, 900 in all. The pauses let the game take in the march and the
        // fight step by step.
        for (var i = 0; i < 6; i++)
        {
            Player.SkipTime(TimeSpan.FromSeconds(150));
            Player.Wait(0.5);
        }
        // Bert's city must be gone from the ruins, which shows that the army arrived and won.
        Assert.False(Server.Loop.Ask(() => Server.Player("Bert").Role.IsInRuins));
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments(ActivityKind.Ruins));
        Player.Until("OperationActivityPanel/RuinsBattle/Reward");
        Picture("ruins-merit");
        API.UIService.Back();
    }

    /// <summary>
    /// The reverse of the fight in Two_players_meet_in_the_ruins: here the player loses. Her own
    /// march against Bert is left unsent on purpose, so that its windows are open when her city is
    /// thrown out.
    /// </summary>
    [Fact]
    public void A_city_driven_out_of_the_ruins_is_home_and_old_windows_close()
    {
        BeginInEra(EraIndex.ERA_INDEX_CASTLE);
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
            // Takes the first free town on the map and the one nearest to it. Skip(1) keeps the
            // two players from getting the same town.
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
        // With 100 against 3000, Bert is meant to win. Anna still needs an army of her own, or she
        // could not open the window to choose one.
        Server.Arm("Anna", 100);
        var army = Server.Arm("Bert", 3000);
        API.GoToTools.GoToTile(new(townOfBert.X, townOfBert.Y), touch: true);
        Player.TapCommand(TileCommand.Attack);
        Player.ChooseArmy();
        // Bert marches only after Anna's windows are open, because they have to be there when she
        // loses.
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, townOfAnna.X, townOfAnna.Y));
        // Skips at most 20 minutes and stops as soon as the city is out of the ruins. If it never
        // leaves, the wait below fails with its message.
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
}
