using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Xml.Serializer;
using Server;
using Server.Features;

/// <summary>Ships sail for a trade house, and bring home a gain.</summary>
public sealed class TradeJourney : LongJourney
{
    const int Shipyard = 55, OpenSea = 2, Merchant = 2;
    const string Orders = "RedeployPanel/UI/SubGo/btns/Button_", Sail = Orders + "62", Trade = Orders + "63", Pay = Orders + "64";
    const string Answer = "CDialogPanel/FF/DialogArea/ChosenScroll/Content";

    static WorldMapManager Map => WorldMapManager.Instance;
    static TradeHouseTaskData? Order => API.DataService.Get<VivuzovedTradeDataService>()!.tradeHouseTaskRecord.Data.FirstOrDefault();
    static VivuzovedTradeDataService.TaskState State => Order?.TaskState ?? 0;

    static long Copper(LocalServer server) => server.Loop.Ask(() => Purse.Money(server.World.Players.Single(), Purse.Copper).Long("value"));

    /// <summary>A shipyard, and an army that may sail. Copper comes later.</summary>
    static void Equip(LocalServer server) => server.Loop.Ask(() =>
    {
        var player = server.World.Players.Single();
        player.Own(Schema.CityOwner).Single().Table("BuildingIndexRec").Add(("chunk id", Shipyard), ("area id", 1), ("building type", Shipyard), ("level", OpenSea));
        server.Events.Tell(player, GameEvent.Built, Shipyard, OpenSea);
        var army = Armies.Led(player).Single();
        foreach (var (hero, position) in ((string, int)[])[("Hero4001", 4), ("Hero4002", 5)])
        {
            Heroes.Recruit(player, hero);
            Armies.Join(player, army, player.Own(Schema.HeroOwner).Last(), position);
        }
        foreach (var hero in Armies.HeroesOf(player, army)) (hero["SoldierCount"], hero["AssistJob"], hero["Policy"]) = (hero.Int("SoldierCountMax"), Merchant, 120f);
        Armies.Recount(player, army);
        return true;
    });

    static void Open(Driver player, DTradeHouseBaseDataInfo house)
    {
        player.Until(() => Map.InitedView && SceneView.Find("LoadingPanel") == null, "The map did not open");
        Map.OnWorldMapGotoPos(house.PosX, house.PosZ, showRedeployPanel: false);
        player.Wait(3);
        var at = Map.TileMap!.mCamera.ToScreen(Map.TileMap.GetWorldPosByData(house.PosX, house.PosZ));
        Hand.Drag(new(at.X, at.Y), new(at.X, at.Y), 1);
        player.Until("RedeployPanel");
        player.Wait(1);
    }

    /// <summary>Taps the first row of a list, or a button there.</summary>
    static void First(string list, string? button = null)
    {
        var row = SceneView.Find(list)!.Transform[0];
        Hand.Tap((button is null ? row : row.Find(button)!).Owner);
    }

    /// <summary>Until the fleet that sails now has arrived.</summary>
    static void Arrive(Driver player)
    {
        var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID().Single();
        player.Later(Math.Max(1, army.PredictTime - GameTime.GetServerTimestamp + 1));
    }

    [Fact]
    public void A_fleet_comes_back_with_a_gain_and_finds_its_lord_after_a_restart()
    {
        int id;
        long before;
        using (var game = Start())
        {
            var (player, server) = (game.Player, game.Player.Server!);
            Newcomer.Arrive(player);
            Equip(server);
            Newcomer.EnterCity(player);
            API.GoToTools.GoToBuilding(Shipyard);
            player.Wait(2);
            Picture("trade-shipyard");
            player.Tap("Build_55_55");
            player.Until("BuildFunctionPanel/Root");
            player.Wait(0.5);
            Picture("trade-shipyard-menu");
            player.Tap("Func_20_2/Bg");
            player.Until("SeaborneTradePanel/FF/GPList/GPScroll/Content/SeaborneTradeTaskCell/BtnFun");
            player.Wait(1);
            Picture("trade-harbours");
            First("SeaborneTradePanel/FF/GPList/GPScroll/Content", "BtnFun");
            player.Until(() => API.Scene.CurSceneType == SceneType.MainScene, "It does not lead to the map");
            player.Wait(3);
            Picture("trade-harbour");
            var house = API.Serial.GetXmlSerializer<DTradeHouseBaseDataSer>()!.GetData()!.OrderBy(house => IntVector2.Distance(Map.CurDataCoord, new(house.PosX, house.PosZ))).First();
            id = house.TradeID;

            Open(player, house);
            Picture("trade-tile");
            player.Tap(Sail);
            player.Until("ChooseArmyLoopScrollItem/Click");
            player.Wait(1);
            Picture("trade-army");
            player.Tap("ChooseArmyLoopScrollItem/Click");
            player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng2");
            player.Wait(1);
            player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng2");
            player.Wait(1);
            if (SceneView.Find("MessagePanel/hideNode/Bg/Yes") is not null) player.Tap("MessagePanel/hideNode/Bg/Yes");
            player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The fleet does not put to sea");
            Arrive(player);

            Open(player, house);
            player.Tap(Trade);
            player.Until(Answer);
            player.Wait(2);
            Picture("trade-talk");
            First(Answer, "Button");
            player.Until("BoursePanel/FF/GPList/GPScroll/Content/BourseTaskCell/TakeBtn");
            player.Wait(1);
            Picture("trade-orders");
            First("BoursePanel/FF/GPList/GPScroll/Content", "TakeBtn");
            player.Until("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng2");
            player.Wait(1);
            Picture("trade-sure");
            player.Tap("ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng2");
            player.Wait(1);
            if (SceneView.Find("MessagePanel/hideNode/Bg/Yes") is not null) player.Tap("MessagePanel/hideNode/Bg/Yes");
            player.Until(() => State == VivuzovedTradeDataService.TaskState.TH_TASK_STATE_SRC_TO_DST && SceneView.Find("BoursePanel") == null, "Nobody took the order");
            player.Wait(2);
            Picture("trade-sails");
            // It is poor, so the fleet has to wait for its goods.
            Arrive(player);
            player.Until(() => State == VivuzovedTradeDataService.TaskState.TH_TASK_STATE_NO_MONEY, "The fleet does not wait");
            before = Copper(server);
        }

        using var again = Start();
        var (lord, world) = (again.Player, again.Player.Server!);
        Newcomer.Arrive(lord);
        lord.Until(() => State == VivuzovedTradeDataService.TaskState.TH_TASK_STATE_NO_MONEY, "The fleet is forgotten");
        world.Loop.Ask(() => { Purse.GiveMoney(world.World.Players.Single(), Purse.Copper, 20_000); return true; });
        var waits = TradeHouse(Order!.TargetTradeID);
        Open(lord, waits);
        lord.Tap(Pay);
        lord.Until("BourseRepayPanel/SubPanel/PayBtn");
        lord.Wait(1);
        Picture("trade-pay");
        lord.Tap("BourseRepayPanel/SubPanel/PayBtn");
        lord.Until(() => State == VivuzovedTradeDataService.TaskState.TH_TASK_STATE_DST_TO_SRC && SceneView.Find("BourseRepayPanel") == null, "The fleet does not sail back");
        Arrive(lord);

        Open(lord, TradeHouse(id));
        lord.Tap(Trade);
        lord.Until(Answer);
        lord.Wait(2);
        Picture("trade-back");
        First(Answer, "Button");
        lord.Until("EquipLotteryPanel/ItemScroll/Content/EquipLotteryCell/Box");
        lord.Until(() => State == VivuzovedTradeDataService.TaskState.TH_TASK_STATE_CAN_GET_REWARD, "Nobody unloads the ship");
        lord.Wait(1);
        Assert.True(Order!.ActualProfit > 0);
        Assert.Equal(before + 20_000 + Order.ActualProfit, Copper(world));
        First("EquipLotteryPanel/ItemScroll/Content", "Box");
        lord.Until(() => Order is { ObtainRewardCount: 1 }, "The box stays shut");
        lord.Wait(1.5);
        Picture("trade-box");
        lord.Tap("EquipLotteryPanel/Area/Close");
        lord.Until(() => Order is null, "The trade does not end");
        Assert.Equal(1, API.Role.TradeHouseTaskCompleteCount);
    }

    static DTradeHouseBaseDataInfo TradeHouse(int id) => API.Serial.GetXmlSerializer<DTradeHouseBaseDataSer>()!.GetByTradeID(id)!;
}
