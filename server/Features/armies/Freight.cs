using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>A place where armies can deliver goods.</summary>
public interface IStore
{
    bool Takes(Player from, long kind);

    /// <summary>Returns how much of a kind of goods the place has, and how much it can hold.</summary>
    (long Amount, long Capacity) Of(long kind);

    void Put(long kind, long amount);

    /// <summary>Reports a delivery to those who should know of it, such as the owner of the place.</summary>
    void Tell(LocalServer server, Player from, IReadOnlyList<(long Kind, long Amount)> delivered) { }
}

/// <summary>The loading and the delivery of <see cref="Goods"/> that armies carry.</summary>
public static class Freight
{
    static bool IsSoldiers(long kind) => Recruits.ClassOfReserve(kind) is not null;

    static bool IsResource(long kind) => kind is >= 1 and <= Purse.Kinds;

    public static long CapacityOf(Player player, Army army) =>
        Armies
            .HeroesOf(player, army)
            .Sum(static hero =>
                (long)SoldierRules.Total(Soldiers.LevelOf(hero.SoldierLvType).CarryRes, hero.SoldierCount)
            );

    /// <summary>
    /// A player's city. Allies can bring resources there. Its lord can bring reserves from their other cities, but not
    /// to an outpost.
    /// </summary>
    sealed class CityStore(MapCity city) : IStore
    {
        City? Home => city.HasBuildings ? city.Owner!.City(city.State!.CityUid) : null;

        public bool Takes(Player from, long kind) =>
            city.Owner == from
                ? IsSoldiers(kind) && city.HasBuildings
                : IsResource(kind) && Alliances.AreAllies(city.Owner!, from);

        public void Put(long kind, long amount) => Freight.Put(city.Owner!, Home, kind, amount);

        public (long Amount, long Capacity) Of(long kind)
        {
            if (IsResource(kind))
            {
                var stock = Purse.Stock(city.Owner!, (int)kind);
                return (stock.Amount, stock.Maximum);
            }
            if (Home is not { } home || Recruits.ClassOfReserve(kind) is not { } soldierClass)
                return default;
            var reserves = Reserves.Count(home, soldierClass);
            return (reserves, reserves + Reserves.Room(home, soldierClass));
        }

        public void Tell(LocalServer server, Player from, IReadOnlyList<(long Kind, long Amount)> delivered)
        {
            if (city.Owner != from)
                News.Tell(
                    server,
                    city.Owner!,
                    "March_Goods",
                    from.Name,
                    city.X,
                    city.Y,
                    News.Goods(AmountsOf(delivered).Take(Purse.Kinds))
                );
        }
    }

    /// <summary>A famous city, which takes resources from members of the alliance that holds it.</summary>
    sealed class FamousCityStore(MapCity city) : IStore
    {
        public bool Takes(Player from, long kind) => FamousCities.IsOurs(from, city) && IsResource(kind);

        public (long Amount, long Capacity) Of(long kind) =>
            (city.State!.GetLong(FamousCities.Stock(kind)), FamousCities.Stores);

        public void Put(long kind, long amount) => city.State![FamousCities.Stock(kind)] = Of(kind).Amount + amount;
    }

    /// <summary>
    /// A fort, which takes goods from members of its alliance. One that houses no armies takes neither food nor
    /// soldiers.
    /// </summary>
    sealed class FortStore(Fort fort) : IStore
    {
        public bool Takes(Player from, long kind) =>
            Forts.IsOurs(from, fort)
            && (IsResource(kind) || IsSoldiers(kind))
            && (Forts.HousesArmies(fort) || kind is > Purse.Crop and <= Purse.Kinds);

        public (long Amount, long Capacity) Of(long kind) =>
            (Forts.Amount(fort, (int)kind), Forts.Capacity(fort, (int)kind));

        public void Put(long kind, long amount) => Forts.Add(fort, (int)kind, amount);

        /// <summary>
        /// Adds the delivery to the fort's log, and tells the founder that something came. The amounts are only in the
        /// log.
        /// </summary>
        public void Tell(LocalServer server, Player from, IReadOnlyList<(long Kind, long Amount)> delivered)
        {
            Forts.AddToLog(
                fort,
                server.Clock.Now,
                Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE,
                [from.Name, .. AmountsOf(delivered)]
            );
            if (server.World.PlayerBy(fort.Founder) is { } founder && founder != from && Forts.IsOurs(founder, fort))
                News.Tell(server, founder, "March_GoodsForFort", from.Name, fort.Name, fort.X, fort.Y);
        }
    }

    /// <summary>Returns the amount of each kind, in the order of <see cref="Goods.Kinds"/>.</summary>
    static IEnumerable<object> AmountsOf(IReadOnlyList<(long Kind, long Amount)> delivered) =>
        Goods.Kinds.Select(kind => (object)delivered.Where(part => part.Kind == kind).Sum(static part => part.Amount));

    /// <summary>Returns the stores at a place, or null if armies can't deliver goods there.</summary>
    public static IStore? At(LocalServer server, int x, int y)
    {
        if (Forts.At(server.World, x, y) is { } fort)
            return Forts.IsBuilt(fort) ? new FortStore(fort) : null;
        return Cities.At(server, x, y) switch
        {
            { Alliance: not null } famousCity => new FamousCityStore(famousCity),
            { Owner: not null } city => new CityStore(city),
            _ => null,
        };
    }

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
            var (stored, capacity) = target.Of(kind);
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
