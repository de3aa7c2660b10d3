using System.Numerics;

/// <summary>
/// The pages of events and gifts: rewards, treasures of the day, wheels of fortune, exchanges and names.
/// </summary>
public sealed class GiftsJourney : ServerJourney
{
    // The menu of the welfare window, and the places of two pages in it.
    const string WelfareMenu = "WelfarePanel/Left/LeftScroll";
    const int ItemExchange = 1;
    const int CodeWords = 2;

    const string Ticket = "Packet001";

    long Money(CapitalType kind) => Server.Money("Anna", kind);

    [Fact]
    public void Treasures_can_be_shuffled_and_activities_bring_rewards()
    {
        BeginNewRole();
        Player.Wait(2);
        GoToATreasure();
        ShuffleTheTreasures();
        SendScoutsForAGreatTreasure();
        BuyFromTheStall();
        TakeARewardJustBeforeAReconnect();
    }

    static void OpenSmallTreasures() =>
        API.UIService.Open<OperationActivityService>(
            new OperationActivityService.Arguments(ActivityKind.SmallTreasures)
        );

    void GoToATreasure()
    {
        OpenSmallTreasures();
        Player.TapCell("OperationActivityPanel/TreasurePart/LoopVerticalScrollRect", 0, "Go");
        Player.Until("WorldTreasurePanel");
        Player.CloseAllWindows();
    }

    void ShuffleTheTreasures()
    {
        OpenSmallTreasures();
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
        var vault = Server.Loop.Ask(() =>
        {
            Bag.Add(Anna, order, 6);
            Purse.GiveMoney(Anna, Purse.Copper, 5000);
            var great = Server.World.Only<FrontierPiece>().Treasures.Single(static row => row.Level == 0);
            great.Taken = Anna.Uid + ",";
            return great;
        });
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.GreatTreasures);
        Player.Tap("BigTreasurePart/BtnSearch");
        Player.Tap("BigTreasureSearchPanel/sure");
        Player.Until(() => CountOf(order) == 1, "The scouts did not set out");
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
        var silver = Money(Purse.Silver);
        Player.TapCell("OperationActivityPanel/LimitShopPart/LoopVerticalScrollRect", 0, "BtnBuy");
        Player.AnswerMessage("Yes");
        Player.Until(() => Money(Purse.Silver) == silver - 104, "Nothing was bought");
        Player.Wait(3);
        Picture("stall-sold");
    }

    void TakeARewardJustBeforeAReconnect()
    {
        // After a reconnect, the player must still have the reward, and only once.
        Server.Loop.Ask(() =>
        {
            for (var i = 0; i < 3; i++)
                Server.Events.Tell(Anna, GameEvent.FightWon);
        });
        Player.Wait(1);
        API.UIService.Running<OperationActivityService>()!.Select(ActivityKind.FightsWon);
        Player.Until("ActivityMenuLoopScrollItem/BtnActivity/imgSelected");
        Player.Until("ActivityDetailLoopScrollItem/BtnGo");
        Picture("activity");
        var copper = Money(Purse.Copper);
        Player.TapCell("OperationActivityPanel/RightTop/RightScroll", 0, "BtnGo");
        Player.Until(() => Money(Purse.Copper) == copper + 1000, "The reward did not arrive");
        Player.Cut();
        Player.Wait(2);
        Picture("activity-taken");
        Assert.Equal(copper + 1000, Money(Purse.Copper));
    }

    /// <summary>The wheel turns for a Ticket, and then for silver. The needle must stop at the prize.</summary>
    [Fact]
    public void A_wheel_turns_for_a_ticket_and_for_silver()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Bag.Add(Anna, Ticket, 1 - Bag.Count(Anna, Ticket));
            Purse.GiveMoney(Anna, Purse.Silver, 100 - Purse.Money(Anna, Purse.Silver).Value);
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
        const int placeIndex = 7; // the position of the prize's place in the message
        var place = -1;
        void Hear(VarStore message) => place = message.GetInt(placeIndex);
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, Hear);
        Player.Tap("Wheel/Page/BtnGo");
        Player.Until(() => CountOf(Ticket) == 0, "No ticket was spent");
        Player.Wait(5);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, Hear);
        var needle = SceneView.Find("Wheel/Circle/Arrow")!.Transform;
        var prize = SceneView.Find($"Wheel/Circle/Item{place + 1}")!.Transform;
        Assert.True(
            Vector3.Dot(
                Vector3.Transform(Vector3.UnitY, needle.Rotation),
                Vector3.Normalize(prize.Position - needle.Position)
            ) > 0.99f,
            $"The needle misses place {place}"
        );
        Player.UntilGone("RewardPanel");
        CloseHeroCard();
        Picture("wheel-rests");
    }

    void BuyADrawAndLeaveEarly()
    {
        // One more turn can be bought. A player who leaves before the needle stops gets the prize all the same.
        Player.Until("Wheel/Page/BuyLastNum");
        Player.Tap("Wheel/Page/BtnGo");
        Player.Wait(1);
        Assert.Equal(0, Server.Loop.Ask(() => Anna.Role.LotteryPurchases.Count)); // the player is asked first
        Player.AnswerMessage("Yes");
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.LotteryPurchases.Count) == 1, "No draw was bought");
        Player.Cut();
        Player.Wait(2);
        Assert.Equal(1, Server.Loop.Ask(() => Anna.Role.LotteryPurchases.Single().Times));
        Picture("wheel-back");
    }

    void TurnUntilStopped()
    {
        // With many tickets, the wheel keeps turning by itself until the player stops it.
        Server.Loop.Ask(() => Bag.Add(Anna, Ticket, 120));
        Player.Until("Wheel/Page/AutoBtnGo");
        Player.Wait(5);
        CloseHeroCard();
        Player.Tap("Wheel/Page/AutoBtnGo");
        Player.AnswerMessage("Yes");
        Player.Until(() => CountOf(Ticket) < 117, "The wheel did not keep turning");
        Picture("wheel-goes-on");
        Player.Tap("Wheel/Circle/Skip");
        Player.Wait(1);
        var left = CountOf(Ticket);
        Player.Wait(5);
        Assert.Equal(left, CountOf(Ticket));
    }

    void UseUpTheTicketsAndBuyDraws()
    {
        // The wheel uses up the tickets, and buys no turns after the last one. Without any Ticket, it first tells the
        // price of the turns.
        Server.Loop.Ask(() =>
        {
            Bag.Take(Anna, Ticket, Bag.Count(Anna, Ticket) - 2);
            Purse.GiveMoney(Anna, Purse.Silver, 6000);
        });
        CloseHeroCard();
        TurnManyTimes();
        Player.Until(() => CountOf(Ticket) == 0, "The wheel stopped before all tickets were spent");
        Player.Wait(6);
        CloseHeroCard();
        Assert.Equal(1, Server.Loop.Ask(() => Bought(Anna)));
        TurnManyTimes();
        Player.Until(() => Server.Loop.Ask(() => Bought(Anna)) == 5, "The draws were not bought");
    }

    static int Bought(Server.World.Player player) => player.Role.LotteryPurchases.Single().Times;

    /// <summary>Lets the wheel turn until all tickets are used, or buys several turns.</summary>
    void TurnManyTimes()
    {
        Player.Tap("Wheel/Page/AutoBtnGo");
        Picture($"wheel-many-{CountOf(Ticket)}");
        Player.AnswerMessage("Yes");
    }

    /// <summary>Closes the window of a hero, in case the wheel has brought one.</summary>
    void CloseHeroCard()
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
        Server.Loop.Ask(() =>
        {
            for (var i = 0; i < 5; i++)
                Server.Events.Tell(Anna, GameEvent.Recruited, "Hero3001");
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
        Player.Until(() => CountOf("HeroPacket") == 1, "The pack did not arrive");
        Player.Wait(3);
        Picture("gifts-heroes-taken");
    }

    void ExchangeItemsForCopper()
    {
        Player.TapCell(WelfareMenu, ItemExchange, "BtnActivity");
        Player.Until("ItemExchangeScrollItem/BtnBuy");
        Picture("gifts-exchange");
        Player.TapCell("WelfarePanel/ItemExchange/Scroll", 0, "PropItem/item/imgBg");
        // An answer of the server refreshes the page, but the contents of the offer stay open.
        Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST);
        Player.Wait(1);
        Player.Tap("WelfarePanel/ItemExchange/RewardReview/Frame/btnClose");
        var copper = Money(Purse.Copper);
        Player.TapCell("WelfarePanel/ItemExchange/Scroll", 0, "BtnBuy");
        Player.Until(() => Money(Purse.Copper) == copper + 1000, "Nothing was exchanged");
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
        Player.Until(() => Server.Loop.Ask(() => Mails.Box(Anna).Count) == 2, "The letter did not arrive");
        Picture("gifts-word-said");
    }

    /// <summary>
    /// After a change of name, the player can still log in, and the contacts of others show the new name.
    /// </summary>
    [Fact]
    public void A_name_is_changed_once()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Newcomer.EnsurePlayer(Server, "bert", "Bert");
            return Server.Player("Bert").Role.Contacts.Add(new() { PlayerUid = Anna.Uid, PlayerName = Anna.Name });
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
        Server.Arm("Anna", 450);
        Server.Clock.Advance(1);
        Player.Wait(2);
        Player.Tap("ArmyCntButton");
        Player.Until("ArmyCntActivityPanel/ArmyPart/LoopVerticalScrollRect/Content/ArmyStageItem/Get");
        Picture("muster");
        var copper = Money(Purse.Copper);
        Player.TapCell("ArmyCntActivityPanel/ArmyPart/LoopVerticalScrollRect", 0, "Get");
        Player.Until(() => Money(Purse.Copper) == copper + 250, "The reward did not arrive");
        Player.Wait(3);
        Picture("muster-taken");
    }

    int CountOf(string item) => Server.Loop.Ask(() => Bag.Count(Anna, item));

    string Places() =>
        Server.Loop.Ask(() =>
            string.Join(' ', Server.World.Only<FrontierPiece>().Treasures.Select(static row => $"{row.X},{row.Y}"))
        );
}
