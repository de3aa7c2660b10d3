using Common;
using Server.World;

namespace Server.Features;

/// <summary>A place where armies can deliver goods. Each kind has its number from <see cref="Goods.Kinds"/>.</summary>
public interface IStore
{
    bool Takes(Player from, long kind);

    /// <summary>Returns how much of a kind of goods the place has, and how much it can hold.</summary>
    (long Amount, long Capacity) GetStock(long kind);

    void Put(long kind, long amount);

    /// <summary>Reports a delivery to those who should know of it, such as the owner of the place.</summary>
    void Tell(LocalServer server, Player from, IReadOnlyList<(long Kind, long Amount)> delivered) { }
}

// The places that take goods.
partial class Freight
{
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

        public (long Amount, long Capacity) GetStock(long kind)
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

        public (long Amount, long Capacity) GetStock(long kind) =>
            (city.State!.GetLong(FamousCities.Stock(kind)), FamousCities.Stores);

        public void Put(long kind, long amount) =>
            city.State![FamousCities.Stock(kind)] = GetStock(kind).Amount + amount;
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

        public (long Amount, long Capacity) GetStock(long kind) =>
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
}
