using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The mall. It always sells what the shop's file lists, and each day a few other goods at a discount.
/// </summary>
sealed class MallFeature(LocalServer server) : IFeature
{
    const string Bought = "mall_rec";
    const string Specials = "MallSpecial";
    const int Whole = 100;

    /// <summary>Something that the mall sells, either always or only today.</summary>
    sealed record Good(string Id, string Item, int Amount, int[] Prices, int Money, int Limit);

    readonly Dictionary<string, Good> always = server
        .Mall.DistinctBy(static row => row["ID"])
        .ToDictionary(
            static row => row["ID"],
            static row => new Good(
                row["ID"],
                row["ConfigID"],
                int.Parse(row["Amount"]),
                [.. row["PriceRule"].Split(',').Select(int.Parse)],
                int.Parse(row["CapitalType"]),
                int.Parse(row.GetValueOrDefault("LimitNum", "0"))
            )
        );

    IEnumerable<PlainRow> Today
    {
        get
        {
            var rows = GameTables.Get(Specials).Rows;
            var turn = server.Clock.Day % (rows.Max(static row => row.Int("Turn")) + 1);
            return always.Count == 0 ? [] : rows.Where(row => row.Int("Turn") == turn);
        }
    }

    public void Register(Router router)
    {
        router.On(ShopOrders.AskMall, (session, _) => Tell(session));
        router.On(ShopOrders.BuyInMall, (session, args) => Sell(session, args.Text()));
        router.EveryDay(static player =>
        {
            var rows = player.Thing.Table(Bought);
            while (rows.Rows.Count > 0)
                rows.Remove(rows.Rows[^1]);
        });
    }

    static int Times(Player player, string good) => player.Thing.Table(Bought).RowBy("good", good)?.Int("times") ?? 0;

    void Tell(Session session)
    {
        var begin = Clock.StartOf(server.Clock.Day);
        var end = Clock.StartOf(server.Clock.Day + 1);
        var today = Today.ToList();
        // Kind, name and description stay empty, because clients take them from the item.
        session.Reply(
            ShopAnswers.MallToday,
            [
                today.Count,
                .. today.SelectMany(row =>
                    new object[]
                    {
                        row["ID"],
                        new WideText(""),
                        0,
                        PriceOf(row),
                        new WideText(""),
                        row.Int("Limit"),
                        $"{row["Item"]}:{row.Int("Amount")}",
                        begin,
                        end,
                        Times(session.Me, row["ID"]),
                        0,
                        0,
                        row.Int("Discount"),
                        row.Int("Money"),
                    }
                ),
            ]
        );
        var bought = session.Role.Table(Bought).Rows;
        session.Reply(
            ShopAnswers.MallBought,
            [bought.Count, .. bought.SelectMany(static row => new object[] { row.Text("good"), row.Int("times") })]
        );
    }

    static int PriceOf(PlainRow special) => special.Int("Price") * (Whole - special.Int("Discount")) / Whole;

    void Sell(Session session, string id)
    {
        var good = always.GetValueOrDefault(id)
            ?? Today
                .Where(row => row["ID"] == id)
                .Select(static row => new Good(
                    row["ID"],
                    row["Item"],
                    row.Int("Amount"),
                    [PriceOf(row)],
                    row.Int("Money"),
                    row.Int("Limit")
                ))
                .FirstOrDefault();
        var times = Times(session.Me, id);
        if (good is null || !MallRules.IsLeft(good.Limit, times))
            session.Refuse("UIMarketPanel001");
        else if (Costs.Pay(session, (MallRules.CurrencyOf(good.Money), MallRules.PriceOf(good.Prices, times))))
        {
            var row = session.Role.Table(Bought).RowBy("good", id) ?? session.Role.Table(Bought).Add(("good", id));
            row["times"] = times + 1;
            Rewards.Give(session.Me, [Rewards.One(good.Item, good.Amount)]);
            server.Events.Tell(session.Me, GameEvent.Bought, Bought);
            session.Reply(ShopAnswers.BoughtInMall, id, good.Item, good.Amount);
            Tell(session);
        }
    }
}
