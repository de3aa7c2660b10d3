/// <summary>Tests that players buy, upgrade and use looks, and get the bonuses of those in use.</summary>
public sealed class LookTests
{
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
        void Buy(StyleOrders order, int look) => Assert.Null(client.Refusal(order, look));
        void Use(int look) => LookTests.Use(client, STYLE_TYPE.STYLE_TYPE_OUTER, look);
        void Change(StyleOrders order, int look) =>
            Assert.Null(client.Refusal(order, new ChangeLookLevel { Look = look, Kind = STYLE_TYPE.STYLE_TYPE_OUTER }));

        // The server ignores both orders: the player doesn't own the look yet, and it is no war flag.
        Use(Palm);
        Buy(StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE, Palm);
        // The two looks cost 80 and 120. Fragments pay 30 of that, and the 200 silver of a new player the rest. The
        // second purchase of the same look is ignored.
        server.Loop.Ask(() => Bag.Add(anna, "AppearanceFragment", 30));
        Buy(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, Palm);
        Buy(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, Palm);
        Buy(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, Frost);
        Assert.Equal("UI_Skin_NoSilver", client.Refusal(StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE, Lion));
        Use(Palm);
        // Looks can't be upgraded in the first era, and there is nothing to refund for one that was never upgraded.
        Change(StyleOrders.CS_SUB_MSG_STYLE_UPDATE, Palm);
        Change(StyleOrders.CS_SUB_MSG_STYLE_RESET, Palm);
        Assert.Equal((Palm, 30, 0, $"{Palm}:1 {Frost}:1"), State());
        Assert.Equal(0.1, server.Loop.Ask(() => server.Rules.BuffBonus(anna, "", "CropOutputAdd")), 3);

        // An upgraded look can be reset, but only while another one is in use. The player gets back nine tenths of the
        // 400 silver that the second and third level cost.
        server.Loop.Ask(() => anna.Role.Looks.Find(look => look.StyleId == Palm)!.Level = 3);
        Change(StyleOrders.CS_SUB_MSG_STYLE_RESET, Palm);
        Use(Frost);
        Change(StyleOrders.CS_SUB_MSG_STYLE_RESET, Palm);
        Assert.Equal((Frost, 30 + 360, 0, $"{Palm}:1 {Frost}:1"), State());
    }

    [Fact]
    public async Task Equal_bonuses_of_two_styles_add_up()
    {
        const int guard = 302;
        const int heron = 201;
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        server.Loop.Ask(() => Purse.GiveMoney(anna, Purse.Silver, 1000));
        foreach (
            var (order, kind, look) in new[]
            {
                (StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE, STYLE_TYPE.STYLE_TYPE_WARFLAG, Lion),
                (StyleOrders.CS_SUB_MSG_BUY_MARCH_STYLE, STYLE_TYPE.STYLE_TYPE_MARCHFLAG, guard),
                (StyleOrders.CS_SUB_MSG_BUY_BOAT_STYLE, STYLE_TYPE.STYLE_TYPE_SHIPFLAG, heron),
            }
        )
        {
            Assert.Null(client.Refusal(order, look));
            Use(client, kind, look);
        }
        Assert.Equal(0.1, server.Loop.Ask(() => server.Rules.BuffBonus(anna, "", "AtkAdd")), 3);
        Assert.Equal(75, server.Loop.Ask(() => anna.Role.TradeBoatCap));
    }

    static void Use(TestClient client, STYLE_TYPE kind, int look) =>
        Assert.Null(client.Refusal(StyleOrders.CS_SUB_MSG_CHANGE_STYLE, new UseLook { Kind = kind, Look = look }));
}
