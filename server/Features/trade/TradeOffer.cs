using Server.World;

namespace Server.Features;

/// <summary>A trade house's offer to pay for the goods of another one.</summary>
/// <param name="Source">The house that makes the offer.</param>
/// <param name="Target">The house that sells the goods.</param>
/// <param name="Colour">0 for white, 1 for green, 2 for blue, 3 for purple. The best offers are purple.</param>
public sealed record TradeOffer(TradeHouseBaseDataConfig Source, TradeHouseBaseDataConfig Target, int Colour, long Day)
{
    const int MaxOffers = 4;
    const int White = 0;
    const int TimesOfWhiteOffer = 3;

    // The buying price, in percent of the goods' full price, increases with the colour and the distance. The capacity
    // that a fleet needs increases with the colour.
    const int BasePercent = 120;
    const int PercentPerColour = 10;
    const int TilesPerPercent = 50;
    const int CapacityPerColour = 300;

    /// <summary>
    /// The percentages of offers that are at least green, at least blue, and purple.
    /// </summary>
    static readonly int[] chances = [50, 22, 8];

    public string Uid => $"{Source.TradeID}-{Target.TradeID}-{Day}";

    /// <summary>The price at which <see cref="Target"/> sells a unit of its goods.</summary>
    public int SalePrice => TradeHouses.PriceAt(Target, Day);

    /// <summary>
    /// The price at which <see cref="Source"/> buys a unit, which is always more than <see cref="SalePrice"/>.
    /// </summary>
    public int BuyPrice
    {
        get
        {
            var distance = (int)TradeHouses.Distance(TradeHouses.PlaceOf(Source), TradeHouses.PlaceOf(Target));
            var percent =
                BasePercent + TradeHouses.BonusAt(Source, Day) + PercentPerColour * Colour + distance / TilesPerPercent;
            var roundedUp = (TradeHouses.FullPriceAt(Target, Day) * percent + 99) / 100;
            return Math.Max(SalePrice + 1, roundedUp);
        }
    }

    /// <summary>The number of units that the player's ships must be able to carry.</summary>
    public int NeededCapacity => CapacityPerColour * Math.Max(1, Colour);

    /// <summary>How often the player can accept this offer in a day.</summary>
    public int TimesADay => Math.Max(1, TimesOfWhiteOffer - Colour);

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
                .Select((house, index) => new TradeOffer(source, house, index == 0 ? White : ColourOf(house), day)),
        ];

        int ColourOf(TradeHouseBaseDataConfig house) => chances.Count(chance => HashOf(house, "colour") % 100 < chance);

        uint HashOf(TradeHouseBaseDataConfig house, string purpose) =>
            TradeHouses.HashOf($"{day} {player.Uid} {source.TradeID} {house.TradeID} {purpose}");
    }
}
