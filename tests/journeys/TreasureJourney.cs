/// <summary>Armies fetch a chest from the map, and drive robbers out of their keep.</summary>
public sealed class TreasureJourney : ServerJourney
{
    static WorldMapManager Map => WorldMapManager.Instance;

    [Fact]
    public void A_chest_is_found_on_the_map_and_brought_home()
    {
        BeginNewRole();
        Server.Arm("Anna", 2000);
        // The treasures come back as a new list of tuples, so the test doesn't touch the server's
        // own rows outside of its loop.
        var treasures = Server.Loop.Ask(PrepareForTreasures);
        Assert.NotEmpty(treasures);
        var chest = treasures.Find(static row => row.Level == 1);
        // Opens the tile beside the chest first, so that there is a card for the chest's window to
        // replace.
        Player.OpenTile(chest.X + 1, chest.Y);
        Player.Until("RedeployPanel");
        Map.ClickTile(chest.X, chest.Y, isClicked: true);
        Player.Until("WorldTreasurePanel");
        Picture("treasure-small");
        // The chest must stay marked when its window replaces the card of the other tile.
        Assert.Equal(PackedTile.Pack(chest.X, chest.Y), Map.mCurSelectedTileCoord);
        WaitForRecovery();
        // Exists is asked before Find, because Find returns (0, 0, 0) when nothing matches, and
        // that would pass for a treasure of level 0.
        if (treasures.Exists(static row => row.Level == 0))
        {
            var bigTreasure = treasures.Find(static row => row.Level == 0);
            Player.OpenTile(bigTreasure.X, bigTreasure.Y);
            Player.Until("BigTreasurePanel");
            Picture("treasure-great");
            Player.CloseAllWindows();
            Player.Wait(1);
            Assert.NotEmpty(Map.WorldBuild.GetBuildInfo(bigTreasure.X, bigTreasure.Y)!.Name);
        }
        FetchChest((chest.X, chest.Y));
        ReadReportAboutChest();
    }

    void WaitForRecovery()
    {
        // An army that recovers while the window is open can be sent then.
        Server.Loop.Ask(() =>
        {
            // The heroes stay hurt for four more seconds, so the window can show the army as unfit
            // before it recovers. The totals are updated after the loop, when all of its heroes
            // have changed.
            foreach (var hero in Armies.HeroesOf(Anna, Armies.Led(Anna).Single()))
                hero.HurtTime = Server.Clock.Now + 4;
            Armies.UpdateTotals(Anna, Armies.Led(Anna).Single());
        });
        Player.Tap("WorldTreasurePanel/Area/Attack");
        // While the list shows no army the result is null, which equals neither false nor true, so
        // both waits go on until there is a button to judge.
        Player.Until(() => CanFirstArmyMarch() == false, "The wounded army can be sent out");
        Player.Until(() => CanFirstArmyMarch() == true, "The recovered army can't be sent out");
        Player.CloseAllWindows();
        Picture("treasure-map");
    }

    /// <summary>
    /// Sends the army with a message instead of through the windows, and returns once the reward
    /// has been shown and closed.
    /// </summary>
    void FetchChest((int X, int Y) chest)
    {
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0].strUID;
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            TestOrders.March(army, MarchType.PURPOSE_TYPE_FIGHT, chest.X, chest.Y)
        );
        Player.Wait(1);
        // The second before this gives the order time to reach the server. The skip then covers
        // the march and the fight, so the test needn't wait for them.
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until("WorldTreasureRewardPanel");
        Picture("treasure-won");
        Player.CloseAllWindows();
    }

    /// <summary>
    /// Needs the fight from FetchChest, whose report it expects to find in the list.
    /// </summary>
    void ReadReportAboutChest()
    {
        API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(ReportFrom.MainPanel));
        Player.Until("ReportCell/Bg");
        Picture("treasure-report");
        Assert.Contains("Buried chest, level 1", ContentOf("ReportCell"));
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView");
        Picture("treasure-report-page");
        Assert.Contains("Buried chest", ContentOf("BattleReportOverView/BtnGroup/BtnPosition"));
    }

    /// <summary>
    /// Makes the player a lord of a high level, who also leads an alliance. Returns the treasures on the map.
    /// </summary>
    List<(int X, int Y, int Level)> PrepareForTreasures()
    {
        Anna.Role.Level = 25;
        Server.FoundAlliance("Owls", "Anna");
        var rows = Server.World.Only<FrontierPiece>().Treasures;
        // Rows whose X is 0 or less are left out, because the test opens the tiles it gets from
        // here.
        return rows.Where(static row => row.X > 0)
            .Select(static row => (X: row.X, Y: row.Y, Level: row.Level))
            .ToList();
    }

    /// <summary>Whether the first army of the list can be sent out, or null if there is none.</summary>
    static bool? CanFirstArmyMarch() =>
        !SceneView.Find("ChooseArmyLoopScrollItem/Click")?.Get<CButton>()!.LooksDisabled;

    /// <summary>
    /// Goes from the wait after a try to the battle, then to the held keep and the watch over it.
    /// The order matters: CallOffWatch sends the same army to the keep that the battle has won.
    /// </summary>
    [Fact]
    public void Beating_the_robbers_empties_their_keep()
    {
        BeginNewRole();
        Server.Arm("Anna", 2000);
        var (x, y) = Server.Loop.Ask(FindKeep);
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers");
        SeeWaitAfterTry(x, y);
        Player.Tap("WildBuildPanel/Area/Attack");
        Player.Until("ChooseArmyPanel");
        // It is enough that the button leads to the choice of an army. The march itself is ordered
        // by the message below.
        Player.CloseAllWindows();
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0].strUID;
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y));
        Player.Wait(1);
        Player.SkipTime(TimeSpan.FromMinutes(10));
        // The pattern doesn't match null, so the wait also goes on while the map has no data for
        // this tile.
        Player.Until(
            () => Map.WorldBuild.GetBuildInfo(x, y) is { PlayerName: "Anna" },
            "The keep still belongs to the robbers"
        );
        Picture("robbers-won");
        Player.CloseAllWindows();
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers-held");
        Assert.Contains(API.Text.GetUIString("UI_WildBuild_Reward2"), ContentOf("WildBuildPanel"));
        CallOffWatch(army, x, y);
    }

    void SeeWaitAfterTry(int x, int y)
    {
        // The robbers' keep can't be attacked for a while after a try. The open window must show that.
        foreach (var seconds in new long[] { 600, 0 })
        {
            // With 600 the rest ends in ten minutes and the button must be disabled. With 0 it
            // ends now and the button must work again.
            Server.Loop.Ask(() =>
            {
                var tries = Anna.Role.TriedWildPlaces;
                var tile = (int)PackedTile.Pack(x, y);
                // The first round may add a record for the tile. The second finds it and changes
                // it, so no second record for the same tile appears.
                var attempt = tries.Find(attempt => attempt.PackedTile == tile)
                    ?? tries.Add(new() { PackedTile = tile });
                attempt.RestUntil = Server.Clock.Now + seconds;
            });
            Player.Until(
                () => CanPress("WildBuildPanel/Area/Attack") == (seconds == 0),
                "The attack button did not change"
            );
        }
    }

    void CallOffWatch(string army, int x, int y)
    {
        // An army that watches the keep from home can be called off in this window.
        Player.SkipTime(TimeSpan.FromMinutes(10));
        // Set after the skip, so that the whole hour still lies ahead when the army gets its
        // order.
        Server.Loop.Ask(() => Anna.Role.AutoDefendEndDate = Server.Clock.Now + Hour);
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(army, MarchType.PURPOSE_TYPE_AUTO_DEFEND, x, y));
        Player.Until(
            () => API.DataService.Running<ArmyInfoService>()!.GetWaitingArmies(x, y).Count == 1,
            "The army did not begin its watch"
        );
        Player.CloseAllWindows();
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers-watched");
        // The button must undo the watch: the number of waiting armies, which has just risen to 1,
        // has to fall back to 0.
        Player.Tap("WildBuildPanel/Area/AutoAttack");
        Player.Until(
            () => API.DataService.Running<ArmyInfoService>()!.GetWaitingArmies(x, y).Count == 0,
            "The army still watches the keep"
        );
    }

    (int X, int Y) FindKeep()
    {
        // Must run on the server's loop, like the other reads of its world. It throws if the world
        // has no wild places.
        var keep = Server.World.Only<FrontierPiece>().WildPlaces[0];
        return (keep.X, keep.Y);
    }
}
