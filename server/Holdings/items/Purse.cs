using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The resources and the money of players. Resources have the numbers of <see cref="ResType"/>, as in tables, orders and
/// the freight of armies.
/// </summary>
public static class Purse
{
    public const CapitalType Copper = CapitalType.CAPITAL_COPPRE;
    public const CapitalType Silver = CapitalType.CAPITAL_SILVER;
    public const int Crop = (int)ResType.RESOURCE_TYPE_CROP;

    /// <summary>The number of different resources. Their own numbers go from 1 to this.</summary>
    public const int Kinds = (int)ResType.RESOURCE_TYPE_STONE;

    /// <summary>Returns the number of a resource, or null for the id of anything else.</summary>
    public static int? NumberOfResource(string id) => (int?)Currencies.ResourceOf(id);

    public static long Resource(Player player, int kind) => Stock(player, kind).Amount;

    public static bool CanPay(Player player, IReadOnlyList<(int Kind, long Amount)> cost) =>
        cost.All(part => part.Amount >= 0 && Resource(player, part.Kind) >= part.Amount);

    /// <summary>Takes the whole price, or nothing if something is missing.</summary>
    public static bool Pay(Player player, IReadOnlyList<(int Kind, long Amount)> cost)
    {
        if (!CanPay(player, cost))
            return false;
        foreach (var (kind, amount) in cost)
        {
            Stock(player, kind).Amount -= amount;
            ReportSpent(player, Currencies.IdOf((ResType)kind), amount);
        }
        return true;
    }

    /// <summary>
    /// Adds resources that were bought, won or given back. Nothing is lost, even if the stores are full.
    /// </summary>
    public static void GiveBeyondLimit(Player player, int kind, long amount) => Stock(player, kind).Amount += amount;

    /// <summary>Gives back half of a price after the player has cancelled what they paid for.</summary>
    public static void RefundHalf(Player player, IReadOnlyList<(int Kind, long Amount)> cost) =>
        Refund(player, cost, percent: 50);

    /// <summary>Gives back some percent of a price.</summary>
    public static void Refund(Player player, IReadOnlyList<(int Kind, long Amount)> cost, int percent)
    {
        foreach (var (kind, amount) in cost)
            GiveBeyondLimit(player, kind, amount * percent / 100);
    }

    /// <summary>Removes resources that another player has taken. They don't count as spent.</summary>
    public static long TakeAway(Player player, int kind, long amount)
    {
        Stock(player, kind).Amount -= amount;
        return amount;
    }

    /// <summary>
    /// Adds resources up to the limit of the stores. What doesn't fit is lost. Stores that contain more than their
    /// limit already keep it.
    /// </summary>
    /// <returns>The amount that was added.</returns>
    public static long Give(Player player, int kind, long amount)
    {
        var stock = Stock(player, kind);
        var oldAmount = stock.Amount;
        var newAmount = Math.Max(oldAmount, Math.Min(oldAmount + amount, stock.Maximum));
        stock.Amount = newAmount;
        return newAmount - oldAmount;
    }

    public static bool IsFull(Player player, int kind) => Stock(player, kind).Amount >= Stock(player, kind).Maximum;

    public static bool PayMoney(Player player, CapitalType currency, long amount)
    {
        var money = Money(player, currency);
        if (amount < 0 || money.Value < amount)
            return false;
        money.Value -= amount;
        ReportSpent(player, Currencies.IdOf(currency), amount);
        return true;
    }

    public static void GiveMoney(Player player, CapitalType currency, long amount) =>
        Money(player, currency).Value += amount;

    public static Resource Stock(Player player, int kind) =>
        player.Role.Resources.Find(resource => resource.ResourceType == kind)
        ?? player.Role.Resources.Add(new() { ResourceType = kind });

    public static Currency Money(Player player, CapitalType currency) =>
        player.Role.Currencies.Find(money => money.CurrencyType == currency)
        ?? player.Role.Currencies.Add(new() { CurrencyType = currency });

    static void ReportSpent(Player player, string id, long amount)
    {
        if (amount > 0)
            player.World.Events.Tell(player, GameEvent.Spent, id, amount);
    }
}
