using Server.World;

/// <summary>
/// Tests of the decisions that people of the town ask for: each answer pays once, and the next day brings others.
/// </summary>
public sealed class AffairTests : PlayerTest
{
    // The first affair, and some of its answers.
    const int Cart = 1;
    const int Smith = 4101;
    const int Cheese = 4102;
    const int Aside = 4103;
    const int Barracks = 4111;
    const int Fair = 4112;

    /// <summary>
    /// Returns the affair in a row of the player's table, the answers given so far, and whether it can still be
    /// decided.
    /// </summary>
    (int Affair, string History, bool IsOpen) At(int row) =>
        Ask(() =>
        {
            var affair = Anna.Role.Affairs[row];
            return (affair.AffairId, affair.History, affair.CanChoose == AffairsChooseState.AFFAIRS_CAN_CHOOSE);
        });

    long Copper => Ask(() => Purse.Money(Anna, Purse.Copper).Value);

    /// <summary>Gives an answer. Returns the text key of a refusal, or null.</summary>
    string? Decide(int row, int option) =>
        client.Refusal(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, new DecideAffair { Row = row, Option = option });

    [Fact]
    public void An_affair_takes_only_offered_answers_pays_once_and_is_replaced_the_next_day()
    {
        client.Ask(CS_Affairs_Sub_Msg.CS_AFFAIRS_GET_CHOOSE, Cart);
        Assert.Equal([Cart, Smith, Cheese, Aside], client.Answer(SC_Affairs_Sub_Msg.SC_AFFAIRS_GET_CHOOSE));
        const int rewardOfFair = 1200;
        var copperBefore = Copper;
        Assert.Equal("UIAffair_Over", Decide(0, Fair)); // This option only follows after another one.
        Assert.Equal("UIAffair_Over", Decide(1, Smith)); // This option belongs to another affair.
        Assert.Equal("UIAffair_Over", Decide(0, option: 0)); // There is no such option.
        foreach (var missingRow in new int[] { -1, 99 })
            Assert.Null(Decide(missingRow, Smith));

        client.Ask(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, new DecideAffair { Row = 0, Option = Cheese });
        const int noReward = 0;
        Assert.Equal([noReward], client.Answer(SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC));
        Assert.Equal((copperBefore, (Cart, $"{Cheese}", true)), (Copper, At(0)));
        client.Ask(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, new DecideAffair { Row = 0, Option = Fair });
        Assert.Equal([Fair], client.Answer(SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC));
        Assert.Equal((copperBefore + rewardOfFair, (Cart, $"{Cheese},{Fair}", false)), (Copper, At(0)));
        Assert.Null(Decide(0, Fair));
        Assert.Equal("UIAffair_Over", Decide(0, Barracks));
        Assert.Equal(copperBefore + rewardOfFair, Copper);

        // The next day replaces the decided affair, while the others keep waiting for an answer.
        var decided = At(0);
        var waiting = At(1);
        server.Clock.Advance(Day);
        Assert.Equal(("", true), (At(0).History, At(0).IsOpen));
        Assert.NotEqual(decided.Affair, At(0).Affair);
        Assert.Equal(waiting, At(1));
        Assert.Equal("UIAffair_Over", Decide(0, Fair));
    }

    /// <summary>Each way through an affair must end, and end with a reward.</summary>
    [Fact]
    public void Every_way_through_an_affair_ends_with_a_reward()
    {
        var options = GameTables.Get<AffairsOptionConfig>();
        foreach (var affair in GameTables.Get<DailyAffairsConfig>().Rows)
            Walk(affair.Option, []);

        void Walk(int[] offered, int[] said)
        {
            foreach (var id in offered)
            {
                Assert.DoesNotContain(id, said);
                var next = options.Find(id)!.Option;
                if (next.Length == 0)
                    Assert.NotEmpty(Rewards.Of(id));
                else
                    Walk(next, [.. said, id]);
            }
        }
    }
}
