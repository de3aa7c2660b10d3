/// <summary>Tests of medals, which only work while other players can see them.</summary>
public sealed class MedalTests
{
    [Fact]
    public async Task Three_medals_can_be_shown_and_friends_can_be_given_one()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        using var other = TestClient.Settled(server, "Berta");
        var (anna, berta) = server.Loop.Ask(() => (server.Player("Anna"), server.Player("Berta")));
        string[] medals = ["MedalAnvil", "MedalSheaf", "MedalOak", "MedalRoad"];
        // Only Anna's list of friends gets an entry here, and that is enough for her to give Berta
        // a medal below.
        server.Loop.Ask(() =>
        {
            foreach (var medal in medals)
                Bag.Add(anna, medal, 1);
            anna.Role.Friends.Add(new() { PlayerUid = berta.Uid });
        });
        double Farms() => server.Loop.Ask(() => server.Rules.BuffBonus(anna, "", "CropOutputAdd"));
        // Read before any medal is shown, since the medals are already in the bag and only showing
        // them should raise the bonus.
        var bonusBefore = Farms();

        // Shows four medals although only three fit. The first three take the places, so
        // MedalRoad, the last one, is refused and stays merely in the bag.
        foreach (var medal in medals)
            client.Ask(PlayerMedalC2S.CS_SUB_MSG_MEDAL_SHOW, medal);
        Assert.Equal("UI_CollectionsFull", client.NextRefusal());
        Assert.Equal(3, server.Loop.Ask(() => anna.Role.MedalCur));
        Assert.True(Farms() > bonusBefore);

        // The second medal costs silver to give away, which Anna doesn't have.
        client.Ask(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, new MedalGift { Medal = "MedalRoad", Friend = berta.Uid });
        // This gift is refused for lack of silver, unlike the one before it.
        client.Ask(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, new MedalGift { Medal = "MedalSheaf", Friend = berta.Uid });
        // Takes the refusal of the second gift before the bags are read; its text isn't checked.
        client.NextRefusal();
        // MedalRoad has moved from Anna's bag to Berta's, and only this gift is counted, not the
        // refused one.
        Assert.Equal(
            (0, 1, 1),
            server.Loop.Ask(() =>
                (Bag.Count(anna, "MedalRoad"), Bag.Count(berta, "MedalRoad"), anna.Role.MedalGiftCount)
            )
        );
        // A refused gift must not cost the medal.
        Assert.Equal(1, server.Loop.Ask(() => Bag.Count(anna, "MedalSheaf")));
    }

    /// <summary>
    /// Donated medals bring the alliance experience, but don't add to its stock of the item "AllianceOrder".
    /// </summary>
    [Fact]
    public async Task Medals_can_be_donated_to_the_alliance_except_for_the_last_copy()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var (anna, owls) = server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            // Three copies allow a donation of two while one stays.
            Bag.Add(anna, "MedalOak", 3);
            return (anna, server.FoundAlliance("Owls", "Anna"));
        });
        const int wood = (int)ResType.RESOURCE_TYPE_WOOD;
        var woodBefore = server.Loop.Ask(() => Purse.Resource(anna, wood));
        string? Give(string medal, int amount) =>
            client.Refusal(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, new DonateMedals { Medal = medal, Amount = amount });
        // Each of these is refused with the same text: 3 would use up the last copy, 0 and -1 are
        // no amounts to donate, MedalLion was never put into Anna's bag, and AllianceOrder is an
        // item but no medal. None of them may take anything, because the donation of 2 afterwards
        // needs all three copies.
        foreach (
            var (medal, amount) in new[]
            {
                ("MedalOak", 3),
                ("MedalOak", 0),
                ("MedalOak", -1),
                ("MedalLion", 1),
                ("AllianceOrder", 1),
            }
        )
            Assert.Equal("UI_CollectionsOneStays", Give(medal, amount));
        Assert.Null(Give("MedalOak", 2));
        // In order: 3 - 2 = 1 medal left, Anna's contribution, the experience of the alliance, and
        // its stock of orders, which stays at 0.
        Assert.Equal(
            (1, 160, 400L, 0),
            server.Loop.Ask(() => (Bag.Count(anna, "MedalOak"), anna.Role.Contribution, owls.Experience, owls.Orders))
        );
        // The donor is also rewarded with wood, which may arrive in the store or as an item in the
        // bag, so either one passes.
        Assert.True(
            server.Loop.Ask(() => Purse.Resource(anna, wood) > woodBefore || Bag.Count(anna, "ResourcesWood1") > 0)
        );
    }

    [Fact]
    public async Task Medals_given_today_are_counted_anew_each_day()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        // Bert sends nothing in this test, but Befriend looks him up by name, so he has to settle
        // first.
        using var bert = TestClient.Settled(server, "Bert");
        var friend = Befriend(server, medals: 2);
        Assert.Null(
            anna.Refusal(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, new MedalGift { Medal = "MedalOak", Friend = friend })
        );
        Assert.Equal(1, server.Loop.Ask(() => server.Player("Anna").Role.MedalGiftCount));
        server.Clock.Advance(Day);
        // Nothing is sent after the clock moves on, so the passing of the day alone must bring the
        // count from 1 back to 0.
        Assert.Equal(0, server.Loop.Ask(() => server.Player("Anna").Role.MedalGiftCount));
    }

    [Fact]
    public async Task A_medal_for_a_former_friend_is_refused_with_a_reason()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var friend = Befriend(server, medals: 1);
        // Bert ends the friendship from his side, and this must also stop gifts from Anna, who
        // does nothing herself.
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, "Anna"));
        // Anna still has the medal and plenty of money, so the lost friendship is what remains as
        // a reason. Any text will do, but there must be one.
        Assert.NotNull(
            anna.Refusal(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, new MedalGift { Medal = "MedalOak", Friend = friend })
        );
    }

    /// <summary>Makes Anna and Bert friends, and gives Anna medals and money. Returns Bert's id.</summary>
    static string Befriend(LocalServer server, int medals) =>
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var bert = server.Player("Bert");
            // Each of the two gets the other as a friend, so that either can end the friendship
            // later.
            Acquaintances.Add(anna.Role.Friends, bert);
            Acquaintances.Add(bert.Role.Friends, anna);
            Bag.Add(anna, "MedalOak", medals);
            // Both kinds of money are given so that a gift can't fail because of its price.
            foreach (var money in new[] { Purse.Copper, Purse.Silver })
                Purse.GiveMoney(anna, money, 100_000);
            return bert.Uid;
        });
}
