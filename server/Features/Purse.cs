/*
 * Reads and changes the resource and money rows stored on a player's Thing. Stock and Money find
 * the row for a kind or currency and add one if it is missing, so even a plain query such as
 * Resource or IsFull can create a row. Pay and PayMoney compare the balance with the price before
 * they write, and return false with the amounts unchanged if it is too small.
 */
using Server.World;

namespace Server.Features;

/// <summary>What a player owns of resources (1 crop, 2 wood, 3 metal, 4 stone) and of money.</summary>
public static class Purse
{
    public const int Copper = 1, Silver = 2, Kinds = 4;

    public static long Resource(Thing role, int kind) => Stock(role, kind).Long("amount");

    /// <summary>All or nothing.</summary>
    public static bool Pay(Thing role, IReadOnlyList<(int Kind, long Amount)> cost)
    {
        // The whole cost is checked before the first deduction, so a shortage in a later part
        // can't leave earlier parts paid.
        if (cost.Any(part => Resource(role, part.Kind) < part.Amount)) return false;
        foreach (var (kind, amount) in cost) Stock(role, kind)["amount"] = Resource(role, kind) - amount;
        return true;
    }

    /// <summary>What does not fit into the stores is lost. Stores that hold more already keep it.</summary>
    /// <returns>What found room.</returns>
    public static long Give(Thing role, int kind, long amount)
    {
        var stock = Stock(role, kind);
        var (has, most) = (stock.Long("amount"), stock.Long("maximum"));
        // A stock of 90, a maximum of 100 and a gift of 20 give 100, so 10 is returned. A stock of
        // 120 stays 120 and returns 0.
        var now = Math.Max(has, Math.Min(has + amount, most));
        stock["amount"] = now;
        return now - has;
    }

    public static bool IsFull(Thing role, int kind) => Stock(role, kind).Long("amount") >= Stock(role, kind).Long("maximum");

    public static bool PayMoney(Thing role, int currency, long amount)
    {
        var money = Money(role, currency);
        if (money.Long("value") < amount) return false;
        money["value"] = money.Long("value") - amount;
        return true;
    }

    public static void GiveMoney(Thing role, int currency, long amount)
    {
        var money = Money(role, currency);
        money["value"] = money.Long("value") + amount;
    }

    public static Row Stock(Thing role, int kind) =>
        role.Table("resource_rec").RowBy("resource type", kind) ?? role.Table("resource_rec").Add(("resource type", kind));

    public static Row Money(Thing role, int currency) =>
        role.Table("player_capital_rec").RowBy("currency type", currency) ?? role.Table("player_capital_rec").Add(("currency type", currency));
}
