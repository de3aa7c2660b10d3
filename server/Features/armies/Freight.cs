using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The loading and the delivery of <see cref="Goods"/> that armies carry.</summary>
public static partial class Freight
{
    static bool IsSoldiers(long kind) => Recruits.ClassOfReserve(kind) is not null;

    static bool IsResource(long kind) => kind is >= 1 and <= Purse.Kinds;

    public static long CapacityOf(Player player, Army army) =>
        Armies
            .HeroesOf(player, army)
            .Sum(static hero =>
                (long)SoldierRules.Total(Soldiers.LevelOf(hero.SoldierLvType).CarryRes, hero.SoldierCount)
            );

    /// <summary>Returns the amount of each kind, in the order of <see cref="Goods.Kinds"/>.</summary>
    static IEnumerable<object> AmountsOf(IReadOnlyList<(long Kind, long Amount)> delivered) =>
        Goods.Kinds.Select(kind => (object)delivered.Where(part => part.Kind == kind).Sum(static part => part.Amount));

    /// <summary>
    /// Returns the load of an army that is to carry these goods, or null if it can't, for example because the player
    /// lacks them or they are too heavy. An army that lives in a fort can't carry reserves. <see cref="Take"/> takes
    /// the goods.
    /// </summary>
    public static string? LoadOf(Player player, Army army, IStore target, IReadOnlyList<(long Kind, long Amount)> goods)
    {
        if (goods.Count == 0)
            return null;
        var home = player.City(army.CityUID);
        if (
            goods.Select(static part => part.Kind).Distinct().Count() < goods.Count
            || goods.Any(part => part.Amount <= 0 || !target.Takes(player, part.Kind))
        )
            return null;
        if (goods.Any(part => part.Amount > CountAtHome(part.Kind)))
            return null;
        if (goods.Sum(static part => part.Amount * Goods.WeightOf(part.Kind)) > CapacityOf(player, army))
            return null;
        return Write(goods);

        long CountAtHome(long kind)
        {
            if (Recruits.ClassOfReserve(kind) is not { } soldierClass)
                return Purse.Resource(player, (int)kind);
            return home is null ? 0 : Reserves.Count(home, soldierClass);
        }
    }

    /// <summary>Takes a load from the player's resources, and from the reserves of the army's home city.</summary>
    public static void Take(Player player, Army army, string load)
    {
        foreach (var (kind, amount) in Read(load))
            Put(player, player.City(army.CityUID), kind, -amount);
    }

    /// <summary>Delivers as much of a load as the place has room for.</summary>
    /// <returns>The rest of the load.</returns>
    public static string Deliver(LocalServer server, Player player, IStore target, string load)
    {
        List<(long, long)> delivered = [];
        List<(long, long)> remaining = [];
        foreach (var (kind, amount) in Read(load))
        {
            var (stored, capacity) = target.GetStock(kind);
            var accepted = Math.Clamp(capacity - stored, 0, amount);
            if (accepted > 0)
            {
                target.Put(kind, accepted);
                delivered.Add((kind, accepted));
            }
            if (accepted < amount)
                remaining.Add((kind, amount - accepted));
        }
        if (delivered.Count > 0)
            target.Tell(server, player, delivered);
        return Write(remaining);
    }

    /// <summary>Returns a load to the stores at home, even if that exceeds their capacity.</summary>
    public static void Unload(Player player, Army army, string load)
    {
        foreach (var (kind, amount) in Read(load))
            Put(player, Armies.SlotCityOf(player, army), kind, amount);
    }

    static void Put(Player player, City? city, long kind, long amount)
    {
        if (IsResource(kind))
            Purse.GiveBeyondLimit(player, (int)kind, amount);
        else if (city is not null && Recruits.ClassOfReserve(kind) is { } soldierClass)
            Reserves.Add(city, soldierClass, amount);
    }

    static string Write(IEnumerable<(long Kind, long Amount)> goods) =>
        string.Join(
            ',',
            goods.Select(static part => string.Create(CultureInfo.InvariantCulture, $"{part.Kind}:{part.Amount}"))
        );

    static IEnumerable<(long Kind, long Amount)> Read(string load) =>
        load.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static part => part.Split(':'))
            .Select(static part =>
                (long.Parse(part[0], CultureInfo.InvariantCulture), long.Parse(part[1], CultureInfo.InvariantCulture))
            );
}
