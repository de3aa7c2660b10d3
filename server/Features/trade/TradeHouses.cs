using System.Runtime.CompilerServices;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The trade houses in the world's harbours, and the prices of their goods, which change every day.</summary>
public static class TradeHouses
{
    const int Reach = 1;
    const int Usual = 100;
    const int Cheapest = 90;
    const int PriceRange = 21;
    const int TrendPercent = 20;

    /// <summary>The number that the map uses for this kind of building.</summary>
    public const int Kind = (int)CityType.CONF_CITY_TYPE_TRADE_HOUSE;
    public const int PaysWell = 1;
    public const int HasToSpare = 2;

    static PlainTable Table => GameTables.Get("TradeHouseBaseData");
    public static IReadOnlyList<PlainRow> All => Table.Rows;

    public static PlainRow? Of(int id) => Table.Find("TradeID", id);

    public static int IdOf(PlainRow house) => house.Int("TradeID");

    public static (int X, int Y) PlaceOf(PlainRow house) => (house.Int("PosX"), house.Int("PosZ"));

    /// <summary>Returns the trade house whose centre is on a tile.</summary>
    public static PlainRow? At(int x, int y) => Near(x, y, 0);

    /// <summary>
    /// Returns whether a trade house covers a tile, either with its centre or with the tiles around it.
    /// </summary>
    public static bool Cover(int x, int y) => Near(x, y, Reach) is not null;

    static PlainRow? Near(int x, int y, int far) =>
        places
            .GetValue(Table, static table => TileMap<PlainRow>.Of(PlaceOf, table.Rows))
            .Within(x - far, y - far, x + far, y + far)
            .FirstOrDefault();

    /// <summary>
    /// The places of the houses, cached for each table. When tables are loaded again, rows of the old ones must not be
    /// used any more.
    /// </summary>
    static readonly ConditionalWeakTable<PlainTable, TileMap<PlainRow>> places = [];

    public static double Distance((int X, int Y) one, (int X, int Y) other) =>
        Math.Sqrt(Math.Pow(one.X - other.X, 2) + Math.Pow(one.Y - other.Y, 2));

    // ---------- prices

    /// <summary>
    /// Returns the house that stands out on a day, and whether it pays more than usual or sells its own goods for less.
    /// </summary>
    public static (int Kind, PlainRow House) TrendOf(long day) =>
        (1 + (int)(HashOf($"{day} trend") % 2), All[(int)(HashOf($"{day} house") % All.Count)]);

    /// <summary>Returns the price of a house's own goods on a day.</summary>
    public static int PriceAt(PlainRow house, long day) =>
        Price(house, day, TrendOf(day) == (HasToSpare, house) ? TrendPercent : 0);

    /// <summary>Returns the price that other houses expect. They don't know about a discount.</summary>
    public static int ExpectedPriceAt(PlainRow house, long day) => Price(house, day, 0);

    static int Price(PlainRow house, long day, int less) =>
        Math.Max(
            1,
            house.Int("BasePrice") * (Cheapest + (int)(HashOf($"{day} {IdOf(house)}") % PriceRange) - less) / Usual
        );

    /// <summary>Returns how much more than usual a house pays on a day, in percent.</summary>
    public static int BonusAt(PlainRow house, long day) => TrendOf(day) == (PaysWell, house) ? TrendPercent : 0;

    /// <summary>
    /// Returns a pseudo-random number for a text. It is the same on every server, and after every restart.
    /// </summary>
    internal static uint HashOf(string words)
    {
        const uint start = 2166136261;
        const uint factor = 16777619;
        var lot = start;
        foreach (var letter in words)
            lot = (lot ^ letter) * factor;
        // Mix the bits again, because texts that differ only at the end would otherwise get similar numbers.
        lot ^= lot >> 15;
        lot *= 2246822519;
        return lot ^ lot >> 13;
    }
}

/// <summary>An order of a trade house for the goods of another one.</summary>
public sealed record TradeOffer(PlainRow Source, PlainRow Target, int Colour, long Day)
{
    const int MostOffers = 4;
    const int Gain = 120;
    const int ColourPercent = 10;
    const int TilesOfPercent = 50;
    const int LoadOfColour = 300;
    const int All = 100;

    /// <summary>
    /// How many percent of all offers are better than plain, better than green, and better than blue.
    /// </summary>
    static readonly int[] chances = [50, 22, 8];

    public string Uid => $"{TradeHouses.IdOf(Source)}-{TradeHouses.IdOf(Target)}-{Day}";

    /// <summary>
    /// What the player pays for the goods at the other house. <see cref="Pays"/> is what they get for them afterwards.
    /// </summary>
    public int Costs => TradeHouses.PriceAt(Target, Day);
    public int Pays =>
        Math.Max(
            Costs + 1,
            (
                TradeHouses.ExpectedPriceAt(Target, Day)
                    * (
                        Gain
                        + TradeHouses.BonusAt(Source, Day)
                        + ColourPercent * Colour
                        + (int)TradeHouses.Distance(TradeHouses.PlaceOf(Source), TradeHouses.PlaceOf(Target))
                            / TilesOfPercent
                    )
                + All
                - 1
            ) / All
        );

    /// <summary>The least that the player's ships must be able to carry.</summary>
    public int Load => LoadOfColour * Math.Max(1, Colour);

    /// <summary>How often the player can accept this offer in a day.</summary>
    public int Most => Math.Max(1, 3 - Colour);
    public int FreeBoxes => 1 + Colour;

    /// <summary>
    /// Returns a house's offers for a player on a day. The first is always a plain one, which even small ships can
    /// take.
    /// </summary>
    public static List<TradeOffer> Of(Player player, PlainRow source, IEnumerable<PlainRow> known, long day)
    {
        return
        [
            .. known
                .Where(house => house != source)
                .OrderBy(house => HashOf(house, "turn"))
                .Take(MostOffers)
                .Select(
                    (house, place) =>
                        new TradeOffer(
                            source,
                            house,
                            place == 0 ? 0 : chances.Count(chance => HashOf(house, "colour") % All < chance),
                            day
                        )
                ),
        ];

        uint HashOf(PlainRow house, string about) =>
            TradeHouses.HashOf($"{day} {player.Uid} {TradeHouses.IdOf(source)} {TradeHouses.IdOf(house)} {about}");
    }
}
