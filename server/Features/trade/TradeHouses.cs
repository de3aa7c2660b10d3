using System.Runtime.CompilerServices;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The trade houses at the coasts of the world, and the prices of their goods, which change every day.
/// </summary>
public static class TradeHouses
{
    /// <summary>How many tiles a trade house covers in each direction around its centre.</summary>
    const int Radius = 1;

    // A house's price varies each day between 90 and 110 percent of its base price. Special prices are another 20
    // percent better for the player.
    const int MinPercent = 90;
    const int PercentRange = 21;
    const int SpecialPercent = 20;

    static PlainTable<TradeHouseBaseDataConfig> Table => GameTables.Get<TradeHouseBaseDataConfig>();
    public static IReadOnlyList<TradeHouseBaseDataConfig> All => Table.Rows;

    public static TradeHouseBaseDataConfig? Of(int id) => Table.Find("TradeID", id);

    public static (int X, int Y) PlaceOf(TradeHouseBaseDataConfig house) => (house.PosX, house.PosZ);

    /// <summary>Returns the trade house whose centre is on a tile.</summary>
    public static TradeHouseBaseDataConfig? At(int x, int y) => FindNear(x, y, radius: 0);

    /// <summary>
    /// Returns whether a trade house covers a tile, either with its centre or with the tiles around it.
    /// </summary>
    public static bool Covers(int x, int y) => FindNear(x, y, Radius) is not null;

    static TradeHouseBaseDataConfig? FindNear(int x, int y, int radius) =>
        maps.GetValue(Table, static _ => TileMap<TradeHouseBaseDataConfig>.Of(PlaceOf, All))
            .Within(x - radius, y - radius, x + radius, y + radius)
            .FirstOrDefault();

    /// <summary>
    /// The map of the trade houses, cached for each loaded table. When the game's tables are loaded again, the new
    /// table gets a new map.
    /// </summary>
    static readonly ConditionalWeakTable<PlainTable, TileMap<TradeHouseBaseDataConfig>> maps = [];

    public static double Distance((int X, int Y) place, (int X, int Y) other) =>
        Math.Sqrt(Math.Pow(place.X - other.X, 2) + Math.Pow(place.Y - other.Y, 2));

    // ---------- prices

    /// <summary>Returns the special price of a day, and the house that has it.</summary>
    public static (SpecialPrice Kind, TradeHouseBaseDataConfig House) SpecialPriceOn(long day)
    {
        var kind = HashOf($"{day} trend") % 2 == 0 ? SpecialPrice.PaysMore : SpecialPrice.SellsForLess;
        return (kind, All[(int)(HashOf($"{day} house") % All.Count)]);
    }

    /// <summary>Returns the price of a house's own goods on a day.</summary>
    public static int PriceAt(TradeHouseBaseDataConfig house, long day) =>
        Price(house, day, discount: SpecialPriceOn(day) == (SpecialPrice.SellsForLess, house) ? SpecialPercent : 0);

    /// <summary>
    /// Returns the price of a house's own goods without a discount. What other houses pay for the goods depends on it.
    /// </summary>
    public static int FullPriceAt(TradeHouseBaseDataConfig house, long day) => Price(house, day, discount: 0);

    /// <param name="discount">In percent of the base price.</param>
    static int Price(TradeHouseBaseDataConfig house, long day, int discount)
    {
        var percent = MinPercent + (int)(HashOf($"{day} {house.TradeID}") % PercentRange) - discount;
        return Math.Max(1, house.BasePrice * percent / 100);
    }

    /// <summary>Returns how much more than usual a house pays on a day, in percent.</summary>
    public static int BonusAt(TradeHouseBaseDataConfig house, long day) =>
        SpecialPriceOn(day) == (SpecialPrice.PaysMore, house) ? SpecialPercent : 0;

    /// <summary>
    /// Returns a pseudo-random number for a text. It is the same on every server, and after every restart.
    /// </summary>
    internal static uint HashOf(string text)
    {
        const uint start = 2166136261;
        const uint factor = 16777619;
        var hash = start;
        foreach (var letter in text)
            hash = (hash ^ letter) * factor;
        // Mix the bits again, because texts that differ only at the end would otherwise get similar numbers.
        hash ^= hash >> 15;
        hash *= 2246822519;
        return hash ^ hash >> 13;
    }
}
