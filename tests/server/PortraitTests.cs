using Server.Features;

/// <summary>Tests that players can only use the portraits and frames that they have.</summary>
public sealed class PortraitTests
{
    const int SilverFrame = 3;

    [Fact]
    public async Task A_hero_s_portrait_comes_with_the_hero_and_a_frame_costs_money()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        (int Photo, int Frame) Looks() => server.Loop.Ask(() => (anna.Role.PhotoID, anna.Role.HeadFrameID));

        // New players begin with number 1, which belongs to no portrait.
        Assert.Equal(1, Looks().Photo);
        // Portrait 7 is that of Hero4001.
        client.Ask(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, 7);
        Assert.Equal([0], client.Answer(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO));
        server.Loop.Ask(() => Heroes.Recruit(anna, "Hero4001"));
        client.Ask(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, 7);
        Assert.Equal([1], client.Answer(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO));
        Assert.Equal(7, Looks().Photo);
        // The portrait can still be used when its hero has left.
        server.Loop.Ask(() => Heroes.Dismiss(anna, Heroes.FindHeroOf(anna, "Hero4001")!));
        Takes(client, 1, 7);

        // Frame 5 costs more silver than a new player has, frame 3 does not.
        client.Ask(HeadFrameMsgEnum.Buy, 5);
        client.NextRefusal();
        foreach (var frame in new int[] { 5, SilverFrame })
        foreach (var what in new HeadFrameMsgEnum[] { HeadFrameMsgEnum.Buy, HeadFrameMsgEnum.Use })
            client.Ask(what, frame);
        client.Ask(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, 1);
        client.Answer(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO);
        Assert.Equal((1, SilverFrame), Looks());
        // Another frame comes from an item, which can only be used once.
        const int won = 6;
        server.Loop.Ask(() => Bag.Add(anna, "HeadFrame_7", 2));
        for (var i = 0; i < 2; i++)
            client.Refusal(
                CS_ITEM.CS_SUB_MSG_USE_ITEM,
                new UseItem
                {
                    Item = "HeadFrame_7",
                    Amount = 1,
                    Choice = "",
                }
            );
        client.Refusal(HeadFrameMsgEnum.Use, won);
        Assert.Equal((won, 1), (Looks().Frame, server.Loop.Ask(() => Bag.Count(anna, "HeadFrame_7"))));
        Assert.Equal(140, server.Loop.Ask(() => Purse.Money(anna, Purse.Silver).Value));

        // A player can keep the portrait that they already use at a login, even if they never had its hero.
        server.Loop.Ask(() => anna.Role.PhotoID = 12);
        using var back = TestClient.Back(server);
        Takes(back, 1, 12);

        static void Takes(TestClient who, params int[] portraits)
        {
            foreach (var portrait in portraits)
            {
                who.Ask(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, portrait);
                Assert.Equal([1], who.Answer(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO));
            }
        }
    }
}
