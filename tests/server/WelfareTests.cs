/*
 * Buys made-up products on a server with a fixed clock, and checks what the player may collect,
 * how often, and when. A purchase has two steps: Order registers a trace order through the client,
 * and server.Paid then reports the payment and returns whether the product was delivered. The
 * helpers StepsOf, Take and Packs ask as a client does and turn the answers into values that are
 * easy to compare. Silver is read before and after collecting, to show that a reward is paid once.
 */
using Server.World;

/// <summary>
/// Tests of purchases that pay over a long time, and of packs with a limited number. Each uses a made-up store.
/// </summary>
public sealed class WelfareTests
{
    const GetAwardState NotYet = GetAwardState.ACT_AWARD_STATE_CANNOT;
    const GetAwardState Taken = GetAwardState.ACT_AWARD_STATE_GOT;
    const GetAwardState Ready = GetAwardState.ACT_AWARD_STATE_CAN;
    /// <summary>
    /// The time is in seconds and is 19,681 full days of 86,400 seconds, so it is midnight in UTC.
    /// Seven days later, the next Monday begins, on which the test of weekly limits relies.
    /// </summary>
    const long Monday = 1_700_438_400;

    /// <summary>
    /// Numbers the orders of one test as A1, A2 and so on. The test framework creates a new
    /// instance for each test, so the count starts again, but it goes on when a test restarts its
    /// server.
    /// </summary>
    int orders;

    /// <summary>
    /// With sells set to false, the shop list isn't set at all. The folder can still hold purchases
    /// from an earlier server.
    /// </summary>
    static LocalServer Start(string? folder = null, bool sells = true) =>
        sells
            ? new(
                new()
                {
                    FixedTime = Monday,
                    Folder = folder,
                    ShopList = GameData.ExampleShopList,
                }
            )
            : new(new() { FixedTime = Monday, Folder = folder });

    static long Silver(LocalServer server) => server.Money("Anna", Purse.Silver);

    /// <summary>
    /// Only registers the order and fails the test if it is refused. Nothing is delivered until the
    /// returned number is passed to server.Paid, so a test can leave orders open and pay them
    /// later.
    /// </summary>
    string Order(TestClient client, string product)
    {
        var order = $"A{++orders}";
        Assert.Null(client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf(product, order)));
        return order;
    }

    /// <summary>
    /// The same goods have two names here: the product in the client's order, such as
    /// "Invest68Card", and the one in the store, such as "plan.small". Returns false if the payment
    /// arrives but the product isn't delivered.
    /// </summary>
    bool Buy(LocalServer server, TestClient client, string product, string store)
    {
        var order = Order(client, product);
        return server.Paid(order, store);
    }

    /// <summary>
    /// Returns which of the first purchase, the fund and the plans were bought, and the state of each step by its
    /// number.
    /// </summary>
    static (string Owned, Dictionary<int, GetAwardState> Steps) StepsOf(TestClient client)
    {
        // Owned has a digit for the first purchase, the fund, the small plan and the great plan,
        // in this order. "1010" thus means that the player has paid before and has the small plan.
        client.Ask(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST);
        var list = client.Answer<PayoutList>(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_LIST);
        bool[] owned = [list.HasPaid, list.HasFund, list.HasSmallPlan, list.HasGreatPlan];
        // ToDictionary throws on a duplicate, so steps need distinct numbers across the fund, the
        // plans and the first gift. The fund's steps are listed even before it is bought, but
        // those of a plan are missing until then.
        return (
            string.Concat(owned.Select(static has => has ? 1 : 0)),
            list.Fund.Concat(list.Plans)
                .Append(list.FirstGift)
                .ToDictionary(static payout => payout.Id, static payout => payout.State)
        );
    }

    /// <summary>Asks for the reward of a step, and returns whether the player got it.</summary>
    static bool Take(TestClient client, int step)
    {
        client.Ask(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_GET, step);
        var payout = client.Answer<CollectedPayout>(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_GET).Payout;
        // The answer names the step even if nothing is given, so a false result is still the
        // answer to this request.
        Assert.Equal(step, payout.Id);
        return payout.IsGiven;
    }

    /// <summary>
    /// Describes each pack as product:state:left. "WeekWork:1:3" can be bought three more times,
    /// "WeekWork:2:0" is used up, and "20up98:0:1" has one left but needs a better hero first.
    /// </summary>
    static string Packs(TestClient client, CS_LOGIN_REWARD kind)
    {
        client.Ask(kind);
        // The answer to each order has the same number as the order.
        var packs = client.Answer<PackOffers>((SC_LOGIN_REWARD)kind).Packs;
        return string.Join(' ', packs.Select(static pack => $"{pack.Product}:{(int)pack.State}:{pack.Left}"));
    }

    [Fact]
    public async Task A_plan_pays_each_day_once_also_after_a_restart_and_days_away()
    {
        // The steps of a plan are numbered by day, so the fifth day is 1331 + 4 = 1335. Step 1351
        // belongs to the other plan.
        const int firstDay = 1331;
        const int fifthDay = 1335;
        const int sixthDay = 1336;
        const int otherPlan = 1351;
        using var folder = new TempFolder();
        string twin;
        await using (var server = Start(folder.Path))
        {
            using var client = TestClient.Settled(server);
            Assert.Equal(("0000", false), (StepsOf(client).Owned, StepsOf(client).Steps.ContainsKey(firstDay)));
            Assert.False(Take(client, firstDay)); // The player hasn't paid for this plan.
            // The player orders the same plan twice, and the other one, too. Only one of them is delivered, and the
            // rest is refunded.
            (twin, var other) = (Order(client, "Invest68Card"), Order(client, "Invest158Card"));
            Assert.True(Buy(server, client, "Invest68Card", "plan.small"));
            foreach (var (order, product) in new[] { (twin, "plan.small"), (other, "plan.great") })
                Assert.False(server.Paid(order, product));
            // Having one plan also rules out the other. Both the question before a payment and the
            // order itself must be refused. The second can't use Order, which expects to be
            // accepted.
            Assert.Equal(PayOrders.NotNow, client.Refusal(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, "Invest158Card"));
            Assert.Equal(
                PayOrders.NotNow,
                client.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Invest158Card", "B1"))
            );

            var silverBefore = Silver(server);
            // The values are evaluated from left to right, so the second request repeats one that
            // was already paid. The fifth day is still to come, and the other plan wasn't bought.
            Assert.Equal(
                (true, false, false, false),
                (Take(client, firstDay), Take(client, firstDay), Take(client, fifthDay), Take(client, otherPlan))
            );
            Assert.Equal(silverBefore + 80, Silver(server));
        }
        // Some days later, the server doesn't sell anything any more, but must still pay.
        await using (var server = Start(folder.Path, sells: false))
        {
            // The new server starts at the same Monday, so four more days lead to the fifth day of
            // the plan. The clock moves before the player comes back, who thus was away on the
            // days between.
            server.Clock.Advance(4 * Day);
            using var client = TestClient.Back(server);
            var (owned, steps) = StepsOf(client);
            Assert.Equal(("1010", Taken, Ready, NotYet), (owned, steps[firstDay], steps[fifthDay], steps[sixthDay]));
            var silverBefore = Silver(server);
            Assert.Equal((true, false), (Take(client, fifthDay), Take(client, fifthDay)));
            Assert.Equal(silverBefore + 80, Silver(server));
            // The spare order is still refused after the restart, so paying it late doesn't
            // deliver a second plan.
            Assert.False(server.Paid(twin, "plan.small"));
        }
    }

    [Fact]
    public async Task The_fund_pays_with_the_lords_level_and_the_first_purchase_brings_a_hero()
    {
        // These are the steps of the first purchase and of the fund at the lord's levels 6 and 15.
        const int first = 1301;
        const int levelSix = 1311;
        const int levelFifteen = 1312;
        await using var server = Start();
        using var client = TestClient.Settled(server);
        Assert.Equal((NotYet, NotYet), (StepsOf(client).Steps[first], StepsOf(client).Steps[levelSix]));
        Assert.True(Buy(server, client, "GrowingCard", "fund"));
        // Level 13 lies between the two steps of the fund, so the one for level 6 is ready and the
        // one for level 15 is not.
        server.Loop.Ask(() => server.Player("Anna").Role.Level = 13);
        var (owned, steps) = StepsOf(client);
        Assert.Equal(("1100", Ready, Ready, NotYet), (owned, steps[first], steps[levelSix], steps[levelFifteen]));
        Assert.Equal(
            (true, false, true, false),
            (Take(client, first), Take(client, first), Take(client, levelSix), Take(client, levelFifteen))
        );
        // The first purchase and the fund are marked as bought, so that the client doesn't offer them any more. The
        // plan was not bought.
        Assert.Equal(
            [1, 1, 0],
            server.Loop.Ask(() =>
                new[] { "FirstPayGift", "GrowingCardState", "InvestCardState" }
                    .Select(server.Player("Anna").Role.GetInt)
                    .ToList()
            )
        );
        // The fund was also the player's first purchase, and collecting that step above brought
        // the hero.
        Assert.True(server.Loop.Ask(() => Heroes.HasHeroOf(server.Player("Anna"), "Hero5007")));
    }

    [Fact]
    public async Task Packs_have_a_weekly_limit_and_some_need_a_good_enough_hero()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        Assert.Equal(
            ("WeekWork:1:3 WeekStores:1:1", "20up98:0:1 30up98:0:1"),
            (
                Packs(client, CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST),
                Packs(client, CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST)
            )
        );
        // Three purchases use up the limit of this pack, while the other weekly pack keeps its own
        // count.
        for (var i = 0; i < 3; i++)
            Assert.True(Buy(server, client, "WeekWork", "week.work"));
        Assert.Equal("WeekWork:2:0 WeekStores:1:1", Packs(client, CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST));
        Assert.Equal(PayOrders.NotNow, client.Refusal(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, "WeekWork"));
        // The mark is off here although one WeekStores pack is left. It is on again once the new
        // week has begun.
        Assert.False(server.Loop.Ask(() => Marks.Has(server.Player("Anna"), RedNoteType.RNT_WEEK_WELFARE)));
        server.Clock.Advance(7 * Day);
        Assert.Equal("WeekWork:1:3 WeekStores:1:1", Packs(client, CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST));
        Assert.True(server.Loop.Ask(() => Marks.Has(server.Player("Anna"), RedNoteType.RNT_WEEK_WELFARE)));

        Assert.Equal(PayOrders.NotNow, client.Refusal(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, "20up98"));
        // One hero raised this far opens the pack for level 20, but not the one for level 30.
        server.Loop.Ask(() => Heroes.RaiseLevel(server.Player("Anna"), server.Player("Anna").Own<Hero>()[0], 20));
        Assert.Equal("20up98:1:1 30up98:0:1", Packs(client, CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST));
        Assert.True(server.Loop.Ask(() => Marks.Has(server.Player("Anna"), RedNoteType.RNT_SUPER_WELFARE)));
        Assert.True(Buy(server, client, "20up98", "growth.20"));
        Assert.Equal("20up98:2:0 30up98:0:1", Packs(client, CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST));
    }

    [Fact]
    public async Task A_hero_rises_at_once_and_some_money_comes_back()
    {
        await using var server = Start();
        using var client = TestClient.Settled(server);
        client.Ask(FastUpgradeOrders.SPEED_UPGRADE_CS_QUERY_BUY);
        // Three heroes can rise to the highest level of the first era.
        var next = client.Answer<HeroToRaise>(FastUpgradeAnswers.SPEED_UPGRADE_SC_QUERY_BUY);
        // The next hero to rise has level 1 and would reach level 20, and three heroes qualify.
        Assert.Equal((1, 20, 3), (next.Level, next.NewLevel, next.Candidates));
        Assert.Equal(PayOrders.NotNow, client.Refusal(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, "40up98"));
        // The pack is refused until the main city has a higher level, so this has to come before
        // the orders.
        server.Loop.Ask(() => server.Player("Anna").Role.MainCityLevel = 10);
        // This order must be registered while a hero can still rise, because it would be refused
        // later. It is paid only after three purchases have raised all three heroes, one each.
        var twin = Order(client, "40up98");
        for (var i = 0; i < 3; i++)
            Assert.True(Buy(server, client, "40up98", "rise"));
        Assert.All(server.Loop.Ask(() => server.Player("Anna").Own<Hero>()), static hero =>
            Assert.Equal(20, hero.Level)
        );
        Assert.False(server.Paid(twin, "rise")); // all heroes have this level already

        Assert.True(Buy(server, client, "Silver2", "silver.2"));
        client.Ask(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT);
        Assert.Equal([240], client.Answer(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT));
        // Silver is read after the purchase, so the difference contains only the money that comes
        // back.
        var silverBefore = Silver(server);
        // The second request must not pay again. Refusal is used just to send the order, and its
        // result is ignored, as only the silver counts.
        for (var i = 0; i < 2; i++)
            client.Refusal(GLOBAL_EAI_SUB.GET_GLOBAL_EAI_GIFT);
        Assert.Equal(silverBefore + 240, Silver(server));
    }
}
