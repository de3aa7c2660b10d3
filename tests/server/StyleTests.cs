/*
 * Sends orders about looks and about giving up land to a local server, and compares the player's
 * state afterwards. Orders go through the client, while the tests prepare and read state inside
 * server.Loop.Ask. A request about looks is a list of numbers that begins with the order. Each
 * test has its own server with a fixed start time, and the test about land moves the clock itself.
 */
using Server.Features;

/// <summary>Tests of looks, which cost silver or fragments. Players can only use the ones they have.</summary>
public sealed class StyleTests
{
    /// <summary>
    /// This and the next four are the first number of a request.
    /// </summary>
    const int Use = 1;
    const int BuyCity = 2;
    const int BuyFlag = 3;
    const int Raise = 4;
    const int Reset = 7;
    /// <summary>
    /// Kinds of looks. Use takes the kind before the look, but Raise and Reset take the look before
    /// the kind.
    /// </summary>
    const int City = 2;
    const int Flag = 3;
    const int Palm = 2;
    const int Frost = 3;
    const int Lion = 101;

    [Fact]
    public async Task A_look_is_bought_before_it_is_used_and_helps_its_owner()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        (int Look, long Silver, int Fragments, string Owned) State() =>
            server.Loop.Ask(() =>
                (
                    anna.Role.OuterCityStyle,
                    Purse.Money(anna, Purse.Silver).Value,
                    Bag.Count(anna, "AppearanceFragment"),
                    string.Join(' ', anna.Role.Looks.Select(look => $"{look.StyleId}:{look.Level}"))
                )
            );
        // Only checks that no refusal comes back. Orders without effect pass here too, so the
        // comparison with State has to show what really happened.
        void Ask(params int[] request) =>
            Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_STYLE, [.. request]));

        // Palm isn't owned yet, and the next line asks for it as a flag. Neither order is answered
        // with a refusal.
        Ask(Use, City, Palm);
        Ask(BuyFlag, Palm);
        server.Loop.Ask(() => Bag.Add(anna, "AppearanceFragment", 30));
        Ask(BuyCity, Palm);
        Ask(BuyCity, Palm);
        Ask(BuyCity, Frost);
        // The silver left after the purchases isn't enough for this one.
        Assert.Equal("UI_Skin_NoSilver", client.Refusal(StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE, Lion));
        Ask(Use, City, Palm);
        // Looks can't be raised in the first era, and there is nothing to refund for one that was never raised.
        Ask(Raise, Palm, City);
        Ask(Reset, Palm, City);
        // The list holds Palm once and at level 1, so neither the repeated purchase nor the early
        // Raise left a mark. The fragments are used up.
        Assert.Equal((Palm, 30, 0, $"{Palm}:1 {Frost}:1"), State());
        Assert.Equal(0.1, server.Loop.Ask(() => server.Rules.BuffBonus(anna, "", "CropOutputAdd")), 3);

        // A raised look can be reset while another one is in use, once a day.
        server.Loop.Ask(() => anna.Role.Looks.Find(look => look.StyleId == Palm)!.Level = 3);
        // Palm goes from level 3 back to 1, and 360 silver is paid back. The second reset, after
        // the switch to Frost, adds nothing: the silver ends at 30 + 360 = 390.
        Ask(Reset, Palm, City);
        Ask(Use, City, Frost);
        Ask(Reset, Palm, City);
        Assert.Equal((Frost, 30 + 360, 0, $"{Palm}:1 {Frost}:1"), State());
    }

    [Fact]
    public async Task Equal_bonuses_of_two_styles_add_up()
    {
        // The same number means different things by position: 5 in front buys a ship look, while 5
        // after Use is the kind for marches.
        const int buyMarch = 6;
        const int march = 5;
        const int guard = 302;
        const int buyShip = 5;
        const int ship = 4;
        const int heron = 201;
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        // Without this gift, a purchase could be refused for lack of silver, as Lion is in the
        // test above.
        server.Loop.Ask(() => Purse.GiveMoney(anna, Purse.Silver, 1000));
        foreach (
            var request in new int[][]
            {
                [BuyFlag, Lion],
                [Use, Flag, Lion],
                [buyMarch, guard],
                [Use, march, guard],
                [buyShip, heron],
                [Use, ship, heron],
            }
        )
            Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_STYLE, [.. request]));
        // Two equal shares of 0.05 make 0.1. If equal bonuses replaced each other, only 0.05 would
        // be left.
        Assert.Equal(0.1, server.Loop.Ask(() => server.Rules.BuffBonus(anna, "", "AtkAdd")), 3);
        Assert.Equal(75, server.Loop.Ask(() => anna.Role.TradeBoatCap));
    }

    [Fact]
    public async Task Land_that_is_given_up_is_kept_until_the_time_is_over()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        int Held() => server.Loop.Ask(() => anna.Role.GridAmount);
        server.Loop.Ask(() =>
        {
            foreach (var x in new int[] { 10, 11 })
                anna.Role.Fields.Add(
                    new()
                    {
                        X = x,
                        Y = 20,
                        ResourceType = 1,
                        Level = 1,
                    }
                );
            // The fields were added directly and not by an order, so the values that depend on
            // them are updated here.
            server.Rules.UpdateProduction(anna);
        });

        client.Ask(MapOrders.CS_SUB_MSG_DROP_GRID, 10, 20);
        client.Ask(MapOrders.CS_SUB_MSG_DROP_GRID, 11, 20);
        // Only the second field is taken back, so the first one alone may be lost.
        client.Ask(MapOrders.CS_SUB_MSG_CANCEL_DROP, 11, 20);
        Assert.Equal(11, client.Answer<GivenUpPlace>(MapAnswers.SC_SUB_MSG_CANCEL_DROP).X);
        // The limit lies between 599 and 601. At 599 both fields are still held, and 2 later the
        // first is gone while the cancelled one stays.
        server.Clock.Advance(599);
        Assert.Equal(2, Held());
        server.Clock.Advance(2);
        Assert.Equal(1, Held());
    }
}
