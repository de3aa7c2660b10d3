namespace Common;

/// <summary>An offer of the weekly shop, and the format in which the server sends all offers as one text.</summary>
public sealed record LimitShopData
{
    /// <summary>The number of the weekly shop in orders. There is only this one.</summary>
    public const string ShopNumber = "1";

    const char OfferSeparator = '|';
    const char ValueSeparator = ';';
    const char ItemSeparator = ',';
    const int FullPercent = 100;
    const int ValuesPerOffer = 16;

    /// <summary>The number of values for each item: its id, its amount, and one that isn't in use.</summary>
    const int ValuesPerItem = 3;

    public required int ID { get; init; }

    /// <summary>The text key of the name.</summary>
    public required string Name { get; init; }

    /// <summary>In silver, before the discount.</summary>
    public required int Price { get; init; }

    /// <summary>The ids of the items that the buyer gets, with their amounts.</summary>
    public required List<(string Id, int Amount)> Items { get; init; }

    /// <summary>The text key of the description.</summary>
    public required string ItemDesc { get; init; }

    /// <summary>The first day of the offer, such as 2026-12-21.</summary>
    public required string BeginTime { get; init; }

    /// <summary>The last day of the offer, such as 2026-12-27.</summary>
    public required string EndTime { get; init; }

    /// <summary>How often the player can still buy the offer this week.</summary>
    public required int Count { get; init; }

    /// <summary>Whether the shop recommends the offer.</summary>
    public required bool Recommend { get; init; }

    /// <summary>The share of the price that the player pays, in percent: 80 for a discount of 20 %.</summary>
    public required int PricePercent { get; init; }

    /// <summary>The price in silver that the player pays.</summary>
    public int NowPrice => Price * PricePercent / FullPercent;

    public static string Write(IEnumerable<LimitShopData> offers) =>
        string.Join(OfferSeparator, offers.Select(static offer => offer.Write()));

    /// <summary>
    /// Writes the values of the offer. None may be empty, because older clients leave out empty ones.
    /// </summary>
    string Write()
    {
        const int unused = 0;
        var items = Items.Select(static item => string.Join(ItemSeparator, item.Id, item.Amount, unused));
        return string.Join(
            ValueSeparator,
            ID,
            Name,
            unused,
            Price,
            string.Join(ItemSeparator, items),
            ItemDesc,
            unused,
            BeginTime,
            EndTime,
            Count,
            Recommend ? 1 : 0,
            unused,
            PricePercent,
            unused,
            unused,
            "-"
        );
    }

    public static List<LimitShopData> Read(string offers) =>
        [
            .. offers
                .Split(OfferSeparator)
                .Select(static offer => offer.Split(ValueSeparator))
                .Where(static values => values.Length == ValuesPerOffer)
                .Select(Read),
        ];

    /// <param name="values">The values of an offer, in the order in which <see cref="Write()"/> writes them.</param>
    static LimitShopData Read(string[] values) =>
        new()
        {
            ID = Numbers.Read(values[0]),
            Name = values[1],
            Price = Numbers.Read(values[3]),
            Items =
            [
                .. values[4]
                    .Split(ItemSeparator)
                    .Chunk(ValuesPerItem)
                    .Where(static item => item.Length == ValuesPerItem)
                    .Select(static item => (item[0], Numbers.Read(item[1]))),
            ],
            ItemDesc = values[5],
            BeginTime = values[7],
            EndTime = values[8],
            Count = Numbers.Read(values[9]),
            Recommend = values[10] is "1" or "true",
            PricePercent = Numbers.Read(values[12]),
        };

    // ---------- not in use

    public int DisCount
    {
        get => PricePercent;
        init => PricePercent = value;
    }
}
