using Server.World;

/// <summary>Tests that players can only use the portraits and frames that they have.</summary>
public sealed class PortraitTests : PlayerTest
{
    /// <summary>The portrait with which players begin. All of them can use it.</summary>
    const int FirstPortrait = 1;

    /// <summary>Asks for another portrait, and returns whether the player got it.</summary>
    static bool Chooses(TestClient client, int portrait)
    {
        client.Ask(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, portrait);
        return (int)client.Answer(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO).Single() == 1;
    }

    [Fact]
    public void A_portrait_comes_with_its_hero_and_stays_when_the_hero_leaves()
    {
        const int portraitOfHero = 7;
        const string hero = "Hero4001";
        Assert.Equal(FirstPortrait, Portrait());
        Assert.False(Chooses(client, portraitOfHero));
        Ask(() => Heroes.Recruit(Anna, hero));
        Assert.True(Chooses(client, portraitOfHero));
        Assert.Equal(portraitOfHero, Portrait());

        Ask(() => Heroes.Dismiss(Anna, Heroes.FindHeroOf(Anna, hero)!));
        Assert.True(Chooses(client, FirstPortrait));
        Assert.True(Chooses(client, portraitOfHero));

        int Portrait() => Ask(() => Anna.Role.PhotoID);
    }

    [Fact]
    public void A_player_who_uses_a_portrait_at_a_login_can_keep_it_even_without_its_hero()
    {
        const int neverHad = 12;
        Ask(() => Anna.Role.PhotoID = neverHad);
        using var back = TestClient.Back(server);
        Assert.True(Chooses(back, FirstPortrait));
        Assert.True(Chooses(back, neverHad));
    }

    [Fact]
    public void Frames_are_bought_for_silver_or_come_from_an_item()
    {
        const int expensive = 5;
        const int ofSilver = 3;
        const int ofItem = 6;
        Assert.NotNull(client.Refusal(HeadFrameMsgEnum.Buy, expensive));
        client.Refusal(HeadFrameMsgEnum.Use, expensive);
        Assert.NotEqual(expensive, Frame());
        Assert.Null(client.Refusal(HeadFrameMsgEnum.Buy, ofSilver));
        Assert.Null(client.Refusal(HeadFrameMsgEnum.Use, ofSilver));
        Assert.Equal(ofSilver, Frame());

        // A second item of the same kind is kept, because it would bring nothing new.
        Ask(() => Bag.Add(Anna, "HeadFrame_7", 2));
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
        client.Refusal(HeadFrameMsgEnum.Use, ofItem);
        Assert.Equal((ofItem, 1), (Frame(), Ask(() => Bag.Count(Anna, "HeadFrame_7"))));
        // Only the frame for silver was paid for.
        Assert.Equal(140, server.Money("Anna", Purse.Silver));

        int Frame() => Ask(() => Anna.Role.HeadFrameID);
    }
}
