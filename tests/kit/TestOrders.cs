/*
 * Turns plain arguments into the order objects that tests send, and leaves the sending to the
 * caller. The methods share no state, so they can be called in any sequence, and they check
 * nothing: a wrong id, count or position goes into the order as it is. Orders with a destination
 * get their route from RouteTo.
 */
using Common;

namespace TestKit;

/// <summary>
/// Orders for buildings and armies. The server finds the route of a march itself, so they only name the target.
/// </summary>
public static class TestOrders
{
    public static BuildingOrder Building(BuildType kind, int plot, string city) =>
        new()
        {
            Kind = kind,
            Plot = plot,
            City = city,
        };

    /// <summary>
    /// Differs from Building by its fixed option, so a test that hurries a building in another way
    /// needs its own HurryBuilding.
    /// </summary>
    public static HurryBuilding FinishForFree(BuildType kind, int plot, string city) =>
        new()
        {
            Kind = kind,
            Plot = plot,
            Option = QuickWork.ForFree,
            City = city,
        };

    public static TrainReserves Train(BuildType camp, string city, int count) =>
        new()
        {
            Camp = camp,
            City = city,
            Count = count,
        };

    public static BuildFort Fort(string name, int x, int y) =>
        new()
        {
            Name = name,
            Kind = CityType.CONF_CITY_TYPE_FORT,
            X = x,
            Y = y,
        };

    public static AttackRegion AttackRegion(int region, string army, string city) =>
        new()
        {
            Region = region,
            Army = army,
            City = city,
        };

    /// <summary>
    /// With the defaults, a march to (5, 7) has the route [(5, 7)], no refill and 0 rounds.
    /// </summary>
    public static SendArmy March(string army, MarchType purpose, int x, int y, bool refill = false, int rounds = 0) =>
        new()
        {
            Army = army,
            Purpose = purpose,
            Refill = refill,
            Rounds = rounds,
            Route = RouteTo(x, y),
        };

    public static CallArmyHome CallHome(string army)
    {
        // Callers can't choose these points; only the army's id differs between two such orders.
        var unused = new MapPoint { X = 0, Y = 0 };
        return new()
        {
            Army = army,
            From = unused,
            Home = unused,
        };
    }

    /// <summary>
    /// Keeps the sequence of the goods and doesn't merge equal kinds: (1, 50) and (1, 20) stay two
    /// entries. Without goods, the list is empty.
    /// </summary>
    public static SendGoods Carry(string army, int x, int y, params (long Kind, long Amount)[] goods) =>
        new()
        {
            Army = army,
            Goods = [.. goods.Select(static part => new GoodsAmount { Kind = part.Kind, Amount = part.Amount })],
            Route = RouteTo(x, y),
        };

    /// <summary>
    /// Names no army, only the fort's position; x and y are the destination.
    /// </summary>
    public static SendFortArmies MarchFromFort((int X, int Y) fort, MarchType purpose, int x, int y) =>
        new()
        {
            Purpose = purpose,
            Fort = new() { X = fort.X, Y = fort.Y },
            Route = RouteTo(x, y),
        };

    /// <summary>
    /// A formation that is left out stays null in the order, which keeps it distinct from 0.
    /// </summary>
    public static AddHero AddHero(string city, string army, int position, string hero, int? formation = null) =>
        new()
        {
            City = city,
            Army = army,
            Position = position,
            Hero = hero,
            Formation = formation,
        };

    public static RemoveHero RemoveHero(string city, string army, int position) =>
        new()
        {
            City = city,
            Army = army,
            Position = position,
        };

    public static OrderSoldiers Fill(string army, params (string Hero, int Count)[] heroes) =>
        new()
        {
            Army = army,
            Heroes = [.. heroes.Select(static row => new NewSoldiers { Hero = row.Hero, Count = row.Count })],
        };

    /// <summary>
    /// The single point is the destination, without the start or any steps between.
    /// </summary>
    static List<MapPoint> RouteTo(int x, int y) => [new() { X = x, Y = y }];
}
