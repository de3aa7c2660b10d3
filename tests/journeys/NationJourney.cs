/// <summary>An alliance with a famous city becomes a nation, and all players can see it.</summary>
public sealed class NationJourney : ServerJourney
{
    void Begin()
    {
        BeginEra(EraIndex.ERA_INDEX_KINGDOM);
        BeginNewRole();
        Player.Wait(1);
    }

    /// <summary>
    /// Founds an alliance for its leader, with everything that a nation needs and the famous city of the leader's
    /// province.
    /// </summary>
    (int X, int Y) FoundRichAlliance(string leader, string alliance) =>
        Server.Loop.Ask(() =>
        {
            var player = Server.Player(leader);
            var home = player.Role.Cities[0];
            var owls = Alliances.Found(player, alliance, alliance[..3], Server.Clock.Now);
            owls.Level = 2;
            var realm = Server.Places.Realm!;
            var city = realm.CentreOf(realm.FamousCities[Server.Places.AreaAt(home.X, home.Y).Province]);
            Cities.Take(Server, player, Cities.At(Server, city.X, city.Y)!);
            foreach (var kind in Enumerable.Range(1, Purse.Kinds))
                FamousCities.Of(owls)[0][FamousCities.Stock(kind)] = 90_000L;
            owls.Orders = 60;
            (player.Role.CurAtkCityValue, player.Role.ExploitCur) = (9000, 3000);
            return (city.X, city.Y);
        });

    CityRow FamousCity => FamousCities.Of(Server.World.All<Alliance>()[0])[0];

    static TreasurePanelScrollCell? Scouts() =>
        SceneView
            .Find("TreasurePanel/GPList/GPScroll")
            ?.Get<LoopVerticalScrollRect>()
            ?.GetAllScrollBase<TreasurePanelScrollCell>()
            .FirstOrDefault(static cell => cell.GetData() is TreasurePanelScrollCellData { ID: 1 });

    [Fact]
    public void A_leader_founds_a_nation_upgrades_its_city_and_buys_in_its_shop()
    {
        Begin();
        var (x, y) = FoundRichAlliance("Anna", "Owls");
        UntilMemberOf("Owls");
        FoundNation();
        VisitShopAndSendScouts();
        GoToCity(new(x, y));
        RaiseCity(new(x, y));
    }

    void FoundNation()
    {
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Until("AlliancePanel/Main/Btns/BtnGroup/BtnCountry");
        Player.Until(
            static () => TextOf("AlliancePanel/Main/Info/CityNum/Value") == "1",
            "The alliance page does not count the city"
        );
        Picture("nation-hall");
        Player.Tap("AlliancePanel/Main/Btns/BtnGroup/BtnCountry");
        Player.Until(
            static () =>
                SceneView.Find("AllianceBuildNation/BuildNation/BtnBuild")?.Get<CButton>()
                    is { Interactable: true, LooksDisabled: false },
            "The nation can't be founded"
        );
        Picture("nation-found");
        Player.Tap("AllianceBuildNation/BuildNation/BtnBuild");
        Player.Until("ColorCell");
        var colours = SceneView
            .Find("AllianceBuildNation/PalettePanel/ChooseColor/ColorScroll")!
            .Get<LoopVerticalScrollRect>()!;
        Hand.Tap(colours.GetAllScrollBase<ColorCell>()[2].GetChild("btnColor")!);
        Picture("nation-colour");
        Player.Tap("AllianceBuildNation/PalettePanel/ChooseColor/btnSure");
        Player.Until(static () => API.Role.GuildState == (int)GuildLevel.Duchy, "The nation was not founded");
        Picture("nation-duchy");
        API.UIService.Back();
    }

    void VisitShopAndSendScouts()
    {
        Player.Tap("AlliancePanel/Main/Btns/BtnGroup/BtnCountryShop");
        Player.Until("ShopGoodCell");
        Picture("nation-market");
        API.UIService.Back();
        Player.Tap("AlliancePanel/Main/Btns/BtnGroup/BtnTreasure");
        Player.Until(
            static () => Scouts()?.GetChild<CButton>("BtnFun")!.LooksDisabled == false,
            "No scouts can be sent out"
        );
        Picture("nation-treasure");
        Hand.Tap(Scouts()!.GetChild("BtnFun")!);
        Player.Until(
            () => Server.Loop.Ask(() => Server.World.All<Alliance>()[0].Orders == 40),
            "The scouts did not set out"
        );
        API.UIService.Back();
    }

    void GoToCity(IntVector2 city)
    {
        Player.Tap("AlliancePanel/Main/Btns/BtnGroup/BtnDomain");
        Player.Until("AllianceCityCell");
        Picture("nation-cities");
        Player.Tap("AllianceCityCell/MainCoord");
        Player.AnswerMessage("Yes");
        var map = WorldMapManager.Instance;
        Player.Until(
            () => map.CurDataCoord == city && map.WorldBuild.GetBuildInfo(city.x, city.y)?.AllianceName == "Owls",
            "The map did not go to the city"
        );
    }

    void RaiseCity(IntVector2 city)
    {
        var map = WorldMapManager.Instance;
        Player.OpenTile(city.x, city.y);
        Player.Until(Driver.CommandButton(TileCommand.UpgradeFamousCity));
        Picture("nation-city");
        Player.TapCommand(TileCommand.UpgradeFamousCity);
        Player.Until(
            static () =>
                SceneView.Find("FamousCityUpgradePanel/CanLevel/CButton")?.Get<CButton>()?.Interactable == true,
            "The city can't be raised"
        );
        Picture("nation-raise");
        Player.Tap("FamousCityUpgradePanel/CanLevel/CButton");
        Player.Until(() => Server.Loop.Ask(() => FamousCity.FamousWorkEnd > 0), "The work on the city did not begin");
        Player.Until(
            () => map.WorldBuild.GetBuildInfo(city.x, city.y)?.UpgradeTime > 0,
            "The map does not show the work"
        );
        API.UIService.Open<FamousCityUpgradePanelService>(VarStores.Of(map.WorldBuild.GetBuildInfo(city.x, city.y)));
        Player.Until("FamousCityUpgradePanel");
        Picture("nation-raising");
        Server.Loop.Ask(() => FamousCity.FamousWorkEnd = Server.Clock.Now);
        Player.Until(
            static () => TextOf("FamousCityUpgradePanel/NameLevel").Contains('7'),
            "The open window does not show the new level"
        );
    }

    [Fact]
    public void A_member_takes_a_famous_city_for_his_alliance()
    {
        Begin();
        var realm = Server.Places.Realm!;
        var (x, y) = realm.CentreOf(realm.FamousCities[API.Role.BornRegion]);
        var map = WorldMapManager.Instance;
        Player.OpenTile(x, y);
        Player.Until(
            () => map.CurDataCoord == new IntVector2(x, y) && map.WorldBuild.GetBuildInfo(x, y) is not null,
            "The map did not go to the city"
        );
        Player.OpenTile(x, y);
        Player.Until("RedeployPanel");
        Picture("nation-closed");
        Assert.Null(SceneView.Find(Driver.CommandButton(TileCommand.Attack)));
        API.UIService.Close<RedeployPanelService>();

        WeakenCity(x, y);
        Player.Wait(2);
        Player.OpenTile(x, y);
        Player.Until(Driver.CommandButton(TileCommand.Attack));
        Picture("nation-open");
        // The forecast must count guards who are back before the player's army arrives.
        SetReturnOfGuards(x, y, 10 * Minute);
        Assert.Contains(API.Text.GetUIString("UIChooseArmy32"), ReadForecast());
        Player.CloseAllWindows();
        SetReturnOfGuards(x, y, 2 * Hour);
        Player.OpenTile(x, y);
        Player.Until(Driver.CommandButton(TileCommand.Attack));
        Assert.Contains(API.Text.GetUIString("UIChooseArmy37"), ReadForecast());
        Player.Tap(Driver.SendButton);
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.Marches.Count == 1), "The army did not set out");
        Server.Loop.Ask(() => Anna.Role.Marches[0].Arrival = Server.Clock.Now);
        Player.Until(
            () => map.WorldBuild.GetBuildInfo(x, y)?.AllianceName == "Owls",
            "The city does not belong to the alliance"
        );
        Picture("nation-taken");
    }

    /// <summary>Sets when the beaten guards of a city will be back.</summary>
    void SetReturnOfGuards(int x, int y, int seconds)
    {
        Server.Loop.Ask(() => Cities.At(Server, x, y)!.State!.GuardsBack = Server.Clock.Now + seconds);
        Helper.worldTileCache.RequestTileDedailInfo(x, y);
        Player.Wait(WorldTileCache.requesetCDSecond + 0.5);
    }

    /// <summary>Chooses an army for the attack, and returns what the window says about its chances.</summary>
    string ReadForecast()
    {
        Player.TapCommand(TileCommand.Attack);
        Player.ChooseArmy();
        Picture("nation-forecast");
        return ContentOf("ChooseArmySurePanel/UI/SurePanel/Warn");
    }

    /// <summary>Gives the player land near the city, beats its guards and destroys nearly all of its walls.</summary>
    void WeakenCity(int x, int y)
    {
        Server.Loop.Ask(() =>
        {
            Server.FoundAlliance("Owls", "Anna");
            Fields.Take(Server, Anna, x + 4, y);
            for (var guards = 5; guards > 0; guards--)
                Cities.BeatGuard(Server.World, Cities.At(Server, x, y)!, Server.Clock.Now);
            var walls = Cities.At(Server, x, y)!;
            Cities.DamageWalls(Server.World, walls, Cities.MaxWallHealth(walls) - 1, Server.Clock.Now);
        });
    }

    [Fact]
    public void A_conqueror_is_rewarded_and_finds_his_shop()
    {
        Begin();
        Server.Loop.Ask(() =>
        {
            Deeds.AddWallDamage(Anna, 1000);
            Server.Events.Tell(Anna, GameEvent.Taxed);
        });
        API.UIService.Open<OtherTaskPanelService>();
        Player.Until("OtherTaskPanel/UI/Kinds/Conquest/CImage");
        Player.Tap("OtherTaskPanel/UI/Kinds/Conquest");
        Picture("nation-conquests");
        var ready = Widgets
            .CellsOf<TaskScrollRectCell>("OtherTaskPanel/UI/LoopVerticalScrollRect")
            .Single(static cell => cell.GetData() is TaskRow { AwardState: GetAwardState.ACT_AWARD_STATE_CAN });
        var task = ((TaskRow)ready.GetData()!).TaskID;
        Hand.Tap(ready.GetChild("Get")!);
        Player.Until(
            () => Server.Loop.Ask(() => Anna.Role.RewardedTasks.Find(row => row.TaskId == task) is not null),
            "The reward was not given"
        );
        Player.Until("RewardPanel");
        Player.UntilGone("RewardPanel");
        API.UIService.Open<ConquerShopPanelService>();
        Player.Until("ShopGoodCell");
        Assert.False(Spoils().LooksDisabled);
        Hand.Tap(Spoils().Owner);
        Picture("nation-spoils");
        Player.Tap("ConquerShopPanel/UI/ConfirmPurchasePanel/Info/CButton");
        Player.Until(static () => API.Role.AtkCityValue < 1000 && API.Role.CS_CurBuyCount == 1, "Nothing was bought");
        Player.Until(static () => Spoils().LooksDisabled, "The goods can be bought again on the same day");

        static CButton Spoils() =>
            Widgets
                .CellsOf<ConquerShopLoopScrollItem>("ConquerShopPanel/UI/LoopVerticalScrollRect1")
                .Single(static cell => cell.GetData() is ConquerShopItem { ShopID: 1 })
                .GetChild<CButton>("btnGet")!;
    }

    /// <summary>
    /// Gifts for the alliance come with packs that this test's server doesn't sell, so the test sends the messages
    /// about a gift itself.
    /// </summary>
    [Fact]
    public void A_gift_for_the_alliance_is_opened_once()
    {
        Begin();
        FoundRichAlliance("Anna", "Owls");
        API.UIService.Open<RedPacketPanelService>();
        Player.Until("RedPacketPanel/UI/None");
        Send(
            AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT,
            new RedPacketList
            {
                Packets = [GiftOf("Bert", "G1", taken: 3, of: 10), GiftOf("Carl", "G2", taken: 5, of: 5)],
            }
        );
        Player.Until("RedPacketItem");
        Picture("nation-gifts");
        Assert.Equal(["3 / 10", ""], Gifts().Select(static gift => gift.GetChild<CText>("txtNum")!.text));
        Hand.Tap(Gifts()[0].GetChild("imgBg")!);
        Player.Wait(0.5);
        Send(
            AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT,
            new RedPacketTaken
            {
                IsDone = true,
                Id = "G1",
                PortionsTaken = 4,
                Portions = 10,
                HasTaken = true,
            }
        );
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Assert.Equal(["4 / 10", ""], Gifts().Select(static gift => gift.GetChild<CText>("txtNum")!.text));
        Assert.Equal(RedPacketState.HasGet, ((RedPacketItemData)Gifts()[0].GetData()!).State);

        void Send(Answer answer, IMessageValues values) =>
            Server.Loop.Ask(() => Server.Sessions[Anna].Reply(answer, values));
        static RedPacket GiftOf(string sender, string id, int taken, int of) =>
            new()
            {
                Time = 1_700_000_000,
                Id = id,
                Sender = sender,
                PortionsTaken = taken,
                Portions = of,
                HasTaken = false,
            };
        static RedPacketItem[] Gifts() => CellsOf<RedPacketItem>("RedPacketPanel/UI/Scroll");
    }

    [Fact]
    public void A_stranger_sees_the_colour_of_a_nation_on_both_maps()
    {
        Begin();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (x, y) = FoundRichAlliance("Bert", "Foxes");
        const int colour = 0;
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, colour));
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_ESTABLISH_STATE));
        Player.Until(
            static () =>
                API.DataService.Running<AllianceService>()!.NationUsedClr.GetValueOrDefault("Foxes", -1) == colour,
            "The client was not told about the nation"
        );
        var shown = API.DataService.Running<AllianceService>()!.GetAllianceClrByID(colour);
        var area = WorldMapManager.Instance.GetArea(x, y)!.index;
        Player.Until(
            () =>
                API.DataService.Running<WorldRegionService>()!.HolderOf(area) is { } land
                && API.MapRelationTools.GetMinimapColorByRegionState(land) == shown,
            "The map does not show the nation's colour"
        );
        API.UIService.Open<WorldMapPanelService>();
        Player.Until("WorldMapPanel");
        Player.Until(
            () => API.DataService.Running<AllianceService>()!.AllianceCityColors.ContainsValue(shown),
            "The map of the world does not show the nation's colour"
        );
        Picture("nation-world");
        Player.Tap("WorldMapPanel/MapFilter/Strategic");
        Picture("nation-province");
        // The nation loses its famous city while the map is open.
        var province = (ushort)WorldMapManager.ProvinceOf(area);
        Assert.Contains(province, API.DataService.Running<AllianceService>()!.AllianceCityColors.Keys);
        Server.Loop.Ask(() =>
        {
            var city = Cities.At(Server, x, y)!.State!;
            city.Table.Remove(city);
        });
        Player.Until(
            () => !API.DataService.Running<AllianceService>()!.AllianceCityColors.ContainsKey(province),
            "The province still has the nation's colour"
        );
    }
}
