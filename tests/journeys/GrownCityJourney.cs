/*
 * Plays through the windows of a city whose state is first written straight into the server's
 * world. A test begins a new role, changes the world inside Server.Loop.Ask, enters the city, and
 * then taps its way through the windows. Player.Until waits for the client or the server to reach
 * the expected state, since an answer takes some time to arrive. Longer tests are split into steps
 * that run in a fixed order, and some steps start from the window that the one before has left
 * open.
 */
using Ordovan.Logic.InnerCity;

/// <summary>
/// What a player does in a city that has grown. Its constructions take too long to be finished for free.
/// </summary>
public sealed class GrownCityJourney : ServerJourney
{
    /// <summary>
    /// The same number appears in the scene as the label BuildHeadItem_1.
    /// </summary>
    const int CastlePlot = 1;

    // The numbers of two regions of the city.
    const int MainRegion = 1;
    /// <summary>
    /// Grow fills only plots of the main region, so a test that uses this one must unlock it
    /// itself.
    /// </summary>
    const int Meadow = 2;

    /// <summary>
    /// The client's view of the city. Where City is a type argument, as in Own&lt;City&gt;(), it
    /// means the server's record instead, so a check can look at either side.
    /// </summary>
    static MainCityDataService City => API.DataService.Running<MainCityDataService>()!;

    /// <summary>Fills the plots of the main region with buildings of this level.</summary>
    void Grow(int level) =>
        Server.Loop.Ask(() =>
        {
            var player = Anna;
            // The global prefix is needed because plain Server means the running server of this
            // journey here, not the namespace.
            var plots = global::Server.Holdings.CityLand.Plots().Where(static plot => plot.AreaID == MainRegion);
            GrownCity.Build(player.Own<City>().Single(), level, plots);
            // Sets each stock instead of adding to it, so the amount is the same however often
            // Grow runs.
            foreach (var stock in player.Role.Resources)
                stock.Amount = 200_000;
        });

    /// <summary>Opens the region beside the main one, and builds there. Must be called on the world's thread.</summary>
    void BuildInMeadow(BuildType kind, int plot, int level)
    {
        // Writes the building directly, with no cost or construction time. It does not look
        // whether the plot is taken, so the caller must choose a free one.
        var city = Anna.Own<City>().Single();
        city.Regions.Find(row => row.RegionId == Meadow)!.RegionState = RegionState.UNLOCKED;
        city.Buildings.Add(
            new()
            {
                ChunkId = plot,
                AreaId = Meadow,
                BuildingType = kind,
                Level = level,
            }
        );
    }

    [Fact]
    public void Silver_finishes_a_long_construction()
    {
        BeginNewRole();
        // The castle starts at level 4, which is why PayToFinishTheWork waits for level 5.
        Grow(4);
        Newcomer.EnterCity(Player);
        Picture("city-4");

        StartRaisingTheCastle();
        PayToFinishTheWork();
        CheckThatPeopleUseNoMemory();

        // This time the buildings change while the player is already in the city.
        Grow(8);
        Picture("city-8");
    }

    /// <summary>
    /// Checks that the people who walk through the city use no new memory. Only changes may, such as a clock or a
    /// message to the server.
    /// </summary>
    void CheckThatPeopleUseNoMemory()
    {
        // Allocations are counted for the current thread alone, so the loop steps the game itself,
        // 240 frames or four seconds of game time. The list may grow without spoiling a
        // measurement, because each difference is taken before Add and the next count begins after
        // it.
        var used = new List<long>();
        Player.Wait(1);
        for (var i = 0; i < 240; i++)
        {
            var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            GameLoop.Step(1 / 60f);
            used.Add(GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
        }
        // No frame can count below zero, so a median of 0, at index 120 of the sorted list, means
        // that at least 121 of the 240 frames allocated nothing. A few frames with changes
        // therefore do no harm, where an average would fail.
        var median = used.Order().ElementAt(used.Count / 2);
        Assert.Equal(0, median);
    }

    void StartRaisingTheCastle()
    {
        ClickInMenu(Player, Castle, Upgrade);
        // The castle has reached a new level. A dialog about the presents for that shows before the window that the
        // player wanted to open.
        Player.Until("CDialogPanel/FF/DialogArea/More");
        // A tap on the mask dismisses the dialog and uncovers the upgrade window for the next tap.
        Player.Tap("CDialogPanel/Mask");
        Player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        // The window must be seen before its end is awaited; otherwise the second wait could
        // succeed before the window has opened.
        Player.Until("RewardPanel/Mask");
        Player.UntilGone("RewardPanel/Mask");
        // While the client does not know the building, the comparison with null is false and the
        // wait goes on.
        Player.Until(() => City.GetSBuildingInfo(CastlePlot)?.EndTime > 0, "The castle is not being raised");
        Picture("city-long-work");
    }

    /// <summary>
    /// Needs the construction that StartRaisingTheCastle has begun, since the SpeedUp button is
    /// looked for at the castle's clock.
    /// </summary>
    void PayToFinishTheWork()
    {
        Player.Tap("BuildHeadItem_1/Timer/SpeedUp");
        Player.Until("BuildSpeedUpPanel");
        Picture("city-speedup");
        Player.TapCell("BuildSpeedUpPanel/LoopRect", 0, "CButton");
        Player.Until("MessagePanel");
        Picture("city-pay");
        Player.AnswerMessage("Yes");
        Player.Until(() => City.GetSBuildingInfo(CastlePlot)?.mBuildLevel == 5, "The castle did not rise");
    }

    /// <summary>
    /// Taxes can wait while their office is being raised, and an army can be fighting somewhere. The city must show
    /// both.
    /// </summary>
    [Fact]
    public void The_city_shows_waiting_tasks_and_current_fights()
    {
        const int taxOfficePlot = 5;
        var taxes = Bubble(taxOfficePlot);
        const string notice = "LeftBottomPart/Tipper/ArmyTip";
        BeginNewRole();
        Grow(4);
        Server.Loop.Ask(() =>
        {
            var player = Anna;
            // An end that lies an hour ahead puts the office under construction, so its clock and
            // the bubble for the taxes have to share the place above it.
            player.Own<City>().Single().Buildings.Find(row => row.ChunkId == taxOfficePlot)!.EndTime =
                Server.Clock.Now + Hour;
            // The army stands three fields from home in both directions, with a fight as its
            // purpose. Single demands that the new player leads exactly one army.
            var home = player.Role.Cities[0];
            StandingArmies.Add(
                player,
                Armies.Led(player).Single(),
                (home.X + 3, home.Y + 3),
                MarchType.PURPOSE_TYPE_FIGHT
            );
        });
        Newcomer.EnterCity(Player);
        Player.Until(taxes);
        Picture("city-waits");
        // Compares the middles of both labels: with the clock at a height of 300, a bubble at 331
        // passes and one at 330 fails.
        Assert.True(
            Hand.Middle(SceneView.Find(taxes)!).Y
                > Hand.Middle(SceneView.Find($"BuildHeadItem_{taxOfficePlot}/Timer/Time")!).Y + 30,
            "The bubble covers the clock"
        );

        Player.Tap(notice);
        Player.Until("FightNoticePanel");
        Picture("city-fights");
        Player.Tap("FightArmyLoopScrollItem/Click");
        Player.Until("AllianceWarPanel");
        Picture("map-fight");
        // After the player has looked at the fight, its notice must be gone in the city, too.
        Player.Do("key escape");
        Newcomer.EnterCity(Player);
        // Looks only once, without waiting, so the notice must be gone as soon as the city has
        // been entered.
        Assert.Null(SceneView.Find(notice));
    }

    [Fact]
    public void The_construction_of_an_academy_can_be_cancelled()
    {
        const BuildType academy = BuildType.BUILD_TYPE_TECHNOLOGY_CENTER;
        const int plot = 21;
        BeginNewRole();
        Grow(8);
        Server.Loop.Ask(() =>
        {
            var city = Anna.Own<City>().Single();
            // The region is unlocked but stays empty, because the player has to build the academy
            // on the plot through the window.
            city.Regions.Find(row => row.RegionId == Meadow)!.RegionState = RegionState.UNLOCKED;
        });
        Newcomer.EnterCity(Player);
        API.UIService.Open<ConstructPanelService>(new ConstructPanelService.Arguments(plot));
        Player.Until("ConstructPanel");
        // Takes the first building on offer. The wait for an academy below fails if another kind
        // stands there.
        Player.TapCell("ConstructPanel/LoopRect", 0, "Icon");
        Picture("academy-chosen");
        Player.Tap("ConstructPanel/SureButton");
        Player.Until("UpgradeBuildPanel");
        Picture("academy-needs");
        Player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        // Asks the server, not the client. Until the academy exists, its end is null and the
        // comparison is false, so the wait goes on.
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    Server
                        .World.Players.Single()
                        .Own<City>()
                        .Single()
                        .Buildings.Find(row => row.BuildingType == academy)
                        ?.EndTime
                ) > 0,
            "The academy is not being built"
        );
        Picture("outskirts");
        API.UIService.Open<BuildDetailsPanelService>(new BuildingOnPlot((int)academy, plot));
        Player.Until("BuildDetailsPanel");
        Picture("academy-details");
        Player.Tap("BuildDetailsPanel/Cancel");
        Player.AnswerMessage("Yes");
        Player.UntilGone("BuildDetailsPanel");
    }

    [Fact]
    public void The_embassy_leads_a_player_without_an_alliance_to_their_list()
    {
        const BuildType embassy = BuildType.BUILD_TYPE_EMBASSY;
        const int plot = 18;
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            // The role is new and has joined no alliance, so the embassy's menu has to end in the
            // window for founding one.
            BuildInMeadow(embassy, plot, level: 1);
        });
        Newcomer.EnterCity(Player);
        // Brings the embassy's plot into view; the pause lets the movement end before the menu is
        // clicked.
        Ordovan.Logic.InnerCity.BuildingWindows.JumpToBuild(plot);
        Player.Wait(1.5);
        ClickInMenu(Player, Building(embassy, plot), OpenAlliance);
        Player.Until("CreatAlliancePanel");
    }

    [Fact]
    public void The_market_sells_and_a_mill_is_levied()
    {
        const int plot = 19;
        BeginNewRole();
        Grow(3);
        Server.Loop.Ask(() =>
        {
            var player = Anna;
            var city = player.Own<City>().Single();
            city.Regions.Find(row => row.RegionId == Meadow)!.RegionState = RegionState.UNLOCKED;
            city.Buildings.Add(
                new()
                {
                    ChunkId = plot,
                    AreaId = Meadow,
                    BuildingType = BuildType.BUILD_TYPE_CROP_FAC,
                    Level = 3,
                }
            );
            // Grow has filled this stock, too. It is emptied so that LevyTheMill can recognize its
            // success by any crop above 0.
            player.Role.Resources.Find(row => row.ResourceType == (int)ResType.RESOURCE_TYPE_CROP)!.Amount = 0;
            foreach (var money in player.Role.Currencies)
                money.Value = 20_000;
            // Must follow the change of the buildings, since the mill was added directly and the
            // yields have to take it into account.
            Server.Rules.UpdateYieldsAndLimits(player);
        });
        Newcomer.EnterCity(Player);

        DragTheCityByASign();
        BuyInTheMarket();
        BuyTwiceInTheStore();
        LevyTheMill();
        BuyADecreeEachDay();
    }

    void DragTheCityByASign()
    {
        // The labels above people and buildings can be tapped, but a drag that begins on one moves the city.
        const string sign = "CharacterHeadItem_30034/UnLock/Name";
        Player.Until(sign);
        // The castle's label serves as a mark for the position of the city: it has to move by more
        // than 20 when the drag begins on another sign.
        var signBefore = Hand.Middle(SceneView.Find("BuildHeadItem_1")!);
        Player.Do($"drag {sign} 640,360");
        Player.Wait(0.5);
        Assert.True(
            System.Numerics.Vector2.Distance(signBefore, Hand.Middle(SceneView.Find("BuildHeadItem_1")!)) > 20,
            "The city did not move"
        );
        Player.Do("drag 900,560 500,260");
    }

    void BuyInTheMarket()
    {
        const int marketPlot = 12;
        ClickInMenu(Player, Building(BuildType.BUILD_TYPE_TRADE, marketPlot), OpenMarket);
        Player.Until("MarketPanel");
        Picture("market");
        Player.Tap("MarketPanel/FF/OpenPart/LoopVerticalScrollRect/Content/GoodItemCell/BuyBtn");
        Picture("market-buy");
        Player.Tap("MarketPanel/ConfirmPurchasePanel/Info/CButton");
        // A place whose State is true has been sold. The wait reads the client's record, so it
        // also proves that the answer has arrived.
        Player.Until(
            () => City.GetVirtualCityObject()!.GetMarketGoodRecord!.Data.Exists(place => place.State),
            "Nothing was bought"
        );
        Picture("market-bought");
        // The pattern accepts both a window that is missing and one that is present but inactive.
        Player.Until(() => SceneView.Find("RewardPanel") is not { Active: true }, "The reward window did not close");
        Player.Tap("MarketPanel/FF/OpenPart/CButton");
        // The earlier wait has seen a sold place, so this one cannot succeed before the goods are
        // replaced.
        Player.Until(
            () => !City.GetVirtualCityObject()!.GetMarketGoodRecord!.Data.Exists(place => place.State),
            "The sold goods were not replaced"
        );
    }

    /// <summary>
    /// Starts in the market window that BuyInTheMarket has left open, and closes the store and then
    /// the market at its end.
    /// </summary>
    void BuyTwiceInTheStore()
    {
        Player.Tap("MarketPanel/FF/Mall");
        Player.Until("MallPanel/FF/Goods/Content/MallGoodCell/BuyBtn");
        Player.Tap("MallPanel/FF/Tabs/Tab2");
        Picture("store");
        Player.Tap("MallPanel/FF/Goods/Content/MallGoodCell/BuyBtn");
        Picture("store-buy");
        Player.Tap("MallPanel/ConfirmPurchasePanel/Info/CButton");
        Player.Until(
            () => Server.Loop.Ask(() => Anna.Role.MallPurchases.Count) == 1,
            "Nothing was bought in the store"
        );
        Player.Until(() => SceneView.Find("RewardPanel") is not { Active: true }, "The reward window did not close");
        Picture("store-bought");
        // After a purchase, the player can buy the next goods immediately.
        Player.Tap("MallPanel/FF/Goods/Content/MallGoodCell/BuyBtn");
        Player.Tap("MallPanel/ConfirmPurchasePanel/Info/CButton");
        Player.Wait(1);
        // Adds up Times instead of counting rows, so the check holds whether the second purchase
        // gets a row of its own or raises the first one.
        Assert.Equal(2, Server.Loop.Ask(() => Anna.Role.MallPurchases.Sum(static row => row.Times)));
        Player.Tap("MallPanel/Close");
        Player.Tap("MarketPanel/Close");
    }

    void LevyTheMill()
    {
        API.UIService.Open<ImpressResPanelService>(
            new ImpressResPanelService.Arguments((int)BuildType.BUILD_TYPE_CROP_FAC)
        );
        Player.Until("ImpressResPanel");
        Picture("levy");
        Player.Tap("ImpressResPanel/FF/SureButton");
        // The crop was set to 0 before the player entered the city, so any amount shows that the
        // levy was paid out.
        Player.Until(() => API.DataService.Running<ResourceInfoService>()!.Crop > 0, "The levy brought no crop");
        Picture("levy-done");
        // With three levies on record, the next button has to open the window for a paid one. The
        // test only looks at that window and closes it.
        Server.Loop.Ask(() => Anna.Role.ForceCollectCount = 3);
        Server.Clock.Advance(1); // lets the client know
        Player.Tap("ImpressResPanel/FF/ImportButton");
        Player.Until("CostImpressResPanel");
        Picture("levy-paid");
        Player.Tap("CostImpressResPanel/btnClose");
    }

    void BuyADecreeEachDay()
    {
        // A decree can be bought once a day. The next day may begin while the window is open.
        const string decree = "CostTaxationPanel/FF/Items/Item1/CButton";
        API.UIService.Open<CostTaxationPanelService>();
        Player.Tap(decree);
        Player.AnswerMessage("Yes");
        // The button disappears once the decree is bought, so its absence is the sign of success
        // here and its return the sign of a new day below.
        Player.Until(() => SceneView.Find(decree) == null, "The decree was not bought");
        // Clearing the list stands for the change of day, since the clock itself moves by only 1.
        Server.Loop.Ask(() => Anna.Role.TaxDecrees.Clear());
        Server.Clock.Advance(1);
        // The window was not opened again, so the button can return only if the open window
        // follows the server.
        Player.Until(decree);
    }

    [Fact]
    public void The_city_shows_buildings_that_rose_during_a_reconnect()
    {
        const int barracks = 4;
        BeginNewRole();
        Newcomer.EnterCity(Player);
        Helper.Net.Disconnect();
        // Runs right after the disconnection, so the new levels have to reach the client through
        // the reconnect.
        Grow(3);
        Player.Until(() => !API.Connect.Block.IsReconnecting, "The connection was not mended");
        // Asks the building in the scene, not the client's data, because the data could be up to
        // date while the scene still shows the old level. Without a scene or a building, the
        // result is null and the wait goes on.
        Player.Until(
            () => MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(barracks)?.GetLevel() == 3,
            "The city does not show the barracks' new level"
        );
        Picture("city-again");
        // The castle must still answer a tap with its menu after the scene has been brought up to
        // date.
        Player.Tap(Castle);
        Player.Until("BuildFunctionPanel/Root/" + Upgrade);
    }
}
