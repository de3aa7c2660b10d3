using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>What an army carries to another city: resources by their numbers from 1 on, and reserves by what the city's table calls them.</summary>
public static class Freight
{
    /// <summary>A soldier takes the room of two.</summary>
    const int RoomOfSoldier = 2;

    static int ClassOf(long kind) => (int)kind - Recruits.ReserveOf(0);
    static bool IsSoldiers(long kind) => ClassOf(kind) is >= 0 and < Reserves.Classes;
    static bool IsResource(long kind) => kind is >= 1 and <= Purse.Kinds;

    public static long RoomOf(Player player, Thing army) =>
        Armies.HeroesOf(player, army).Sum(static hero => (long)Math.Ceiling(Soldiers.LevelOf(hero.Int("SoldierLvType")).Float("CarryRes") * hero.Int("SoldierCount")));

    /// <summary>What the target may get: between own cities reserves wander, an ally gets resources.</summary>
    public static bool IsWelcome(Player player, MapCity target, long kind) => target.Owner == player ? IsSoldiers(kind) && !target.IsOutpost : IsResource(kind);

    /// <summary>How much of a kind a city has, and how much it can hold.</summary>
    public static (long Held, long Most) StoreOf(MapCity city, long kind)
    {
        if (city.Alliance is not null) return (city.State!.Long(FamousCities.Stock(kind)), FamousCities.Stores);
        if (IsResource(kind)) return (Purse.Stock(city.Owner!, (int)kind).Long("amount"), Purse.Stock(city.Owner!, (int)kind).Long("maximum"));
        if (city.IsOutpost || city.Owner!.City(city.State!.Text("city uid")) is not { } home) return default;
        var held = Reserves.Count(home, ClassOf(kind));
        return (held, held + Reserves.Room(home, ClassOf(kind)));
    }

    /// <summary>Takes the goods out of the stores of the army's home.</summary>
    /// <returns>The load, or null when they aren't there, not welcome, or too much for the army.</returns>
    public static string? Load(Player player, Thing army, MapCity target, IReadOnlyList<(long Kind, long Amount)> goods)
    {
        if (goods.Count == 0 || player.City(army.Text("CityUID")) is not { } home) return null;
        if (goods.Select(static part => part.Kind).Distinct().Count() < goods.Count || goods.Any(part => part.Amount <= 0 || !IsWelcome(player, target, part.Kind))) return null;
        if (goods.Any(part => part.Amount > (IsSoldiers(part.Kind) ? Reserves.Count(home, ClassOf(part.Kind)) : Purse.Resource(player, (int)part.Kind)))) return null;
        if (goods.Sum(static part => part.Amount * (IsSoldiers(part.Kind) ? RoomOfSoldier : 1)) > RoomOf(player, army)) return null;
        foreach (var (kind, amount) in goods) Put(player, home, kind, -amount);
        return Write(goods);
    }

    /// <summary>As much as finds room there.</summary>
    /// <returns>What is left.</returns>
    public static string Deliver(MapCity target, string load) => Write(Read(load).Select(part =>
    {
        var (held, most) = StoreOf(target, part.Kind);
        var given = Math.Clamp(most - held, 0, part.Amount);
        if (given > 0 && target.Alliance is not null) target.State![FamousCities.Stock(part.Kind)] = held + given;
        else if (given > 0) Put(target.Owner!, target.Owner!.City(target.State!.Text("city uid")), part.Kind, given);
        return (part.Kind, part.Amount - given);
    }).Where(static part => part.Item2 > 0));

    /// <summary>What comes home again finds its place there, however full the stores are.</summary>
    public static void Unload(Player player, Thing army, string load)
    {
        foreach (var (kind, amount) in Read(load)) Put(player, player.City(army.Text("CityUID")), kind, amount);
    }

    static void Put(Player player, Thing? city, long kind, long amount)
    {
        if (IsResource(kind)) Purse.GiveAll(player, (int)kind, amount);
        else if (city is not null) Reserves.Add(city, ClassOf(kind), amount);
    }

    static string Write(IEnumerable<(long Kind, long Amount)> goods) => string.Join(',', goods.Select(static part => string.Create(CultureInfo.InvariantCulture, $"{part.Kind}:{part.Amount}")));

    static IEnumerable<(long Kind, long Amount)> Read(string load) => load.Split(',', StringSplitOptions.RemoveEmptyEntries)
        .Select(static part => part.Split(':')).Select(static part => (long.Parse(part[0], CultureInfo.InvariantCulture), long.Parse(part[1], CultureInfo.InvariantCulture)));
}
