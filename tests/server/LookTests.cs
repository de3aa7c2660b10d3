/// <summary>Tests that players buy, upgrade and use looks, and get the bonuses of those in use.</summary>
public sealed class LookTests : PlayerTest
{
    const int Palm = 2;
    const int Frost = 3;
    const int Lion = 101;

    [Fact]
    public void A_look_is_bought_before_it_is_used_and_helps_its_owner()
    {
        (int Look, long Silver, int Fragments, string Owned) State() =>
            Ask(() =>
                (
                    Anna.Role.OuterCityStyle,
                    Purse.Money(Anna, Purse.Silver).Value,
                    Bag.Count(Anna, "AppearanceFragment"),
                    string.Join(' ', Anna.Role.Looks.Select(look => $"{look.StyleId}:{look.Level}"))
                )
            );
        void Buy(StyleOrders order, int look) => Assert.Null(client.Refusal(order, look));
        void Change(StyleOrders order, int look) =>
            Assert.Null(client.Refusal(order, new ChangeLookLevel { Look = look, Kind = STYLE_TYPE.STYLE_TYPE_OUTER }));

        // The server ignores both orders: the player doesn't own the look yet, and it is no war flag.
        Use(STYLE_TYPE.STYLE_TYPE_OUTER, Palm);
        Buy(StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE, Palm);
        // The two looks cost 80 and 120. Fragments pay 30 of that, and the 200 silver of a new player the rest. The
        // second purchase of the same look is ignored.
        Ask(() => Bag.Add(Anna, "AppearanceFragment", 30));
        Buy(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, Palm);
        Buy(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, Palm);
        Buy(StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE, Frost);
        Assert.Equal("UI_Skin_NoSilver", client.Refusal(StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE, Lion));
        Use(STYLE_TYPE.STYLE_TYPE_OUTER, Palm);
        // Looks can't be upgraded in the first era, and there is nothing to refund for one that was never upgraded.
        Change(StyleOrders.CS_SUB_MSG_STYLE_UPDATE, Palm);
        Change(StyleOrders.CS_SUB_MSG_STYLE_RESET, Palm);
        Assert.Equal((Palm, 30, 0, $"{Palm}:1 {Frost}:1"), State());
        Assert.Equal(0.1, Ask(() => server.Rules.BuffBonus(Anna, "", "CropOutputAdd")), 3);

        // An upgraded look can be reset, but only while another one is in use. The player gets back nine tenths of the
        // 400 silver that the second and third level cost.
        Ask(() => Anna.Role.Looks.Find(look => look.StyleId == Palm)!.Level = 3);
        Change(StyleOrders.CS_SUB_MSG_STYLE_RESET, Palm);
        Use(STYLE_TYPE.STYLE_TYPE_OUTER, Frost);
        Change(StyleOrders.CS_SUB_MSG_STYLE_RESET, Palm);
        Assert.Equal((Frost, 30 + 360, 0, $"{Palm}:1 {Frost}:1"), State());
    }

    [Fact]
    public void Equal_bonuses_of_two_styles_add_up()
    {
        const int guard = 302;
        const int heron = 201;
        Ask(() => Purse.GiveMoney(Anna, Purse.Silver, 1000));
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
            Use(kind, look);
        }
        Assert.Equal(0.1, Ask(() => server.Rules.BuffBonus(Anna, "", "AtkAdd")), 3);
        Assert.Equal(75, Ask(() => Anna.Role.TradeBoatCap));
    }

    void Use(STYLE_TYPE kind, int look) =>
        Assert.Null(client.Refusal(StyleOrders.CS_SUB_MSG_CHANGE_STYLE, new UseLook { Kind = kind, Look = look }));
}
