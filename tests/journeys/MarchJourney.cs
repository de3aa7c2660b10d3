/*
 * Plays marches on the world map against a test server and compares what the client shows with
 * what the server did. The first test is a chain of steps, each of which leaves the map, the army
 * or the field as the next one needs it. The other tests add neighbours through TestClient, change
 * the world inside Server.Loop.Ask or by a neighbour's order, and then wait for the player's
 * client to catch up. Marches is the common view of armies under way, and tests skip time by the
 * end time of its first entry.
 */
using Ordovan.GameLogic.Net;
using Ordovan.Launch.Utils;

/// <summary>Armies on the map: the player's own, and those of neighbours.</summary>
public sealed class MarchJourney : ServerJourney
{
    /// <summary>
    /// Looks the scene service up at each use, because the replay leaves the map for the fight
    /// scene and comes back. It can be read only while the world scene runs.
    /// </summary>
    static List<MarchObject> Marches => API.SceneService.Running<WorldSceneService>()!.GetMovingMarchObjects()!;

    /// <summary>Returns the nearest field that a city at this place doesn't cover.</summary>
    static Tile FieldBeside(IntVector2 city) => FieldsAmong(TilesBesideCity((city.x, city.y))).First();

    /// <summary>
    /// The order of the steps matters: the replay needs a finished fight, ReturnHome needs the map
    /// that the replay gives back, and the last step sends the same army again once it is home.
    /// </summary>
    [Fact]
    public void An_army_marches_to_a_field_and_comes_home()
    {
        BeginNewRole();
        var field = FieldBeside(API.Role.MainCityPos);
        Player.ShowTile(field.dataX, field.dataY);
        SendArmyAndFollowIt(field);
        WatchFight();
        WatchReplay();
        ReturnHome(field);
        StationArmyFarAway(field);
    }

    void SendArmyAndFollowIt(Tile field)
    {
        SendArmy(TileCommand.Attack, field, "march");
        Player.Until(() => Marches.Count == 1, "The army did not set out");
        Picture("march-out");
        // The remaining distance is noted first, so that two seconds of play can show that the
        // army really moves.
        var distanceBefore = Marches[0].Distance;
        Player.Wait(2);
        Assert.True(Marches[0].Distance < distanceBefore);
        // The first tap opens the army's card. The second one comes while the card is open and
        // must not stop the camera from following.
        Player.Tap("MainMarchScrollCell/Button");
        Player.Until("RetreatInfoScrollCell/BackButton");
        Picture("march-orders");
        // With each further tap, the map keeps following the army.
        Player.Tap("MainMarchScrollCell/Button");
        Player.Wait(0.5);
        Assert.True(WorldMapManager.Instance.TileMap!.mCamera.Owner.Get<RtsCamera>()!.IsFollowing);
    }

    void WatchFight()
    {
        // Skips exactly the rest of the march, so the fight is caught at its beginning.
        Player.SkipTime(TimeSpan.FromSeconds(Marches[0].data.endTime - GameTime.GetServerTimestamp));
        Player.Until(() => Marches is [{ IsFighting: true }], "The fight did not begin");
        // A player who opens the map only now must see the fight, too.
        var fight = Marches[0].data;
        // The data of the march was kept before Clear empties the map. Sending it again as a new
        // march puts the client in the position of one that has just learned of the fight.
        API.SceneService.Running<WorldSceneService>()!.mWorldMarch!.Clear();
        API.Event.Send(EventDefine.March_Create, VarStores.Of(fight));
        Player.Until(() => Marches is [{ IsFighting: true }], "The fight does not show to a player who comes later");
        // Over a network, the start of a fight can be announced a little early and then corrected. The soldiers must
        // stay around the field.
        Marches[0].data.times[^1] += 60;
        // The short wait lets the client run for a moment with the last time moved by 60, before
        // the update announces it.
        Player.Wait(0.1);
        API.Event.Send(EventDefine.March_Update, VarStores.Of(Marches[0].data));
        Player.Wait(1.3);
        Picture("march-fight");
        // Single fails unless exactly one march is fighting. The children of its Soldiers node are
        // the figures whose places are compared.
        var soldiers = Marches.Single(static march => march.IsFighting).follow!.Transform.Find("Soldiers")!;
        // More than half of the places must differ. With 9 soldiers, 9 / 2 gives 4, so at least
        // five different places are needed.
        Assert.True(
            Enumerable.Range(0, soldiers.Count).Select(i => soldiers[i].LocalPosition).Distinct().Count()
                > soldiers.Count / 2,
            "The soldiers all stand on one spot"
        );
    }

    void ReturnHome(Tile field)
    {
        // Reached only after the replay has closed, when the world scene runs again and Marches
        // can be read.
        Player.Until(
            () => Marches is [{ data.eventType: MarchType.PURPOSE_TYPE_RETURN }],
            "The army did not turn home"
        );
        Picture("march-home");
        // The game fights the battle again to check the server's result. The server logs a complaint if they differ.
        Player.Until(
            () =>
                Ordovan.Launch.Helpers.LogHelper.NormalLogList.Exists(static line =>
                    line.Contains("OnComputerComplete")
                ),
            "The battle was not checked"
        );
        // The victory must have made the field the player's. An unknown tile gives null here and
        // fails the comparison too.
        Assert.Equal(
            API.Role.UniqueId,
            WorldMapManager.Instance.WorldTile.GetTileInfo(field.dataX, field.dataY)?.PlayerUID
        );
        // Ten minutes are meant to cover the whole way home, after which no march may be left. The
        // army must be home before it can be stationed elsewhere.
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until(() => Marches.Count == 0, "The army did not come home");
    }

    void StationArmyFarAway(Tile field)
    {
        var map = WorldMapManager.Instance;
        // A long route shows on the map of the world.
        var farPlace = new IntVector2(field.dataX - 40, field.dataY + 20);
        Player.ShowTile(farPlace.x, farPlace.y);
        var farField = FieldsAmong(TilesAround((farPlace.x, farPlace.y))).First();
        Server.Loop.Ask(() => Fields.Take(Server, Anna, farField.dataX, farField.dataY));
        // SendArmy waits for the Station command in the tile's card, so the client must first know
        // who owns the field.
        Player.Until(
            () => map.WorldTile.GetTileInfo(farField.dataX, farField.dataY)?.PlayerUID == API.Role.UniqueId,
            "The client was not told that the field is the player's"
        );
        SendArmy(TileCommand.Station, farField, "watch");
        // The world map is opened before time is skipped, because the line of the route is looked
        // for while the army is still marching.
        Player.Tap("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap");
        Player.Until("WorldMapPanel");
        Picture("march-world");
        Assert.NotNull(SceneView.Find("WorldMapPanel/Image/DragMap/armyLine")?.GetBelow<CLineRenderer>());
        // Closes the world map again, and Back must report that it did so.
        Assert.True(API.UIService.Back());
        // Brings the march to its end. The army then counts among those that stand on a tile.
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until(
            () => API.DataService.Running<ArmyPosRecordService>()!.ArmyDatas.Count == 1,
            "The army did not stay on the field"
        );
        Picture("march-watch");
    }

    /// <summary>
    /// Watches the battle again. It must be the one that the server fought, on the same land and with the same result.
    /// </summary>
    void WatchReplay()
    {
        Player.Until("ReportTip/readReport");
        Picture("march-card");
        Player.Tap("ReportTip/readReport");
        Player.Until("BattleReportOverView/BtnGroup/BtnReview");
        Picture("march-report");
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        // The scene, battle and report can be fetched only once the battle shows. Before that, no
        // fight scene need be running.
        Player.UntilBattleShows();
        var scene = API.SceneService.Running<FightSceneService>()!;
        var battle = scene.Shown!;
        var report = scene.Shown!.Report!;
        // Compares the soldiers before the fight while the replay has only just begun. The same
        // two properties of the battle are read again at its end, when they must match the numbers
        // after the fight.
        Assert.Equal(
            (report.Own.SoldiersBefore, report.Enemy.SoldiersBefore, true),
            (battle.AttackTeamSoldier, battle.DefendTeamSoldier, report.mTerrainType > 0)
        );
        Hand.Hold(SceneView.Find("FightMainPanel/SubView/btnSpeed")!, 3);
        Player.Until(() => battle.IsBattleEnd, "The battle did not end");
        Picture("march-won");
        // The server's result is compared with the one that the native library computes for this
        // battle, so a replay that took another course fails even if its soldiers add up.
        Assert.Equal(
            scene.ServerResultInfo,
            Ordovan.GameLogic.Scene.Fight.NativeToolsEx.Library.NativeGetBattleResult(battle.Handle)
        );
        Assert.Equal(
            (report.Own.SoldiersAfter, report.Enemy.SoldiersAfter),
            (battle.AttackTeamSoldier, battle.DefendTeamSoldier)
        );
        Player.Tap("BattleResultPanel/BtnOk");
        CloseReport();
        // Waits for the scene, its main panel and the end of the cloud transition, because the
        // next step reads Marches and needs the map.
        Player.Until(
            () =>
                In(SceneType.MainScene)
                && SceneView.Find("MainPanel") != null
                && API.CommonUI.CloudLoading is { Travelling: false },
            "The map did not open again"
        );
    }

    /// <summary>Sends the first army to a field by the command in its card.</summary>
    void SendArmy(TileCommand command, Tile field, string picture)
    {
        // The tile must already be on the screen, so callers show it first. The picture's name is
        // a prefix: "march" gives march-tile, march-army and march-sure.
        Player.TapTile(field.dataX, field.dataY);
        Player.Until(Driver.CommandButton(command));
        Picture(picture + "-tile");
        Player.TapCommand(command);
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Picture(picture + "-army");
        Player.ChooseArmy();
        Picture(picture + "-sure");
        Player.Tap(Driver.SendButton);
        // The closed panel shows only that the order was given. A caller that needs the march
        // itself has to wait for it in Marches.
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");
    }

    [Fact]
    public void A_neighbours_march_shows_from_its_start_to_its_end()
    {
        BeginNewRole();
        var map = WorldMapManager.Instance;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Takes the id of Bert's army and the place to which it returns from the server, and the
        // field is then sought beside that place.
        var (army, home) = Server.Loop.Ask(() =>
        {
            var army = Armies.Led(Server.Player("Bert")).Single();
            return (army.Uid, new IntVector2(army.ReturnX, army.ReturnZ));
        });
        Player.ShowTile(home.x, home.y);
        var field = FieldBeside(home);
        // March returns null when the order raised no objection, so a refused order fails here and
        // not in the wait below.
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, field.dataX, field.dataY));
        Player.Until(() => Marches is [{ data.playerName: "Bert" }], "The neighbour's army does not show");
        Player.Wait(3);
        Picture("march-neighbour");
        Player.SkipTime(TimeSpan.FromSeconds(Marches[0].data.endTime - GameTime.GetServerTimestamp));
        Player.Until(() => Marches.Count == 0, "The neighbour's army did not disappear");
        // For a moment, a flag shows whose army was on the field.
        var flag = $"MarchFlagEnemy{field.dataX << 16 | field.dataY}";
        // The flag must be there right after the march has gone, and must have vanished five
        // seconds later. A longer pause before this line could miss it.
        Assert.NotNull(map.GetEffect<MarchFlagEffect>(flag));
        Player.Wait(5);
        Assert.Empty(Marches);
        Assert.Null(map.GetEffect<MarchFlagEffect>(flag));
        Player.Until(
            () => map.WorldTile.GetTileInfo(field.dataX, field.dataY)?.PlayerName == "Bert",
            "The client was not told who holds the field"
        );
    }

    [Fact]
    public void Armies_wait_around_a_field_for_their_next_fight()
    {
        BeginNewRole();
        var map = WorldMapManager.Instance;
        var home = API.Role.MainCityPos;
        var field = FieldBeside(home);
        string[] names = ["Bert", "Cora", "Dora"];
        // Each neighbour's client is disposed at the end of its round. The players stay on the
        // server, where GatherArmies looks them up by name.
        foreach (var name in names)
        {
            using var neighbour = TestClient.Settled(Server, name, API.Role.BornRegion);
        }
        Server.Loop.Ask(() => GatherArmies(field));
        map.MoveTo(field.dataX, field.dataY, openCard: false);
        // The key packs the tile into one number, with x above the lowest 16 bits: the tile (3, 5)
        // gives 3 * 65536 + 5 = 196613.
        var sign = $"{field.dataX << 16 | field.dataY}";
        Player.Until(
            () => map.GetEffect<ArmyFightDrawWaittingEffect>(sign) != null,
            "Nothing shows that the armies are waiting"
        );
        Player.Wait(3);
        Picture("march-standoff");
        // Skips Bert and takes the armies of Cora and Dora away. The removal happens inside the
        // condition of Count, which also makes the lazy query run, so replacing Count with
        // something that stops early could leave an army behind.
        Server.Loop.Ask(() =>
            names
                .Skip(1)
                .Select(name => Server.Player(name))
                .Count(player => StandingArmies.Remove(player, Armies.Led(player).Single()) != null)
        );
        Player.Until(
            () => map.GetEffect<ArmyFightDrawWaittingEffect>(sign) == null,
            "The sign of the waiting armies did not disappear"
        );

        // Bert's army still stands on the field for both of these steps. The alliance comes last,
        // as it changes how his army looks.
        SeeSoldiersOfHolder();
        SeeAllysArmy();
    }

    void SeeSoldiersOfHolder()
    {
        // The army that holds the field is attacked there, and then left alone.
        foreach (
            var (state, move) in new (ArmyStateOnGrid, string)[]
            {
                (ArmyStateOnGrid.GRID_STATUS_BATTLE, "Attack"),
                (ArmyStateOnGrid.GRID_STATUS_DEFEND, "Stand"),
            }
        )
        {
            // Only the state on the server changes, and the client must answer with the matching
            // animation. Single requires that Bert has exactly one standing army.
            Server.Loop.Ask(() => Server.Player("Bert").Role.StandingArmies.Single().StateOnTheTile = state);
            Player.Until(
                () => SceneView.Find("Watch")?.GetBelow<SpriteAnimation>()?.animationName == move,
                $"Bert's soldiers don't show \"{move}\""
            );
        }
    }

    void SeeAllysArmy()
    {
        // In the player's own alliance, Bert's army must look like an ally's.
        var stranger = SceneView.Find("Watch")!.GetBelow<SpriteAnimation>()!.frames[0];
        // The stranger's first frame was kept before the alliance exists, so the wait below can
        // tell that the army's look has changed.
        Server.Loop.Ask(() => Server.FoundAlliance("Owls", "Bert", "Anna"));
        Player.Until(
            () => SceneView.Find("Watch")?.GetBelow<SpriteAnimation>()?.frames[0] != stranger,
            "Bert's army still looks like a stranger's"
        );
    }

    /// <summary>
    /// Gives the field to Bert, and land beside it to Cora and Dora. Their armies wait at the field to fight his.
    /// </summary>
    void GatherArmies(Tile field)
    {
        var bert = Server.Player("Bert");
        Fields.Take(Server, bert, field.dataX, field.dataY);
        // Bert's army is placed to defend, after the field has become his.
        StandingArmies.Add(bert, Armies.Led(bert).Single(), (field.dataX, field.dataY), MarchType.PURPOSE_TYPE_Defend);
        // Cora searches to the east and Dora to the west. From x = 50, Cora tries 51 to 59 and
        // Dora 49 to 41, and each takes the first field that no city covers. If all nine fail,
        // First throws.
        foreach (var (name, direction) in new[] { ("Cora", 1), ("Dora", -1) })
        {
            var player = Server.Player(name);
            var (x, y) = Enumerable
                .Range(1, 9)
                .Select(step => (X: field.dataX + direction * step, Y: field.dataY))
                .First(tile =>
                    Fields.At(Server, tile.X, tile.Y) is not null && Cities.At(Server, tile.X, tile.Y) is null
                );
            Fields.Take(Server, player, x, y);
            // Both attackers stand on Bert's field, not on their own, and get a time ten minutes
            // ahead, which keeps them waiting while the test looks.
            StandingArmies.Add(
                player,
                Armies.Led(player).Single(),
                (field.dataX, field.dataY),
                MarchType.PURPOSE_TYPE_FIGHT,
                Server.Clock.Now + 10 * Minute
            );
        }
    }

    /// <summary>
    /// The connection breaks while an enemy is on the way. After the reconnect, both players must know the same about
    /// the attack.
    /// </summary>
    [Fact]
    public void A_siege_is_the_same_for_both_sides_across_a_lost_connection()
    {
        BeginNewRole();
        var map = WorldMapManager.Instance;
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Bert holds land right beside the city before his army is ordered against it.
        Server.Loop.Ask(() =>
        {
            var near = FieldBeside(home);
            Fields.Take(Server, Server.Player("Bert"), near.dataX, near.dataY);
        });
        // With 3000 soldiers Bert is meant to win, as everything after the cut expects a lost
        // city.
        var army = Server.Arm("Bert", 3000);
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, home.x, home.y));
        Player.Until(
            () => Marches is [{ data.relation: MarchInfo.Relation.REL_TYPE_ENEMY }],
            "The enemy's army does not show"
        );
        Player.Until(() => API.Role.AlertFlag, "The alarm did not start");
        Picture("siege-alarm");

        // This step leaves the enemy's card open, and the next one checks that the card has closed
        // after the attack.
        ChangeArmyWhileCardIsOpen();
        LoseCityDuringCut();
        // The lost city gets a new place, so the position from the start of the test no longer
        // serves for the lookup or the card below.
        home = API.Role.MainCityPos;
        Assert.Empty(Marches);
        var own = API.DataService.Running<ArmyInfoService>()!.GetArmies().Single();
        var city = map.WorldBuild.GetBuildInfo(home.x, home.y)!;
        // The defeat leaves the army without soldiers, and the new city must stand under the
        // automatic truce.
        Assert.Equal((0, AvoidWarState.AVOID_WAR_AUTO), (own.nSoldiers, city.AvoidState));
        // Both report the same battle, but an alliance with both players must be able to open each report by its id.
        var (reportOfLoser, reportOfWinner) = Server.Loop.Ask(() =>
            (Anna.Role.Reports.Single(), Server.Player("Bert").Role.Reports.Single())
        );
        // The shared FlowId marks one battle, while the different BattleUid values keep the two
        // reports apart.
        Assert.Equal(reportOfLoser.FlowId, reportOfWinner.FlowId);
        Assert.NotEqual(reportOfLoser.BattleUid, reportOfWinner.BattleUid);
        Picture("siege-over");
        OpenCard(home.x, home.y);
        Picture("siege-truce");
    }

    void ChangeArmyWhileCardIsOpen()
    {
        // The open card of the enemy must stay when one of the player's own armies changes.
        Player.Tap("MainMarchScrollCell/Button");
        Player.Until("RetreatInfoScrollCell");
        Server.Arm("Anna", 50);
        // Waits until the client has taken in the new size of the army. Checking the card earlier
        // could pass before the change arrives.
        Player.Until(
            static () => API.DataService.Running<ArmyInfoService>()!.GetArmies().Single().nSoldiers is > 0 and < 300,
            "The change of the player's own army does not show"
        );
        Assert.NotNull(SceneView.Find("RetreatInfoScrollCell"));
    }

    void LoseCityDuringCut()
    {
        // The remaining time is read before the cut, while the client still has the march and its
        // end time.
        var remainingSeconds = Marches[0].data.endTime - GameTime.GetServerTimestamp;
        // The attack runs on the server's clock while the connection is down, so the client can
        // learn the outcome only after the reconnect. The first step reaches the arrival, and the
        // 30 seconds after it cover the fight.
        Player.Cut(() =>
        {
            // Bert's army arrives, fights and turns home.
            Server.Clock.Advance((int)remainingSeconds);
            Server.Clock.Advance(30);
        });
        Player.Until("CreatPowerPanel/LoseCity/Sure");
        // The alarm and the enemy's card belong to an attack that is over, so neither may outlast
        // the reconnect.
        Assert.False(API.Role.AlertFlag);
        Assert.Null(SceneView.Find("RetreatInfoScrollCell"));
        Player.Tap("CreatPowerPanel/LoseCity/Sure");
        // Only when the city exists again and loading has ended can the caller read the new
        // position and open a card there.
        Player.Until(
            static () =>
                API.Role.IsMainCityExist
                && SceneView.Find("MainPanel") != null
                && SceneView.Find("LoadingPanel") == null,
            "The lost city did not get a new place"
        );
    }

    /// <summary>Moves the map to a tile, and opens its card.</summary>
    void OpenCard(int x, int y)
    {
        // The tile is brought onto the screen first, since the tap needs it there.
        Player.ShowTile(x, y);
        Player.TapTile(x, y);
        Player.Until("RedeployPanel");
    }
}
