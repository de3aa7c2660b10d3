/*
 * Checks that players get rewards once and pay the right price for them, by playing against a real
 * local server. Open starts servers on one folder, so a second server in the same test finds what
 * the first one saved. The table of gifts drives one theory: each entry earns its gift and
 * requests it, and Wealth, a text of the player's belongings before and after, shows whether
 * anything was paid. The remaining tests cover gift codes, the lottery wheel and the hours of
 * double treasure.
 */
using Server.World;

/// <summary>
/// Tests that rewards are given exactly once, even when the answer is lost, the day changes or the server restarts.
/// </summary>
public sealed class GiftTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each has its own folder and no case sees
    /// another's saved gifts.
    /// </summary>
    readonly TempFolder folder = new();

    /// <summary>
    /// The clock starts at the same noon each time, also after a restart, so a restart alone
    /// doesn't bring a new day.
    /// </summary>
    LocalServer Open() => new(new() { FixedTime = TestClock.Noon, Folder = folder.Path });

    /// <summary>Returns everything that a gift could change, as text.</summary>
    static string Wealth(LocalServer server) =>
        server.Loop.Ask(() =>
        {
            var player = server.Player("Anna");
            // The spaces keep the numbers apart: without them, 1 and 23 would read the same as 12
            // and 3. The count of letters is included because a gift may come by mail.
            return string.Join(
                ' ',
                [
                    .. new[] { Purse.Copper, Purse.Silver }.Select(kind => Purse.Money(player, kind).Value),
                    .. Enumerable.Range(1, Purse.Kinds).Select(kind => Purse.Resource(player, kind)),
                    player.Own<Hero>().Count,
                    player.Own<Material>().Sum(static card => card.Amount),
                    Mails.Box(player).Count,
                ]
            );
        });

    /// <summary>
    /// Tells the event several times over, which differs from one event with a larger amount: hero
    /// welfare is earned by five events of 1 each.
    /// </summary>
    static void Tell(LocalServer server, GameEvent what, string id, int amount, int times = 1) =>
        server.Loop.Ask(() =>
        {
            for (var i = 0; i < times; i++)
                server.Events.Tell(server.Player("Anna"), what, id, amount);
        });

    /// <summary>
    /// For each gift: how to earn it, how to request it, and whether it can be earned again the next day. The values of
    /// a request say which gift the player wants.
    /// </summary>
    static readonly Dictionary<
        string,
        (Action<LocalServer> Earn, (Order Order, object[] Values) Request, bool EachDay)
    > gifts = new()
    {
        ["army strength"] = (
            static server => server.Loop.Ask(() => server.Player("Anna").Role.ArmyStrength = 250),
            (CS_ARMY_REWARD.CS_ARMY_REWARD_GET, [1004]),
            false
        ),
        ["thanks for following"] = (
            static server =>
                server.Loop.Ask(() => server.Player("Anna").Role.FacebookShare = FollowerGiftState.CanCollect),
            (CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_GET, []),
            false
        ),
        ["hero welfare"] = (
            static server => Tell(server, GameEvent.Recruited, "Hero3001", amount: 1, times: 5),
            (HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_GET_REWARD, [1]),
            false
        ),
        ["week's activity"] = (
            static server => Tell(server, GameEvent.Spent, Currencies.Silver, amount: 60),
            (CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD, [301, 1]),
            false
        ),
        ["day's activity"] = (
            static server => Tell(server, GameEvent.Vitality, "", amount: 20),
            (CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD, [304, 1]),
            true
        ),
        ["exchange"] = (
            static server =>
                server.Loop.Ask(() =>
                {
                    // Pays takes its first look at the wealth only after this has run, so these
                    // goods aren't mistaken for the gift.
                    Purse.GiveMoney(server.Player("Anna"), Purse.Copper, 50_000);
                    Purse.GiveBeyondLimit(server.Player("Anna"), (int)ResType.RESOURCE_TYPE_METAL, 50_000);
                }),
            (new Order(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_EXCHANGE), [5]),
            true
        ),
        ["stall of the week"] = (
            static server => server.Loop.Ask(() => Purse.GiveMoney(server.Player("Anna"), Purse.Silver, 5000)),
            (ChargeNetStateType.CS_BUY_PLUS_ITEM, ["1", 6, 1]),
            false
        ),
    };

    /// <summary>
    /// The names serve as test data because the entries hold delegates, which a test runner can't
    /// list by value. A new entry in the table is tested without further changes.
    /// </summary>
    public static TheoryData<string> Gifts => [.. gifts.Keys];

    [Theory]
    [MemberData(nameof(Gifts))]
    public async Task A_gift_is_paid_once(string gift)
    {
        var (earn, request, eachDay) = gifts[gift];
        // The block's end stops the first server before the next one opens the same folder.
        await using (var server = Open())
        {
            using var client = TestClient.Settled(server);
            // Set the money to 0 directly, because spending it would count as earning a gift.
            foreach (var money in new[] { Purse.Copper, Purse.Silver })
                server.Loop.Ask(() => Purse.Money(server.Player("Anna"), money).Value = 0L);
            Assert.False(Pays(server, client), "The gift was given too early");
            earn(server);
            Assert.True(Pays(server, client));
            Assert.False(Pays(server, client), "The gift was given twice");
        }
        // The answer was lost, and the server has restarted.
        await using (var server = Open())
        {
            // Back returns as the player who was saved, where Settled would begin a new one.
            using var client = TestClient.Back(server);
            Assert.False(Pays(server, client), "The gift was given again after a restart");
            server.Clock.Advance(Day);
            // Gifts that come only once are requested on the new day without being earned again,
            // and must bring nothing.
            if (eachDay)
                earn(server);
            Assert.Equal(eachDay, Pays(server, client));
        }

        bool Pays(LocalServer server, TestClient client)
        {
            // The wealth decides, not the refusal, so a request that is accepted but changes
            // nothing counts as unpaid. A loss would count as a change, too.
            var before = Wealth(server);
            client.Refusal(request.Order, request.Values);
            return Wealth(server) != before;
        }
    }

    [Fact]
    public async Task A_gift_code_works_once_regardless_of_case_and_spaces()
    {
        await using var server = Open();
        using var client = TestClient.Settled(server);
        // A new player already has one letter, and a valid code adds the gift as a second. Say
        // sends the code before it counts, as a tuple is evaluated from left to right.
        Assert.Equal(("CDKExchange002", 1), Say("BREAD")); // "This code is not known here."
        Assert.Equal((null, 2), Say(" firstBread\n"));
        Assert.Equal(("CDKExchange003", 2), Say("FIRSTBREAD")); // "You have already had this gift."

        (string? Refusal, int Letters) Say(string word) =>
            (
                client.Refusal(ChargeNetStateType.CS_PAY_EXCHANGE_ITEM_CARD, new WideText(word)),
                server.Loop.Ask(() => Mails.Box(server.Player("Anna")).Count)
            );
    }

    /// <summary>Turns the wheel with a ticket first, and then for silver, as often as a day allows.</summary>
    [Fact]
    public async Task A_wheel_takes_a_ticket_or_its_price_for_each_prize()
    {
        const string ticket = "Packet001";
        const int buys = 5;
        const int price = 60;
        await using var server = Open();
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            // Adding the difference brings the purse to exactly 1000, whatever a new player owns:
            // 200 would get 800 more. The tickets are brought to 2 in the same way.
            Purse.GiveMoney(
                server.Player("Anna"),
                Purse.Silver,
                1000 - Purse.Money(server.Player("Anna"), Purse.Silver).Value
            );
            Bag.Add(server.Player("Anna"), ticket, 2 - Bag.Count(server.Player("Anna"), ticket));
        });
        // The two tickets go first, one used as an item and one through the button. Five bought
        // turns then cost 300 of the 1000 silver, so the refusal of the sixth comes from the day's
        // limit and not from an empty purse. The next day lifts it.
        Assert.True(UsesTicket());
        Assert.True(TurnsWheel());
        Assert.False(UsesTicket());
        for (var i = 0; i < buys; i++)
            Assert.True(TurnsWheel());
        Assert.False(TurnsWheel());
        server.Clock.Advance(Day);
        Assert.True(TurnsWheel());

        // Players turn the wheel with its button, which also takes silver. The server also accepts a ticket that is
        // used like other items.
        bool UsesTicket() =>
            Draws(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = ticket,
                    Amount = 1,
                    Choice = "",
                }
            );
        bool TurnsWheel() => Draws(LotteryOrders.CS_CHALLENGE_MSG_LOTTERY_BUY, ticket);

        // Returns whether the order brought a prize. It must have cost a ticket, or the price if there was none.
        bool Draws(Order order, object value)
        {
            // Taken before the order, since the count of tickets at this moment decides what the
            // turn must cost.
            var (silver, tickets) = Held();
            client.Ask(order, value);
            var used = client.Answer<UsedItem>(SC_ITEM.SC_SUB_MSG_USE_ITEM);
            Assert.Equal(ticket, used.Item);
            var paid = silver - Held().Silver;
            var spent = tickets - Held().Tickets;
            if (!used.Succeeded)
            {
                // A refused turn is answered as well, and must take neither silver nor a ticket.
                Assert.Equal((0, 0), (paid, spent));
                return false;
            }
            var slot = GameTables.Get<DrawRollsMainConfig>().Find(used.WheelField)!;
            var won = used.Gained == "Silver" ? used.Count : 0;
            // Silver that was won lands in the purse that paid, so it is taken off the cost. A
            // prize of 100 silver makes paid -100 with a ticket, and 60 - 100 = -40 without one.
            Assert.Equal(tickets > 0 ? (-won, 1) : (price - won, 0), (paid, spent));
            // A field may list a hero where the player gets that hero's star card instead, so
            // either name is accepted.
            Assert.True(
                slot.Items.Any(item => item == used.Gained || Heroes.StarCard(item) == used.Gained),
                $"{used.Gained} is not in field {used.WheelField}"
            );
            return true;
        }

        (long Silver, int Tickets) Held() =>
            server.Loop.Ask(() =>
                (Purse.Money(server.Player("Anna"), Purse.Silver).Value, Bag.Count(server.Player("Anna"), ticket))
            );
    }

    /// <summary>
    /// Day 26 is a Sunday. The start itself doesn't count yet: 10:00:00 is too early, and one
    /// second later is in time. A setting whose times lack seconds switches the doubling off
    /// instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("10:00:00;22:00:00", 26, "10:00:01", true)]
    [InlineData("10:00:00;22:00:00", 26, "10:00:00", false)]
    [InlineData("10:00:00;22:00:00", 27, "12:00:00", false)] // a Monday
    [InlineData("10:00;22:00", 26, "12:00:00", false)]
    [InlineData("", 26, "12:00:00", false)]
    public void Treasures_hold_twice_as_much_on_sundays(string setting, int day, string time, bool runs) =>
        Assert.Equal(
            runs,
            DoubleTime.IsNow(
                setting,
                new DateTime(2023, 11, day) + TimeSpan.Parse(time, System.Globalization.CultureInfo.InvariantCulture)
            )
        );

    /// <summary>
    /// Runs after the test has stopped its servers, so none of them still uses the folder.
    /// </summary>
    public void Dispose() => folder.Dispose();
}
