using System.Runtime.CompilerServices;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The harbours of the world where goods change hands, and what these cost there. Each day has prices of its own.</summary>
public static class TradeHouses
{
    const int Reach = 1, Usual = 100, Cheapest = 90, Swing = 21, TrendPercent = 20;

    /// <summary>Of building, as the map numbers them.</summary>
    public const int Kind = 251;
    public const int PaysWell = 1, HasToSpare = 2;

    static PlainTable Table => GameTables.Get("TradeHouseBaseData");
    public static IReadOnlyList<PlainRow> All => Table.Rows;
    public static PlainRow? Of(int id) => Table.Find("TradeID", id);
    public static int IdOf(PlainRow house) => house.Int("TradeID");
    public static (int X, int Y) PlaceOf(PlainRow house) => (house.Int("PosX"), house.Int("PosZ"));

    /// <summary>With its middle there.</summary>
    public static PlainRow? At(int x, int y) => Near(x, y, 0);
    /// <summary>It stands on the tiles round its middle too.</summary>
    public static bool Cover(int x, int y) => Near(x, y, Reach) is not null;

    static PlainRow? Near(int x, int y, int far) => places.GetValue(Table, static table => TileMap<PlainRow>.Of(PlaceOf, table.Rows))
        .Within(x - far, y - far, x + far, y + far).FirstOrDefault();
    /// <summary>Tables are read anew after the last game has ended: places of the old ones would name houses that nobody knows.</summary>
    static readonly ConditionalWeakTable<PlainTable, TileMap<PlainRow>> places = [];

    public static double Distance((int X, int Y) one, (int X, int Y) other) => Math.Sqrt(Math.Pow(one.X - other.X, 2) + Math.Pow(one.Y - other.Y, 2));

    // ---------- what the day brings

    /// <summary>What all harbours talk about: one house pays more than usual, or has more than it can store.</summary>
    public static (int Kind, PlainRow House) TrendOf(long day) => (1 + (int)(Lot($"{day} trend") % 2), All[(int)(Lot($"{day} house") % All.Count)]);

    /// <summary>What a load of a house's own goods costs there.</summary>
    public static int PriceAt(PlainRow house, long day) => Price(house, day, TrendOf(day) == (HasToSpare, house) ? TrendPercent : 0);

    /// <summary>What others think that it costs: they have not heard that the house has too much of it.</summary>
    public static int FamedPriceAt(PlainRow house, long day) => Price(house, day, 0);

    static int Price(PlainRow house, long day, int less) =>
        Math.Max(1, house.Int("BasePrice") * (Cheapest + (int)(Lot($"{day} {IdOf(house)}") % Swing) - less) / Usual);

    /// <summary>What a house gives above the usual price.</summary>
    public static int ExtraAt(PlainRow house, long day) => TrendOf(day) == (PaysWell, house) ? TrendPercent : 0;

    /// <summary>The same for the same words, on every server and after every restart.</summary>
    internal static uint Lot(string words)
    {
        const uint start = 2166136261, factor = 16777619;
        var lot = start;
        foreach (var letter in words) lot = (lot ^ letter) * factor;
        // Words that differ at their end alone shall not draw neighbouring lots.
        lot ^= lot >> 15;
        lot *= 2246822519;
        return lot ^ lot >> 13;
    }
}

/// <summary>What a house would like to have from another one.</summary>
public sealed record TradeOffer(PlainRow Source, PlainRow Target, int Colour, long Day)
{
    const int MostOffers = 4, Gain = 120, ColourPercent = 10, TilesOfPercent = 50, LoadOfColour = 300, All = 100;

    /// <summary>Of a hundred offers so many are better than plain, than green and than blue.</summary>
    static readonly int[] chances = [50, 22, 8];

    public string Uid => $"{TradeHouses.IdOf(Source)}-{TradeHouses.IdOf(Target)}-{Day}";
    /// <summary>What the buyer pays on the spot, and what the house gives for it then.</summary>
    public int Costs => TradeHouses.PriceAt(Target, Day);
    public int Pays => Math.Max(Costs + 1, (TradeHouses.FamedPriceAt(Target, Day) * (Gain + TradeHouses.ExtraAt(Source, Day) + ColourPercent * Colour
        + (int)TradeHouses.Distance(TradeHouses.PlaceOf(Source), TradeHouses.PlaceOf(Target)) / TilesOfPercent) + All - 1) / All);
    /// <summary>Only ships that carry so much are let go.</summary>
    public int Load => LoadOfColour * Math.Max(1, Colour);
    /// <summary>How often a day.</summary>
    public int Most => Math.Max(1, 3 - Colour);
    public int FreeBoxes => 1 + Colour;

    /// <summary>Those of one house for a player today. The first is plain, so that every ship finds something to do.</summary>
    public static List<TradeOffer> Of(Player player, PlainRow source, IEnumerable<PlainRow> known, long day)
    {
        return [.. known.Where(house => house != source).OrderBy(house => Lot(house, "turn")).Take(MostOffers).Select((house, place) =>
            new TradeOffer(source, house, place == 0 ? 0 : chances.Count(chance => Lot(house, "colour") % All < chance), day))];

        uint Lot(PlainRow house, string about) => TradeHouses.Lot($"{day} {player.Uid} {TradeHouses.IdOf(source)} {TradeHouses.IdOf(house)} {about}");
    }
}
