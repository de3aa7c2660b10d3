using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Wheels of fortune. Each needs its own kind of ticket. For some wheels, players can buy a few tickets a day for
/// silver.
/// </summary>
sealed class LotteryFeature : IFeature
{
    public void Register(Router router)
    {
        router.On<string>(LotteryOrders.CS_CHALLENGE_MSG_LOTTERY_BUY, static (session, ticket) =>
        {
            if (WheelOf(ticket) is { } wheel)
                Draw(session, wheel, canBuyTicket: true);
        });
        router.On<AskWheelChances>(LotteryOrders.AskChances, static (session, question) =>
        {
            if (WheelOf(question.Ticket) is { } wheel)
                SendChances(session, wheel, question.Field);
        });
        router.EveryDay(static player => player.Role.LotteryPurchases.Clear());
    }

    /// <summary>A field of a wheel, and the items that the player can win if the wheel stops there now.</summary>
    sealed record Field(DrawRollsMainConfig Row, List<(string Item, float Weight)> Items)
    {
        /// <summary>How often the wheel stops at this field, compared to other fields.</summary>
        public float Weight { get; } =
            Items.Count == 0 ? 0 : GameTables.Get<LotteryRuleConfig>().Find(Row.ID)?.Weight ?? 0;
    }

    /// <summary>
    /// Returns the fields of a wheel. Their prizes don't include heroes whom the player will get as a gift, or who have
    /// all their stars.
    /// </summary>
    static List<Field> FieldsOf(Player player, DrawRollsKindConfig wheel)
    {
        var promisedHeroes = PubGuests.PromisedHeroes(player);
        return
        [
            .. wheel
                .Items.Select(static id => GameTables.Get<DrawRollsMainConfig>().Find(id)!)
                .Select(field => new Field(field, [.. ItemsOn(field)])),
        ];

        IEnumerable<(string, float)> ItemsOn(DrawRollsMainConfig field) =>
            field
                .Items.Where(item => !promisedHeroes.Contains(item) && Heroes.IsCardUseful(player, item))
                .Select(item => (item, WeightOf(field.RewardType, item)));
    }

    public static DrawRollsKindConfig? WheelOf(string ticket) =>
        GameTables.Get<DrawRollsKindConfig>().Find("ItemID", ticket);

    /// <param name="canBuyTicket">Whether the player buys a ticket if they have none.</param>
    public static void Draw(Session session, DrawRollsKindConfig wheel, bool canBuyTicket)
    {
        var ticket = wheel.ItemID;
        var hasPaid = Bag.Take(session.Me, ticket, amount: 1) || canBuyTicket && PayForTicket(session, wheel);
        if (!hasPaid)
        {
            session.Reply(SC_ITEM.SC_SUB_MSG_USE_ITEM, new UsedItem { Succeeded = false, Item = ticket });
            return;
        }
        var fields = FieldsOf(session.Me, wheel);
        var field = Chance.Draw(fields, static field => field.Weight);
        // Some wheels contain only heroes. If the player needs none of them, they get a substitute.
        var prize = field is null
            ? Rewards.One(Substitutes.ForHero, count: 1)
            : Rewards.One(Chance.Draw(field.Items, static item => item.Weight).Item, field.Row.Num);
        var given = Rewards.Give(session.Me, [prize]);
        session.Reply(
            SC_ITEM.SC_SUB_MSG_USE_ITEM,
            new UsedItem
            {
                Succeeded = true,
                Item = ticket,
                // A prize can be given in several parts, such as carts. The client shows them as one.
                Gained = given[0].Id,
                Count = given.Sum(static drop => drop.Count),
                // The substitute isn't on the wheel. The client's wheel still has to stop, so send the first field.
                WheelField = (field ?? fields[0]).Row.ID,
            }
        );
    }

    static void SendChances(Session session, DrawRollsKindConfig wheel, int fieldId)
    {
        var fields = FieldsOf(session.Me, wheel);
        if (fields.Find(field => field.Row.ID == fieldId) is not { } requestedField)
            return;
        var chanceOfField = requestedField.Weight / fields.Sum(static field => field.Weight);
        var chancePerWeight = chanceOfField / requestedField.Items.Sum(static item => item.Weight);
        session.Reply(
            SC_ITEM.Chances,
            new WheelFieldChances
            {
                Field = fieldId,
                Items = requestedField.Items.ConvertAll(item => new ItemChance
                {
                    Item = item.Item,
                    Chance = item.Weight * chancePerWeight,
                }),
            }
        );
    }

    static bool PayForTicket(Session session, DrawRollsKindConfig wheel)
    {
        var ticket = wheel.ItemID;
        var purchases = session.Role.LotteryPurchases;
        var purchasesToday = purchases.Find(purchase => purchase.ItemId == ticket);
        var timesToday = purchasesToday?.Times ?? 0;
        if (WheelTickets.PurchasesLeft(wheel.CanBuy, wheel.BuyTimes, timesToday) == 0)
        {
            session.Refuse("UIDrawRolls_NoTicket");
            return false;
        }
        if (!Costs.Pay(session, (Currencies.Silver, wheel.Price)))
            return false;
        purchasesToday ??= purchases.Add(new() { ItemId = ticket });
        purchasesToday.Times = timesToday + 1;
        return true;
    }

    /// <summary>
    /// Returns the weight of an item. If its type of reward has no rules, all items are equally likely.
    /// </summary>
    static float WeightOf(string rewardType, string item)
    {
        var rules = GameTables.Get<LotteryItemRuleConfig>().Rows.Where(rule => rule.RewardType == rewardType).ToList();
        return rules.Count == 0 ? 1 : rules.Find(rule => rule.Item == item)?.Weight ?? 0;
    }
}
