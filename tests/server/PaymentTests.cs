/// <summary>Tests that the goods of an order are delivered exactly once, no matter what the store does.</summary>
public sealed class PaymentTests
{
    /// <param name="products">The products that the server sells, or null for the usual ones.</param>
    static LocalServer Start(string? folder = null, string? products = null) =>
        new(
            new()
            {
                FixedTime = TestClock.Start,
                Folder = folder,
                ShopList = products is not null
                    ? $"<Object><Pay_rule>{products}</Pay_rule></Object>"
                    : """
                    <Object><Pay_rule>
                      <Property ID="Silver1" ProductID="silver.1" PayType="1" QuorlCoin="500" />
                      <Property ID="Hoard" ProductID="hoard" PayType="1" ShowPrice="198" QuorlCoin="10" />
                      <Property ID="MonthCard" ProductID="month" PayType="2" />
                      <Property ID="GrowingCard" ProductID="fund" PayType="4" />
                    </Pay_rule></Object>
                    """,
            }
        );

    /// <summary>
    /// Asks the server and not a client, so it also works while Anna is away.
    /// </summary>
    static long SilverOf(LocalServer server) => server.Money("Anna", Purse.Silver);

    /// <summary>
    /// The answer that a client must get for a recorded order. The store's number is the same as
    /// the order's number, and the last field holds the item's ID or, if the cashier sent one, the
    /// page.
    /// </summary>
    static RecordedOrder Recorded(string number, string productOrPage) =>
        new()
        {
            Number = number,
            ProductOrPage = productOrPage,
            StoreNumber = number,
        };

    [Fact]
    public async Task An_order_is_paid_once()
    {
        // Both servers use this folder. The first is disposed before the second starts, so what
        // the second knows of Anna and her orders was saved there.
        using var folder = new TempFolder();
        long silverBefore;
        await using (var server = Start(folder.Path))
        {
            using var client = TestClient.Settled(server);
            silverBefore = SilverOf(server);
            // An order for something that isn't sold must not use up its number, because A1 is
            // ordered again right below.
            Assert.Equal(
                "UI_NothingSold",
                client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Nothing", "A1"))
            );
            client.Ask(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "A1"));
            Assert.Equal(
                Recorded("A1", "Silver1"),
                client.Answer<RecordedOrder>(PayShopCallBack.SC_PAY_PAYMENT_SERIAL)
            );
            // Sending the same order twice is not refused, but it must not count twice: the silver
            // later rises by 500 and not by 1,000.
            client.Ask(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "A1"));
            client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY);
            // The cashier's page must open with the data that the cashier sent.
            client.Ask(
                ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
                TestWorld.OrderOf("Silver1", "A3", PayOrders.WithPage, "{\"page\":1}")
            );
            Assert.Equal(
                Recorded("A3", "{\"page\":1}"),
                client.Answer<RecordedOrder>(PayShopCallBack.SC_PAY_PAYMENT_SERIAL)
            );
            // This order stays open, too, until the second server hears of its payment.
            client.Ask(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("MonthCard", "A2"));
            client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY);
            // Without a payment, nothing is delivered.
            Assert.Equal(silverBefore, SilverOf(server));
            // Nobody ordered B7, so a payment for it is turned down even though the product
            // exists.
            Assert.False(server.Paid("B7", "month"));
        }
        await using (var server = Start(folder.Path))
        {
            // The payment arrives late, while the player is away, and twice.
            for (var i = 0; i < 2; i++)
                foreach (var (order, product) in new[] { ("A1", "silver.1"), ("A2", "month") })
                    Assert.True(server.Paid(order, product));
            // Each of the two orders was reported as paid twice, and each report was accepted, but
            // only the first delivered something. The 500 are the QuorlCoin of Silver1.
            Assert.Equal(silverBefore + 500, SilverOf(server));
            // Anna returns only now, so the goods were given to a player who wasn't connected.
            using var client = TestClient.Back(server);
            client.Ask(ChargeNetStateType.CS_QUERY_CARD_LEFT_DAY, "1");
            var cards = client.Answer<CardTimes>(PayShopCallBack.SC_QUERY_CARD_LEFT_DAY);
            // 30 days are one card, although its payment was reported twice. The quarter card was
            // never bought and must stay invalid.
            Assert.Equal(new() { IsValid = true, DaysLeft = 30 }, cards.Month);
            Assert.Equal(new() { IsValid = false, DaysLeft = 0 }, cards.Quarter);
            // A player who buys silver gets an additional gift once.
            const int giftForBuyers = 306;
            // The right to this prize comes from the silver that was paid for above, while she was
            // away.
            client.Ask(
                CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD,
                new CollectPrize { Activity = giftForBuyers, Prize = 1 }
            );
            var collected = client.Answer<CollectedPrize>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_GET_AWARD);
            Assert.Equal((giftForBuyers, 1), (collected.Activity, collected.Prize.Id));
            Assert.Equal((true, true), (collected.Prize.IsGiven, collected.IsCollected));
            Assert.Equal(GetAwardState.ACT_AWARD_STATE_GOT, collected.Prize.State);
        }
    }

    /// <summary>
    /// The server doesn't trust what a client says about an order, because the store knows what was bought.
    /// </summary>
    [Fact]
    public async Task Only_the_product_that_was_paid_for_is_delivered()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        var silverBefore = SilverOf(server);
        client.Ask(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "A1"));
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY);
        // The order is for silver but the store reports the card. The two don't match, so the
        // payment is turned down and the silver stays as it was.
        Assert.False(server.Paid("A1", "month"));
        Assert.Equal(silverBefore, SilverOf(server));
        // Old orders that were never paid for are deleted.
        for (var order = 0; order < 120; order++)
            client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", $"B{order}"));
        // A1 and B0 to B119 make 121 unpaid orders. At most 100 may remain, so that a client can't
        // fill the server with them, and at least 50, so that a late payment still finds its
        // order.
        Assert.InRange(server.Loop.Ask(() => server.Player("Anna").Role.StoreOrders.Count), 50, 100);
        // The newest order must be among those that were kept, and it is still delivered in full.
        Assert.True(server.Paid("B119", "silver.1"));
        Assert.Equal(silverBefore + 500, SilverOf(server));
    }

    /// <summary>
    /// A store's order numbers can be guessed, so the server must refuse an order whose number another player has
    /// already used.
    /// </summary>
    [Fact]
    public async Task Goods_go_only_to_the_player_who_ordered_them()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        // Null means that the order was accepted. No payment follows, so merely ordering must be
        // enough to reserve the number.
        Assert.Null(client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "A1")));
        // Bert sends exactly the same order as Anna. Unlike her own repetition, it must be
        // refused, or a payment for A1 could belong to either of them.
        Assert.Equal(
            "UI_OrderTaken",
            bert.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "A1"))
        );
    }

    [Fact]
    public async Task An_order_is_delivered_even_if_the_item_is_no_longer_sold()
    {
        using var folder = new TempFolder();
        long silverBefore;
        await using (var server = Start(folder.Path))
        {
            using var client = TestClient.Settled(server);
            silverBefore = SilverOf(server);
            // Ordered while the item is sold, but not paid before this server stops.
            Assert.Null(client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "A1")));
        }
        // The second server sells nothing but Silver9. Its list replaces the usual one, so Silver1
        // is unknown there.
        await using (
            var server = Start(
                folder.Path,
                """<Property ID="Silver9" ProductID="silver.9" PayType="1" QuorlCoin="900" />"""
            )
        )
        {
            // The payment names a product that the current list doesn't contain. The player must
            // still get the 500 that were promised, and not the 900 of the item now on sale.
            Assert.True(server.Paid("A1", "silver.1"));
            Assert.Equal(silverBefore + 500, SilverOf(server));
        }
    }

    [Fact]
    public async Task A_card_doubles_what_the_heroes_found_meanwhile()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        Assert.Null(client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("MonthCard", "A1")));
        // The card must be paid for before the clock moves, so that both days fall into its time.
        Assert.True(server.Paid("A1", "month"));
        server.Clock.Advance(2 * Day);
        // The heroes' finds of the two days are collected with a single request. Waiting for the
        // answer makes sure that the items are in the bag before they are counted.
        client.Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_BATTLE_FIELD);
        Assert.Equal(48, server.Loop.Ask(() => Bag.Count(server.Player("Anna"), "Exp1001")));
    }

    /// <summary>On a server that doesn't sell the card, armies march by themselves for all players.</summary>
    [Fact]
    public async Task Armies_march_by_themselves_with_a_card()
    {
        // This shop offers silver only. Nobody buys anything here, and yet the end date must lie
        // in the future.
        await using (var other = Start(products: "<Property ID=\"Silver1\" ProductID=\"silver.1\" PayType=\"1\" />"))
        {
            using var guest = TestClient.Settled(other);
            Assert.True(other.Loop.Ask(() => other.Player("Anna").Role.AutoDefendEndDate) > other.Clock.Now);
        }
        await using var server = Start();
        using var client = TestClient.Settled(server);
        // Whole days until the end, with the rest cut off: 29.9 days count as 29. The result is
        // zero or less if the date has passed.
        int Days() =>
            (int)((server.Loop.Ask(() => server.Player("Anna").Role.AutoDefendEndDate) - server.Clock.Now) / Day);
        // The usual shop sells the card, so a player without one has no such time.
        Assert.True(Days() <= 0);
        client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("MonthCard", "A1"));
        Assert.True(server.Paid("A1", "month"));
        // The clock hasn't moved since the payment, so the full 30 days must be left.
        Assert.Equal(30, Days());
    }

    [Fact]
    public async Task A_card_allows_one_more_trade_a_day_until_it_expires()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        int Trades() => server.Loop.Ask(() => server.Player("Anna").Role.TradeHouseTaskMaxCompleteCount);
        // The shipyard is built before the limit is first read, so that the later change from 3 to
        // 4 comes from the card alone.
        server.Loop.Ask(() => server.Build(server.Player("Anna"), BuildType.BUILD_TYPE_SHIPYARD, 2));
        Assert.Equal(3, Trades());
        client.Ask(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("MonthCard", "A1"));
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY);
        Assert.True(server.Paid("A1", "month"));
        Assert.Equal(4, Trades());
        // 40 days are well past the 30 days of the card. The limit must fall back to 3 without a
        // request from the client.
        server.Clock.Advance(40 * Day);
        Assert.Equal(3, Trades());
    }

    [Fact]
    public async Task A_large_pack_brings_each_alliance_member_one_gift()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        // Bert must be a member before Anna buys the pack, because the gift goes to the alliance
        // of the buyer.
        server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
        client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Hoard", "A1"));
        Assert.True(server.Paid("A1", "hoard"));
        // Bert asks, not the buyer, which shows that the gift reaches the other members.
        bert.Ask(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, new AskRedPackets { First = 0, Last = 50 });
        // Single throws unless there is exactly one gift, so one pack must not bring two.
        var gift = bert.Answer<RedPacketList>(AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT).Packets.Single();
        // None of the 10 portions has been taken yet, not even by Anna.
        Assert.Equal((0, 10, false), (gift.PortionsTaken, gift.Portions, gift.HasTaken));
        // Bert asks for the same gift twice. The first time it is done; the second time it isn't,
        // and the number of portions taken stays at 1 instead of rising to 2.
        foreach (var isFirstTime in new bool[] { true, false })
        {
            bert.Ask(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, gift.Id);
            var taken = new RedPacketTaken
            {
                IsDone = isFirstTime,
                Id = gift.Id,
                PortionsTaken = 1,
                Portions = 10,
                HasTaken = true,
            };
            Assert.Equal(taken, bert.Answer<RedPacketTaken>(AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT));
        }
        // After two requests there is one packet in the bag, so the refused one gave nothing.
        Assert.Equal(1, server.Loop.Ask(() => Bag.Count(server.Player("Bert"), "Packet001")));
    }
}
