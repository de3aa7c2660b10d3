using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Xml.Serializer;

/// <summary>Ships sail to a trade house, and bring home a profit.</summary>
public sealed class TradeJourney : LongJourney
{
    const int Shipyard = 55;
    const int OpenSea = 2;
    const HeroAssistDef.AssistJobType Merchant = HeroAssistDef.AssistJobType.AJT_MERCHANT;
    const int Budget = 20_000;

    // The player's answers at a trade house, by their index in the list.
    const int FirstAnswer = 0;
    const int Errand = 1;
    const int Exchange = 2;

    const string Answers = "CDialogPanel/FF/DialogArea/ChosenScroll/Content";
    const string Yes = "MessagePanel/hideNode/Bg/Yes";

    static WorldMapManager Map => WorldMapManager.Instance;
    static TradeHouseTaskData? Order =>
        API.DataService.Running<VivuzovedTradeDataService>()!.tradeHouseTaskRecord.Data.FirstOrDefault();
    static TradeStage State => Order?.TaskState ?? 0;

    static long Copper(LocalServer server) =>
        server.Loop.Ask(() => Purse.Money(server.World.Players.Single(), Purse.Copper).Value);

    /// <summary>Gives the player a shipyard and an army that may sail, but no copper for the goods.</summary>
    static void PrepareFleet(LocalServer server) =>
        server.Loop.Ask(() =>
        {
            var player = server.World.Players.Single();
            server.Build(player, BuildType.BUILD_TYPE_SHIPYARD, OpenSea);
            var army = Armies.Led(player).Single();
            player.FillFirstArmy();
            foreach (var hero in Armies.HeroesOf(player, army))
            {
                (hero.SoldierCount, hero.AssistJob, hero.Policy) = (hero.SoldierCountMax, Merchant, 120f);
                hero.ProfessionSkills.Add(new() { SkillId = Common.MerchantSkills.Salesmanship, Level = 1 });
            }
            Armies.UpdateTotals(player, army);
        });

    /// <summary>Opens the card of a trade house on the map.</summary>
    static void OpenCard(Driver player, int house)
    {
        var row = Tables.Get<DTradeHouseBaseDataSer>()!.GetByTradeID(house)!;
        player.Until(() => Map.InitedView && SceneView.Find("LoadingPanel") == null, "The map did not open");
        player.ShowTile(row.PosX, row.PosZ);
        player.TapTile(row.PosX, row.PosZ);
        player.Until("RedeployPanel");
    }

    /// <summary>Taps a button in a row of a list, usually the first.</summary>
    static void TapInRow(string list, string button, int row = 0) =>
        Hand.Tap(SceneView.Find(list)!.Transform[row].Find(button)!.Owner);

    static void TalkToKeeper(Driver player)
    {
        player.TapCommand(TileCommand.Trade);
        player.Until(Answers);
    }

    static void GiveAnswer(Driver player, int answer)
    {
        TapInRow(Answers, "Button", answer);
        player.Wait(2.5);
    }

    static void SetSail(Driver player)
    {
        player.Tap(Driver.SendButton);
        player.Wait(1);
        // A long route needs a confirmation.
        if (SceneView.Find(Yes) is not null)
            player.Tap(Yes);
        player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The fleet did not set sail");
    }

    /// <summary>Lets the time pass until the fleet has arrived.</summary>
    static void WaitForArrival(Driver player)
    {
        player.Wait(2);
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies().Single();
        player.SkipTime(TimeSpan.FromSeconds(Math.Max(1, army.PredictTime - GameTime.GetServerTimestamp + 1)));
    }

    [Fact]
    public void A_fleet_comes_back_with_a_gain_and_finds_its_lord_after_a_restart()
    {
        int house;
        using (var game = Start())
        {
            var player = game.Player;
            var server = game.Player.Server!;
            Newcomer.Arrive(player);
            PrepareFleet(server);
            house = FindHarbour(player);
            SailTo(player, house);
            ReconnectInHarbour(player);
            RunErrand(player, house);
            TakeOrder(player, house);
            // The player spends all copper in the meantime, so the fleet has to wait before it can buy its goods.
            server.Loop.Ask(() =>
                Purse.PayMoney(
                    server.World.Players.Single(),
                    Purse.Copper,
                    Purse.Money(server.World.Players.Single(), Purse.Copper).Value
                )
            );
            WaitForArrival(player);
            player.Until(() => State == TradeStage.LacksCopper, "The fleet does not wait for copper");
        }
        using (var game = Start())
        {
            Newcomer.Arrive(game.Player);
            game.Player.Until(() => State == TradeStage.LacksCopper, "The waiting fleet is missing after the restart");
            BuyGoods(game.Player);
            WaitForArrival(game.Player);
            Unload(game.Player, house);
            // The same fleet can take the keeper's next errand.
            TalkToKeeper(game.Player);
            GiveAnswer(game.Player, Errand);
            GiveAnswer(game.Player, FirstAnswer);
            Assert.Contains(
                API.DataService.Running<VivuzovedTradeDataService>()!.mTradeHouseNewTaskUIDRec.Data,
                static errand => errand.TaskID > 0
            );
        }
    }

    void SailTo(Driver player, int house)
    {
        OpenCard(player, house);
        Picture("trade-tile");
        player.TapCommand(TileCommand.SailThere);
        player.Until("ChooseArmyLoopScrollItem/Click");
        Picture("trade-army");
        player.Tap("ChooseArmyLoopScrollItem/Click");
        SetSail(player);
        WaitForArrival(player);
    }

    /// <summary>After a reconnect, the same fleet is still in the harbour, with its soldiers.</summary>
    static void ReconnectInHarbour(Driver player)
    {
        player.Cut();
        player.Until(
            static () =>
                API.DataService.Running<ArmyPosRecordService>()!.ArmyDatas
                    is [{ strGeneralConfigID.Length: > 0, soldierTypes.Length: > 0 }],
            "The fleet has no soldiers after the reconnect"
        );
        player.Until(
            static () => SceneView.Find("Watch/Soldiers")?.Transform.Count > 1,
            "The map does not show the fleet's soldiers"
        );
        Assert.Equal(
            API.Text.GetUIString("Army_InHarbour"),
            API.DataService.Running<ArmyInfoService>()!.GetArmies().Single().StateText
        );
    }

    /// <summary>Goes from the shipyard to the nearest trade house, and returns its id.</summary>
    int FindHarbour(Driver player)
    {
        const string harbours = "SeaborneTradePanel/FF/GPList/GPScroll/Content";
        Newcomer.EnterCity(player);
        API.GoToTools.GoToBuilding(Shipyard);
        player.Wait(2);
        ClickInMenu(player, Building(BuildType.BUILD_TYPE_SHIPYARD, Shipyard), TradeAtSea);
        player.Until(harbours + "/SeaborneTradeTaskCell/BtnFun");
        Picture("trade-harbours");
        TapInRow(harbours, "BtnFun");
        player.Until(() => In(SceneType.MainScene), "The shipyard did not lead to the map");
        player.Wait(3);
        return Tables
            .Get<DTradeHouseBaseDataSer>()!
            .GetData()!
            .MinBy(static house => IntVector2.Distance(Map.CurDataCoord, new(house.PosX, house.PosZ)))!
            .TradeID;
    }

    /// <summary>The time that the fleet needs to reach the house where it buys the goods, in seconds.</summary>
    long secondsToHouse;

    const int ToleranceSeconds = 60;

    /// <summary>Does an errand for the keeper of the house: the ship takes something to another house.</summary>
    void RunErrand(Driver player, int house)
    {
        OpenCard(player, house);
        TalkToKeeper(player);
        Picture("trade-talk");
        GiveAnswer(player, Errand);
        Picture("trade-errand");
        GiveAnswer(player, FirstAnswer);
        player.Tap("CDialogPanel/FF/Close");
        WaitForArrival(player);
        WaitForArrival(player);

        // The main screen shows that the errand is done, and leads back to the house.
        var copperBefore = Copper(player.Server!);
        player.Tap("Tipper/TaskTips/Item2/bg");
        player.Until(Answers);
        GiveAnswer(player, Errand);
        Picture("trade-errand-done");
        GiveAnswer(player, FirstAnswer);
        Assert.True(Copper(player.Server!) > copperBefore);
        Picture("trade-errand-paid");
        player.Tap("FullRewardPanel/RewardArea/BtnSure");
        player.Tap("CDialogPanel/FF/Close");
        player.Wait(1);
    }

    void TakeOrder(Driver player, int house)
    {
        const string orders = "BoursePanel/FF/GPList/GPScroll/Content";
        OpenCard(player, house);
        TalkToKeeper(player);
        GiveAnswer(player, Exchange);
        Picture("trade-exchange");
        player.Tap("TradeExchangePanel/Close");
        player.Wait(1);
        TalkToKeeper(player);
        GiveAnswer(player, FirstAnswer);
        player.Until(orders + "/BourseTaskCell/TakeBtn");
        Picture("trade-orders");
        TapInRow(orders, "TakeBtn");
        SetSail(player);
        player.Until(
            () => State == TradeStage.SailingOut && SceneView.Find("BoursePanel") == null,
            "The trade order was not taken"
        );
        player.Until(() => Order!.TaskEndTime > 0, "The fleet did not sail");
        secondsToHouse = Order!.TaskEndTime - GameTime.GetServerTimestamp;
        Assert.Equal(house, Order!.SrcTradeID);
    }

    void BuyGoods(Driver player)
    {
        const string buy = "BourseRepayPanel/SubPanel/PayBtn";
        // The shipyard shows where the fleet is waiting.
        API.UIService.Open<SeaborneTradePanelService>();
        player.Until(
            static () => Shows("SeaborneTradePanel", "Your fleet waits here"),
            "The shipyard does not show where the fleet is waiting"
        );
        Picture("trade-waits");
        API.UIService.Close<SeaborneTradePanelService>();
        player.Server!.Loop.Ask(() =>
        {
            Purse.GiveMoney(player.Server.World.Players.Single(), Purse.Copper, Budget);
            return true;
        });
        OpenCard(player, Order!.TargetTradeID);
        player.TapCommand(TileCommand.BuyGoods);
        player.Until(buy);
        Picture("trade-pay");
        player.Tap(buy);
        player.Until(
            () => State == TradeStage.SailingBack && SceneView.Find("BourseRepayPanel") == null,
            "The fleet did not sail back"
        );
        // The player was told how long the whole voyage takes, so the way back must take as long as the way there.
        Assert.InRange(
            Order.TaskEndTime - GameTime.GetServerTimestamp,
            secondsToHouse - ToleranceSeconds,
            secondsToHouse + ToleranceSeconds
        );
    }

    void Unload(Driver player, int house)
    {
        const string boxes = "EquipLotteryPanel/ItemScroll/Content";
        OpenCard(player, house);
        TalkToKeeper(player);
        Picture("trade-back");
        GiveAnswer(player, FirstAnswer);
        player.Until(boxes + "/EquipLotteryCell/Box");
        player.Until(() => State == TradeStage.Sold, "The ship was not unloaded");
        Assert.True(Order!.ActualProfit > 0);
        Assert.Equal(Budget + Order.ActualProfit, Copper(player.Server!));
        TapInRow(boxes, "Box");
        player.Until(() => Order is { ObtainRewardCount: 1 }, "The box was not opened");
        Picture("trade-box");
        player.Tap("EquipLotteryPanel/Area/Close");
        player.Until(() => Order is null, "The trade did not end");
        Assert.Equal(1, API.Role.TradesToday);
    }
}
