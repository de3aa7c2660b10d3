using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Prices and payments. A price can combine several kinds of things, by the ids of the tables: resources ("ResCrop"),
/// money ("Silver"), points that are properties of the player ("ExploitCur"), and cards ("Exp1001").
/// </summary>
public static class Costs
{
    /// <summary>
    /// Takes the whole price. If something is missing it takes nothing, and tells the player what they lack.
    /// </summary>
    public static bool Pay(Session session, params IEnumerable<(string Id, long Count)> parts)
    {
        var player = session.Me;
        var cost = parts
            .GroupBy(static part => part.Id)
            .Select(static same => (Id: same.Key, Count: same.Sum(static part => part.Count)))
            .ToList();
        foreach (var (id, count) in cost)
            if (count < 0 || Held(player, id) < count)
            {
                session.Refuse(TextForLack(player, id));
                return false;
            }
        foreach (var (id, count) in cost)
            if (count > 0)
                Take(player, id, count);
        return true;
    }

    /// <summary>Returns how much of something a player has.</summary>
    public static long Held(Player player, string id)
    {
        if (Purse.NumberOfResource(id) is { } resource)
            return Purse.Resource(player, resource);
        if (Currencies.MoneyOf(id) is { } money)
            return Purse.Money(player, money).Value;
        return IsPlayerProperty(player, id) ? Convert.ToInt64(player.Role[id]) : Bag.Count(player, id);
    }

    /// <summary>
    /// Returns the price in a column that lists kinds of money and amounts: "1:300;2:60" is 300 copper and 60 silver.
    /// </summary>
    public static IEnumerable<(string Id, long Count)> MoneyIn(PlainRow row, string column) =>
        row.Pairs(column).Select(static part => (Currencies.IdOf((CapitalType)int.Parse(part.Name)), part.Value));

    /// <summary>Returns the contents of a reward as a price, because exchanges store their prices like this.</summary>
    /// <param name="reward">A row of the table "Reward".</param>
    public static IEnumerable<(string Id, long Count)> OfReward(int reward) =>
        Rewards.Of(reward).Select(static part => (part.Id, (long)part.Count));

    /// <summary>
    /// Returns the price of work on a building on the map. In its table, resources and money have numbers, and items
    /// have ids.
    /// </summary>
    public static IEnumerable<(string Id, long Count)> OfWork(
        IEnumerable<(string Number, long Count)> resources,
        IEnumerable<(string Number, long Count)> money,
        IEnumerable<(string Id, long Count)> items
    ) =>
        [
            .. resources.Select(static part => (Currencies.IdOf((ResType)int.Parse(part.Number)), part.Count)),
            .. money.Select(static part => (Currencies.IdOf((CapitalType)int.Parse(part.Number)), part.Count)),
            .. items,
        ];

    /// <summary>Returns the price of an improvement for a hero of this quality.</summary>
    /// <param name="moneyId">The id of the improvement in the table "HeroMoney".</param>
    public static (string Id, long Count) OfImprovement(int moneyId, int color)
    {
        var (kind, amount) = GameTables.Get<HeroMoneyConfig>().Find("MoneyID", moneyId)!.PriceFor(color);
        return (Currencies.IdOf((CapitalType)kind), amount);
    }

    static void Take(Player player, string id, long count)
    {
        if (Purse.NumberOfResource(id) is { } resource)
            Purse.Pay(player, [(resource, count)]);
        else if (Currencies.MoneyOf(id) is { } money)
            Purse.PayMoney(player, money, count);
        else
        {
            if (IsPlayerProperty(player, id))
                player.Role[id] = Convert.ToInt64(player.Role[id]) - count;
            else
                Bag.Take(player, id, (int)count);
            player.World.Events.Tell(player, GameEvent.Spent, id, count);
        }
    }

    /// <summary>Gives something that was part of a price back to the player.</summary>
    public static void Return(Player player, string id, long count)
    {
        if (Purse.NumberOfResource(id) is { } resource)
            Purse.GiveBeyondLimit(player, resource, count);
        else if (Currencies.MoneyOf(id) is { } money)
            Purse.GiveMoney(player, money, count);
        else if (IsPlayerProperty(player, id))
            player.Role[id] = Convert.ToInt64(player.Role[id]) + count;
        else
            Bag.Add(player, id, (int)count);
    }

    static bool IsPlayerProperty(Player player, string id) => player.Role.Layout.IndexOf(id) >= 0;

    /// <summary>Returns the text key that tells a player what they lack.</summary>
    static string TextForLack(Player player, string id) =>
        id switch
        {
            Currencies.Silver => Currencies.TooLittleSilver,
            Currencies.Copper => Currencies.TooLittleCopper,
            Currencies.ArenaPoints => "Arena_FewPoints",
            _ when Currencies.Resources.Contains(id) || IsPlayerProperty(player, id) => BuildingRules.NeedsResources,
            _ => "personal_building_msg_21", // "Not enough materials."
        };
}
