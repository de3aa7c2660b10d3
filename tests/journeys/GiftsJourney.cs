/// <summary>
/// The pages of events and gifts: rewards, treasures of the day, wheels of fortune, exchanges and names.
/// </summary>
public sealed class GiftsJourney : ServerJourney
{
    const int Copper = 1;
    const int Silver = 2;

    // The menu of the welfare window, and the places of two pages in it.
    const string WelfareMenu = "WelfarePanel/Left/LeftScroll";
    const int ItemExchange = 1;
    const int CodeWords = 2;

    const string Ticket = "Packet001";

    T Ask<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Anna));

    void Ask(Action<Server.World.Player> change) => Server.Loop.Ask(() => change(Anna));

    long Money(int kind) => Ask(player => Purse.Money(player, kind).Value);

    [Fact]
    public void Treasures_can_be_shuffled_and_activities_bring_rewards()
    {
        BeginNewRole();
        Player.Wait(2);
        ShuffleTheTreasures();
        SendScoutsForAGreatTreasure();
        BuyFromTheStall();
        TakeARewardJustBeforeAReconnect();
    }

    void ShuffleTheTreasures()
    {
        API.UIService.Open<OperationActivityService>(
            new OperationActivityService.Arguments(ActivityKind.SmallTreasures)
        );
        Player.Until("TreasurePart/BtnFree");
        Picture("treasures");
        var places = Places();
        Player.Tap("TreasurePart/BtnFree");
        Player.Until("TreasurePart/BtnCost");
        Assert.NotEqual(places, Places());
        Player.Wait(1);
        Player.Do("key escape");
        Player.Tap("TreasurePart/BtnCost");
        Player.Until("TreasurePart/Notice");
        Player.Do("key escape");
    }

    void SendScoutsForAGreatTreasure()
    {
        // The player has taken a share of the great treasure. Scouts find another one, which costs alliance orders and
        // copper.
        const string order = "AllianceOrder";
        var vault = Ask(player =>
        {
            global::Server.Holdings.Bag.Add(player, order, 6);
            Purse.GiveMoney(player, Copper, 5000);
            var great = Server.World.Only<FrontierPiece>().Treasures.Single(static row => row.Level == 0);
            great.Taken = player.Uid + ",";
            return great;
        });
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.GreatTreasures);
        Player.Tap("BigTreasurePart/BtnSearch");
        Player.Tap("BigTreasureSearchPanel/sure");
        Player.Until(() => Bag(order) == 1, "The scouts did not set out");
        Assert.Equal("", Server.Loop.Ask(() => vault.Taken));
        Picture("treasure-found");
        Player.Do("key escape");
        Player.Wait(0.5);
    }

    void BuyFromTheStall()
    {
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.WeeklyShop);
        Player.Until("WeeklyOfferCell/BtnBuy");
        Picture("stall");
        var silver = Money(Silver);
        Player.TapCell("OperationActivityPanel/LimitShopPart/LoopVerticalScrollRect", 0, "BtnBuy");
        Player.AnswerMessage("Yes");
        Player.Until(() => Money(Silver) == silver - 104, "Nothing was bought");
        Player.Wait(3);
        Picture("stall-sold");
    }

    void TakeARewardJustBeforeAReconnect()
    {
        // After a reconnect, the player must still have the reward, and only once.
        Ask(player =>
        {
            for (var i = 0; i < 3; i++)
                Server.Events.Tell(player, global::Server.GameEvent.FightWon);
        });
        Player.Wait(1);
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.FightsWon);
        Player.Until("ActivityMenuLoopScrollItem/BtnActivity/imgSelected");
        Player.Until("ActivityDetailLoopScrollItem/BtnGo");
        Picture("activity");
        var copper = Money(Copper);
        Player.TapCell("OperationActivityPanel/RightTop/RightScroll", 0, "BtnGo");
        Player.Until(() => Money(Copper) == copper + 1000, "The reward did not arrive");
        Player.Cut();
        Player.Wait(2);
        Picture("activity-taken");
        Assert.Equal(copper + 1000, Money(Copper));
    }

    /// <summary>The wheel turns for a Ticket, and then for silver. The needle must stop at the prize.</summary>
    [Fact]
    public void A_wheel_turns_for_a_ticket_and_for_silver()
    {
        BeginNewRole();
        Ask(player =>
        {
            global::Server.Holdings.Bag.Add(player, Ticket, 1 - global::Server.Holdings.Bag.Count(player, Ticket));
            Purse.GiveMoney(player, Silver, 100 - Purse.Money(player, Silver).Value);
        });
        Player.Wait(2);
        OpenTheWheelAndLookAtAPrize();
        TurnTheWheelForATicket();
        BuyADrawAndLeaveEarly();
        TurnUntilStopped();
        UseUpTheTicketsAndBuyDraws();
    }

    void OpenTheWheelAndLookAtAPrize()
    {
        API.UIService.Open<ItemUsePanelService>(
            new ItemUsePanelService.Arguments(API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(Ticket)!)
        );
        Player.Tap("ItemUsePanel/OnlyOne/BtnLeft");
        Player.Until("Wheel/Page/BtnGo");
        Picture("wheel");
        Player.Tap("Wheel/Circle/Item10/item/imgBg");
        Player.Until("RewardReview/Frame");
        Assert.Null(SceneView.Find("MessagePanel"));
        Picture("wheel-place");
        Player.Do("key escape");
        Player.Wait(0.5);
    }

    /// <summary>The needle must stop at the prize that the server has chosen.</summary>
    void TurnTheWheelForATicket()
    {
        var place = -1;
        void Hear(VarStore args) => place = args.GetInt(7);
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, Hear);
        Player.Tap("Wheel/Page/BtnGo");
        Player.Until(() => Bag(Ticket) == 0, "No ticket was spent");
        Player.Wait(5);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, Hear);
        var needle = SceneView.Find("Wheel/Circle/Arrow")!.Transform;
        var prize = SceneView.Find($"Wheel/Circle/Item{place + 1}")!.Transform;
        Assert.True(
            System.Numerics.Vector3.Dot(
                System.Numerics.Vector3.Transform(System.Numerics.Vector3.UnitY, needle.Rotation),
                System.Numerics.Vector3.Normalize(prize.Position - needle.Position)
            ) > 0.99f,
            $"The needle misses place {place}"
        );
        Player.UntilGone("RewardPanel");
        PutHeroAside();
        Picture("wheel-rests");
    }

    void BuyADrawAndLeaveEarly()
    {
        // One more turn can be bought. A player who leaves before the needle stops gets the prize all the same.
        Player.Until("Wheel/Page/BuyLastNum");
        Player.Tap("Wheel/Page/BtnGo");
        Player.Wait(1);
        Assert.Equal(0, Ask(static player => player.Role.LotteryPurchases.Count)); // a question comes first
        Player.AnswerMessage("Yes");
        Player.Until(() => Ask(static player => player.Role.LotteryPurchases.Count) == 1, "No draw was bought");
        Player.Cut();
        Player.Wait(2);
        Assert.Equal(1, Ask(static player => player.Role.LotteryPurchases.Single().Times));
        Picture("wheel-back");
    }

    void TurnUntilStopped()
    {
        // With many tickets, the wheel keeps turning by itself until the player stops it.
        Ask(player => global::Server.Holdings.Bag.Add(player, Ticket, 120));
        Player.Until("Wheel/Page/AutoBtnGo");
        Player.Wait(5);
        PutHeroAside();
        Player.Tap("Wheel/Page/AutoBtnGo");
        Player.AnswerMessage("Yes");
        Player.Until(() => Bag(Ticket) < 117, "The wheel did not keep turning");
        Picture("wheel-goes-on");
        Player.Tap("Wheel/Circle/Skip");
        Player.Wait(1);
        var left = Bag(Ticket);
        Player.Wait(5);
        Assert.Equal(left, Bag(Ticket));
    }

    void UseUpTheTicketsAndBuyDraws()
    {
        // The wheel uses up the tickets, and buys no turns after the last one. Without any Ticket, it first tells the
        // price of the turns.
        Ask(player =>
        {
            global::Server.Holdings.Bag.Take(player, Ticket, global::Server.Holdings.Bag.Count(player, Ticket) - 2);
            Purse.GiveMoney(player, Silver, 6000);
        });
        PutHeroAside();
        Many();
        Player.Until(() => Bag(Ticket) == 0, "The wheel stopped before all tickets were spent");
        Player.Wait(6);
        PutHeroAside();
        Assert.Equal(1, Ask(Bought));
        Many();
        Player.Until(() => Ask(Bought) == 5, "The draws were not bought");
    }

    static int Bought(Server.World.Player player) => player.Role.LotteryPurchases.Single().Times;

    void Many()
    {
        Player.Tap("Wheel/Page/AutoBtnGo");
        Picture($"wheel-many-{Bag(Ticket)}");
        Player.AnswerMessage("Yes");
    }

    // Closes the window of a hero, in case the wheel has brought one.
    void PutHeroAside()
    {
        if (SceneView.Find("GetHeroCradPanel") is null)
            return;
        Player.Do("key escape");
        Player.UntilGone("GetHeroCradPanel");
    }

    /// <summary>
    /// Collects three gifts in the welfare window: a pack for a hero task, copper for exchanged items, and a letter for
    /// a code word.
    /// </summary>
    [Fact]
    public void Gifts_can_be_collected_in_the_welfare_window()
    {
        BeginNewRole();
        Ask(player =>
        {
            for (var i = 0; i < 5; i++)
                Server.Events.Tell(player, global::Server.GameEvent.Recruited, "Hero3001");
        });
        Player.Wait(2);
        TakeThePackForHeroes();
        ExchangeItemsForCopper();
        EnterACodeWord();
    }

    void TakeThePackForHeroes()
    {
        Player.Tap("WelfareButton");
        Player.Until("HeroWelfareLoopScrollItem/BtnGo");
        Picture("gifts-heroes");
        Player.TapCell("WelfarePanel/HeroWelfare/LoopVerticalScrollRect", 0, "BtnGo");
        Player.Until(() => Bag("HeroPacket") == 1, "The pack did not arrive");
        Player.Wait(3);
        Picture("gifts-heroes-taken");
    }

    void ExchangeItemsForCopper()
    {
        Player.TapCell(WelfareMenu, ItemExchange, "BtnActivity");
        Player.Until("ItemExchangeScrollItem/BtnBuy");
        Picture("gifts-exchange");
        var copper = Money(Copper);
        Player.TapCell("WelfarePanel/ItemExchange/Scroll", 0, "BtnBuy");
        Player.Until(() => Money(Copper) == copper + 1000, "Nothing was exchanged");
        Player.Wait(3);
    }

    void EnterACodeWord()
    {
        Player.TapCell(WelfareMenu, CodeWords, "BtnActivity");
        Player.Until("CDKExchange/BtnGet");
        Player.Tap("CDKExchange/InputField/Input");
        Player.Type("FirstBread");
        Picture("gifts-word");
        Player.Tap("CDKExchange/BtnGet");
        Player.Until(() => Ask(static player => Mails.Box(player).Count) == 2, "The letter did not arrive");
        Picture("gifts-word-said");
    }

    /// <summary>
    /// After a change of name, the player can still log in, and the contacts of others show the new name.
    /// </summary>
    [Fact]
    public void A_name_is_changed_once()
    {
        BeginNewRole();
        Ask(anna =>
        {
            Newcomer.EnsurePlayer(Server, "bert", "Bert");
            return Server.Player("Bert").Role.Contacts.Add(new() { PlayerUid = anna.Uid, PlayerName = anna.Name });
        });
        Player.Wait(2);
        API.UIService.Open<OperationActivityService>();
        Player.Until("OperationActivityPanel");
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.Rename);
        Player.Tap("Rename/InputField/Input");
        Player.Type("Nora");
        Picture("rename");
        Player.Tap("Rename/BtnGet");
        Player.AnswerMessage("Yes");
        Player.Until(static () => API.Role.Name == "Nora", "The name did not change");
        Picture("renamed");
        Player.Cut();
        Player.Wait(2);
        Assert.Equal("Nora", API.Role.Name);
        Assert.Equal("Nora", Server.Loop.Ask(() => Server.Player("Bert").Role.Contacts.Single().PlayerName));
    }

    [Fact]
    public void Growing_armies_are_rewarded()
    {
        BeginNewRole();
        Ask(player =>
        {
            var army = Armies.Led(player).Single();
            foreach (var hero in Armies.HeroesOf(player, army))
                hero.SoldierCount = 450;
            Armies.UpdateTotals(player, army);
        });
        Server.Clock.Advance(1);
        Player.Wait(2);
        Player.Tap("ArmyCntButton");
        Player.Until("ArmyCntActivityPanel/ArmyPart/LoopVerticalScrollRect/Content/ArmyStageItem/Get");
        Picture("muster");
        var copper = Money(Copper);
        Player.TapCell("ArmyCntActivityPanel/ArmyPart/LoopVerticalScrollRect", 0, "Get");
        Player.Until(() => Money(Copper) == copper + 250, "The reward did not arrive");
        Player.Wait(3);
        Picture("muster-taken");
    }

    int Bag(string item) => Ask(player => global::Server.Holdings.Bag.Count(player, item));

    string Places() =>
        Server.Loop.Ask(() =>
            string.Join(' ', Server.World.Only<FrontierPiece>().Treasures.Select(static row => $"{row.X},{row.Y}"))
        );
}
