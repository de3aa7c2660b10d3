namespace Ordovan.GameLogic.Service;

/// <summary>An offer of a trade house to pay for certain goods.</summary>
public sealed class TradeInfo
{
    /// <summary>How good the offer is, from white to purple.</summary>
    public enum ColorType
    {
        /// <summary>The worst kind of offer.</summary>
        White,
        Green,
        Blue,

        /// <summary>The best kind of offer.</summary>
        Purple,
    }

    /// <summary>The id of the offer.</summary>
    public string taskUID { get; init; } = "";

    /// <summary>The id of the house that sells the goods.</summary>
    public int targetTradeID { get; init; }

    /// <summary>The id of the house that wants the goods.</summary>
    public int srcTradeID { get; init; }

    /// <summary>The price at which the house that wants the goods buys a unit.</summary>
    public int buyPrice { get; init; }

    /// <summary>The price at which the other house sells a unit, called SalePrice on the server.</summary>
    public int purchasePrice { get; init; }

    /// <summary>The number of units that the player's ships must be able to carry.</summary>
    public int capacity { get; init; }

    /// <summary>
    /// How often the player can still accept the offer today. <see cref="TimesADay"/> is the daily maximum.
    /// </summary>
    public int remainCount { get; init; }

    /// <summary>How often the player can accept the offer each day.</summary>
    public int TimesADay { get; init; }
    public ColorType colorType { get; init; }

    /// <summary>Whether one of the player's fleets is already working for this house.</summary>
    public bool othersCantReceive { get; set; }

    // ---------- not in use

    public int completedCount
    {
        get => TimesADay;
        init => TimesADay = value;
    }
}

/// <summary>The offers of a trade house, as the server last sent them.</summary>
public sealed class TradeInfoArrData
{
    /// <summary>The id of the house that makes the offers.</summary>
    public int srcTradeID { get; init; }

    /// <summary>The price of the goods that the house itself sells.</summary>
    public int srcPurchasePrice { get; init; }
    public List<TradeInfo> tradeInfoList { get; } = [];

    /// <summary>The id of the player's fleet that is working for this house, or empty if there is none.</summary>
    public string armyUID { get; set; } = "";

    // ---------- not in use

    /// <summary>
    /// The number of trades that the player has begun today, without those that they gave up before
    /// paying.
    /// </summary>
    public int dailyTradeCount { get; init; }

    /// <summary>The number of trades that the player can begin each day.</summary>
    public int maxTradeCount { get; init; }

    /// <summary>The number of offers.</summary>
    public int dstTradeInfoCount { get; init; }

    /// <summary>The time at which the fleet's trade began.</summary>
    public long taskBeginTime { get; set; }

    /// <summary>The stage of the fleet's trade.</summary>
    public TradeStage taskState { get; set; }
}
