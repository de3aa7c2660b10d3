using Server.World;

/// <summary>Tests of shops with changing goods, and of rewards that can be taken once.</summary>
public sealed class ShopTests : PlayerTest
{
    const ShopType ExploitShop = ShopType.SHOP_TYPE_EXPLOIT;
    const string AlreadySold = "UIMarketPanel001"; // "Sold"
    const string NoMoreToday = "UI_ShopMeritorious_04"; // "No more new goods today."

    /// <summary>Sets the player's copper, silver and exploits.</summary>
    void Set(int copper, int silver, int exploits = 0) =>
        Ask(() =>
        {
            Purse.Money(Anna, Purse.Copper).Value = copper;
            Purse.Money(Anna, Purse.Silver).Value = silver;
            Anna.Role.ExploitCur = exploits;
        });

    /// <summary>Returns the ids of the goods in the market, and whether the player has bought them.</summary>
    List<(int Id, bool IsSold)> MarketGoods() =>
        Ask(() => Anna.Own<City>().Single().MarketSlots.Select(static slot => (slot.Index, slot.State)).ToList());

    /// <summary>Returns the ids of the goods that cost exploits.</summary>
    List<int> ExploitGoods() => Ask(() => Anna.Role.ExploitShopSlots.Select(static slot => slot.Index).ToList());

    /// <summary>Returns how many cards and items the player has.</summary>
    int CountCards() => Ask(() => Anna.Own<Material>().Sum(card => card.Amount));

    [Fact]
    public void A_market_sells_each_good_once_and_has_new_ones_at_its_times()
    {
        var city = client.City;
        long NextGoodsAt() => Ask(() => Anna.City(city)!.MarketToTime);
        string? Buy(int row) =>
            client.Refusal(MarketOrders.C2S_SUB_MSG_MARKET_BUY, new BuyMarketGoods { City = city, Row = row });
        server.Clock.Advance(1);
        Assert.Empty(MarketGoods());
        Ask(() => server.Build(Anna, BuildType.BUILD_TYPE_TRADE));
        server.Clock.Advance(1);
        var goods = MarketGoods();
        Assert.Equal(3, goods.Select(static slot => slot.Id).Distinct().Count());
        Assert.InRange(NextGoodsAt(), server.Clock.Now + 1, server.Clock.Now + Day);

        Set(copper: 0, silver: 0);
        Assert.NotNull(Buy(0));
        Assert.Equal(goods, MarketGoods());
        Set(copper: 10_000, silver: 1000);
        for (var row = 0; row < 3; row++)
        {
            Assert.Null(Buy(row));
            Assert.Equal(AlreadySold, Buy(row));
        }
        Assert.Equal(AlreadySold, Buy(3));
        Assert.InRange(CountCards(), 3, 12);
        Assert.InRange(NextGoodsAt(), server.Clock.Now - Day, server.Clock.Now); // no new goods are waiting any more

        // A larger market offers more goods at the same time, but goods that were sold stay sold.
        Ask(() => server.Build(Anna, BuildType.BUILD_TYPE_TRADE, level: 2));
        server.Clock.Advance(1);
        Assert.Equal([true, true, true, false], MarketGoods().Select(static slot => slot.IsSold));

        server.Clock.Advance(Day);
        Assert.All(MarketGoods(), static slot => Assert.False(slot.IsSold));
        foreach (var price in new int[] { 10, 20, 40, 80 })
        {
            Set(copper: 0, silver: price - 1);
            Assert.Equal("UISpeedUpLessMoney", client.Refusal(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, city));
            Set(copper: 0, silver: price);
            Assert.Null(client.Refusal(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, city));
        }
        Assert.Equal(NoMoreToday, client.Refusal(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, city));
    }

    [Fact]
    public void Exploits_buy_goods_once()
    {
        string? Buy(int goods) =>
            client.Refusal(ShopOrders.C2S_SUB_MSG_SHOP_BUY, new BuyShopGoods { Shop = ExploitShop, Goods = goods });
        server.Clock.Advance(1);
        // The two items that raise level caps come first every day. Goods for evolved heroes don't come yet, because
        // nobody can evolve.
        int[] seals = [11, 29];
        for (var day = 0; day < 12; day++)
        {
            Assert.DoesNotContain(ExploitGoods(), static id => id is >= 18 and <= 26);
            Assert.Equal(seals, ExploitGoods().Take(2));
            server.Clock.Advance(Day);
        }
        var first = ExploitGoods()[0];
        var price = int.Parse(GameTables.Get("ShopExploit").Find("ID", first)!["CostRes"].Split(':')[2]);
        Set(copper: 0, silver: 60, exploits: price - 1);
        Assert.Equal(BuildingRules.NeedsResources, Buy(first));
        Set(copper: 0, silver: 60, exploits: price);
        client.Ask(ShopOrders.C2S_SUB_MSG_SHOP_BUY, new BuyShopGoods { Shop = ExploitShop, Goods = first });
        Assert.Equal([(int)ExploitShop, first], client.Answer(ShopAnswers.S2C_SUB_MSG_SHOP_BUY));
        Assert.Equal(AlreadySold, Buy(first));
        Assert.Equal(0, Ask(() => Anna.Role.ExploitCur));
        for (var i = 0; i < 3; i++)
            Assert.Null(client.Refusal(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, (int)ExploitShop));
        Assert.Equal(NoMoreToday, client.Refusal(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, (int)ExploitShop));

        // A card for a hero who got all stars since the morning is useless now, so it can't be bought.
        const int hero5012 = 28;
        Set(copper: 0, silver: 0, exploits: 3000);
        Ask(() =>
        {
            var hero = Heroes.Recruit(Anna, "Hero5012")!;
            hero.Stage = hero.Color;
            Anna.Role.ExploitShopSlots[2].Index = hero5012;
        });
        Assert.Equal("UIShop_NoUse", Buy(hero5012));
    }

    [Fact]
    public void The_general_store_asks_more_for_each_piece_until_tomorrow()
    {
        Set(copper: 0, silver: 200);
        string? Buy(string good) => client.Refusal(ShopOrders.BuyInMall, good);
        long Silver() => server.Money("Anna", Purse.Silver);
        foreach (var left in new long[] { 185, 167, 145, 123, 101, 79 })
        {
            Assert.Null(Buy("work2"));
            Assert.Equal(left, Silver());
        }
        Assert.Equal(AlreadySold, Buy("work2"));
        Assert.Equal(("UIRecruit015", AlreadySold), (Buy("stores1"), Buy("nothing"))); // "Not enough copper."
        Assert.Equal(6, Ask(() => Bag.Count(Anna, "SpeedUp15m")));

        // Goods that are only offered for a day: today's can be bought, the others can't.
        Set(copper: 50_000, silver: 5000);
        string[] specials = [.. GameTables.Get("MallSpecial").Rows.Select(static row => row["ID"])];
        string[] today = [.. specials.Where(good => Buy(good) is null)];
        Assert.Equal(3, today.Length);
        server.Clock.Advance(Day);
        Assert.All(today, good => Assert.Equal(AlreadySold, Buy(good)));
        var silverBefore = Silver();
        Assert.Null(Buy("work2"));
        Assert.Equal(silverBefore - 15, Silver());
    }

    /// <summary>The reward for the first ten stages of the hero challenge.</summary>
    const int FirstAward = 801;

    [Fact]
    public void A_step_of_the_challenge_is_rewarded_once_when_it_was_reached()
    {
        Ask(() => Anna.Role.GernalChallengLevel = 10);
        Assert.Equal(
            [
                (FirstAward, 10, GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET),
                (FirstAward + 1, 20, GernaerRewardStatus.GENERAL_REWARD_STATUS_CANNOT),
            ],
            FirstRewards(2)
        );
        Assert.False(Takes(FirstAward + 1, stage: 20));
        Assert.False(Takes(FirstAward + 1, stage: 10));
        Assert.True(Takes(FirstAward, stage: 10));
        Assert.False(Takes(FirstAward, stage: 10));
        Assert.Equal(
            Rewards.Of(FirstAward).Where(static drop => drop.Kind == DropKind.Item).Sum(static drop => drop.Count),
            CountCards()
        );
        Assert.Equal([(FirstAward, 10, GernaerRewardStatus.GENERAL_REWARD_STATUS_DONE)], FirstRewards(1));

        bool Takes(int award, int stage)
        {
            client.Ask(
                ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD,
                new TakeStageReward { Award = award, Stage = stage }
            );
            var answer = client.Answer<ChallengeRewardTaken>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD);
            Assert.Equal((award, stage), (answer.Award, answer.Stage));
            return answer.IsGranted;
        }

        IEnumerable<(int Award, int Stage, GernaerRewardStatus Status)> FirstRewards(int count)
        {
            client.Ask(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD);
            var answer = client.Answer<ChallengeRewards>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD);
            Assert.Equal(20, answer.Rewards.Count);
            return answer.Rewards.Take(count).Select(static reward => (reward.Award, reward.Stage, reward.Status));
        }
    }
}
