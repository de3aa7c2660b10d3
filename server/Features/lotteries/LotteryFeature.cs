using Common;
using Server.World;

namespace Server.Features;

/// <summary>Prize wheels. Each needs its own kind of ticket, of which players can buy a few a day for silver.</summary>
sealed class LotteryFeature : IFeature
{
    const int Done = 1;
    const int Failed = 0;
    const string Bought = "lottery_buy_count_rec";

    public void Register(Router router)
    {
        router.On(LotteryOrders.CS_CHALLENGE_MSG_LOTTERY_BUY, static (session, args) =>
        {
            if (WheelOf(args.Text()) is { } wheel)
                Draw(session, wheel, mayBuy: true);
        });
        router.On(LotteryOrders.AskChances, static (session, args) =>
        {
            if (WheelOf(args.Text()) is { } wheel)
                TellChances(session, wheel, args.Int());
        });
        router.EveryDay(static player => player.Thing.Table(Bought).Clear());
    }

    /// <summary>A field on a wheel, with what the player can get there now.</summary>
    sealed record Place(PlainRow Row, List<(string Item, float Weight)> Things)
    {
        public float Weight { get; } =
            Things.Count == 0 ? 0 : GameTables.Get("LotteryRule").Find("ID", Row["ID"])?.Float("Weight") ?? 0;
    }

    /// <summary>
    /// Returns the fields of a wheel. As in the pub, they leave out heroes whom the player will get as a gift, or who
    /// have all their stars.
    /// </summary>
    static List<Place> PlacesOf(Player player, PlainRow wheel)
    {
        var promised = PubFeature.PromisedHeroes(player);
        return wheel
            .List("Items")
            .Select(static id => GameTables.Get("DrawRollsMain").Find("ID", id)!)
            .Select(row => new Place(
                row,
                [
                    .. row.List("Items")
                        .Where(item => !promised.Contains(item) && Heroes.IsCardUseful(player, item))
                        .Select(item => (item, WeightOf(row["RewardType"], item))),
                ]
            ))
            .ToList();
    }

    public static PlainRow? WheelOf(string ticket) => GameTables.Get("DrawRollsKind").Find("ItemID", ticket);

    /// <param name="mayBuy">Whether the player buys a ticket if they have none.</param>
    public static void Draw(Session session, PlainRow wheel, bool mayBuy)
    {
        var ticket = wheel["ItemID"];
        if (!Bag.Take(session.Me, ticket, 1) && !(mayBuy && Pay(session, wheel)))
        {
            session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM, Failed, ticket, "", 0, 0);
            return;
        }
        var places = PlacesOf(session.Me, wheel);
        var place = Chance.Draw(places, static place => place.Weight);
        // Some wheels contain only heroes, and the player may not need any of them.
        var prize = place is null
            ? Rewards.One(Substitutes.ForHero, 1)
            : Rewards.One(Chance.Draw(place.Things, static thing => thing.Weight).Item, place.Row.Int("Num"));
        var given = Rewards.Give(session.Me, [prize]);
        session.Reply(
            SC_ITEM.SC_SUB_MSG_USE_ITEM,
            Done,
            ticket,
            given[0].Id,
            given.Sum(static drop => drop.Count),
            (place ?? places[0]).Row.Int("ID")
        );
    }

    static void TellChances(Session session, PlainRow wheel, int id)
    {
        var places = PlacesOf(session.Me, wheel);
        if (places.Find(place => place.Row.Int("ID") == id) is not { } asked)
            return;
        var share =
            asked.Weight / places.Sum(static place => place.Weight) / asked.Things.Sum(static thing => thing.Weight);
        session.Reply(
            SC_ITEM.Chances,
            [id, .. asked.Things.SelectMany(thing => (object[])[thing.Item, thing.Weight * share])]
        );
    }

    static bool Pay(Session session, PlainRow wheel)
    {
        var rows = session.Role.Table(Bought);
        var ticket = wheel["ItemID"];
        var times = rows.RowBy("item id", ticket)?.Int("times") ?? 0;
        if (!wheel.Bool("CanBuy") || times >= wheel.Int("BuyTimes"))
        {
            session.Refuse("UIDrawRolls_NoTicket");
            return false;
        }
        if (!Costs.Pay(session, ("Silver", wheel.Int("Price"))))
            return false;
        (rows.RowBy("item id", ticket) ?? rows.Add(("item id", ticket)))["times"] = times + 1;
        return true;
    }

    /// <summary>
    /// Returns the weight of an item. If its type of reward has no rules, all items are equally likely.
    /// </summary>
    static float WeightOf(string rewardType, string item)
    {
        var rules = GameTables.Get("LotteryItemRule").Rows.Where(rule => rule["RewardType"] == rewardType).ToList();
        return rules.Count == 0 ? 1 : rules.Find(rule => rule["Item"] == item)?.Float("Weight") ?? 0;
    }
}
