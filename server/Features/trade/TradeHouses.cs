using System.Runtime.CompilerServices;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The trade houses at the coasts of the world, and the prices of their goods, which change every day.</summary>
public static class TradeHouses
{
    /// <summary>How many tiles a trade house covers in each direction around its centre.</summary>
    const int Radius = 1;

    // A house's price varies each day between 90 and 110 percent of its base price. Special prices are another 20
    // percent better for the player.
    const int MinPercent = 90;
    const int PercentRange = 21;
    const int TrendPercent = 20;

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

    /// <summary>Returns the house with a special price on a day.</summary>
    public static (SpecialPrice Kind, TradeHouseBaseDataConfig House) TrendOf(long day) =>
        ((SpecialPrice)(1 + HashOf($"{day} trend") % 2), All[(int)(HashOf($"{day} house") % All.Count)]);

    /// <summary>Returns the price of a house's own goods on a day.</summary>
    public static int PriceAt(TradeHouseBaseDataConfig house, long day) =>
        Price(house, day, discount: TrendOf(day) == (SpecialPrice.SellsForLess, house) ? TrendPercent : 0);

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
        TrendOf(day) == (SpecialPrice.PaysMore, house) ? TrendPercent : 0;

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

/// <summary>A trade house's offer to pay for the goods of another one.</summary>
/// <param name="Source">The house that makes the offer.</param>
/// <param name="Target">The house that sells the goods.</param>
/// <param name="Colour">0 for white, 1 for green, 2 for blue, 3 for purple. The best offers are purple.</param>
public sealed record TradeOffer(TradeHouseBaseDataConfig Source, TradeHouseBaseDataConfig Target, int Colour, long Day)
{
    const int MaxOffers = 4;

    // The payment in percent of the goods' full price. It increases with the colour and the distance.
    const int BasePercent = 120;
    const int PercentPerColour = 10;
    const int TilesPerPercent = 50;
    const int LoadPerColour = 300;

    /// <summary>
    /// The percentages of offers that are at least green, at least blue, and purple.
    /// </summary>
    static readonly int[] chances = [50, 22, 8];

    public string Uid => $"{Source.TradeID}-{Target.TradeID}-{Day}";

    /// <summary>The price that the player pays for a unit of the goods.</summary>
    public int Price => TradeHouses.PriceAt(Target, Day);

    /// <summary>The payment for a unit of the goods, which is always more than <see cref="Price"/>.</summary>
    public int Payment
    {
        get
        {
            var distance = (int)TradeHouses.Distance(TradeHouses.PlaceOf(Source), TradeHouses.PlaceOf(Target));
            var percent =
                BasePercent + TradeHouses.BonusAt(Source, Day) + PercentPerColour * Colour + distance / TilesPerPercent;
            var roundedUp = (TradeHouses.FullPriceAt(Target, Day) * percent + 99) / 100;
            return Math.Max(Price + 1, roundedUp);
        }
    }

    /// <summary>The number of units that the player's ships must be able to carry.</summary>
    public int Load => LoadPerColour * Math.Max(1, Colour);

    /// <summary>How often the player can accept this offer in a day.</summary>
    public int TimesADay => Math.Max(1, 3 - Colour);

    public int FreeBoxes => 1 + Colour;

    /// <summary>
    /// Returns a house's offers for a player on a day. The first is always white, so that even small ships can carry
    /// the goods.
    /// </summary>
    /// <param name="reachableHouses">The houses that the player can sail to.</param>
    public static List<TradeOffer> Of(
        Player player,
        TradeHouseBaseDataConfig source,
        IEnumerable<TradeHouseBaseDataConfig> reachableHouses,
        long day
    )
    {
        return
        [
            .. reachableHouses
                .Where(house => house != source)
                .OrderBy(house => HashOf(house, "turn"))
                .Take(MaxOffers)
                .Select((house, index) => new TradeOffer(source, house, index == 0 ? 0 : ColourOf(house), day)),
        ];

        int ColourOf(TradeHouseBaseDataConfig house) => chances.Count(chance => HashOf(house, "colour") % 100 < chance);

        uint HashOf(TradeHouseBaseDataConfig house, string purpose) =>
            TradeHouses.HashOf($"{day} {player.Uid} {source.TradeID} {house.TradeID} {purpose}");
    }
}
