namespace Ordovan.GameLogic.Service;

/// <summary>An offer of a trade house to pay for certain goods.</summary>
public sealed class TradeInfo
{
    /// <summary>How good the offer is, from white to purple.</summary>
    public enum ColorType
    {
        White,
        Green,
        Blue,
        Purple,
    }

    public string taskUID { get; init; } = "";

    /// <summary>
    /// The id of the house where the goods are bought. <see cref="srcTradeID"/> is the house that wants them.
    /// </summary>
    public int targetTradeID { get; init; }

    public int srcTradeID { get; init; }

    /// <summary>
    /// The price that the house pays. <see cref="purchasePrice"/> is the price where the goods are bought.
    /// </summary>
    public int buyPrice { get; init; }

    public int purchasePrice { get; init; }

    /// <summary>The number of units that the player's ships must be able to carry.</summary>
    public int capacity { get; init; }

    /// <summary>
    /// How often the player can still accept the offer today. <see cref="completedCount"/> is the daily maximum.
    /// </summary>
    public int remainCount { get; init; }

    public int completedCount { get; init; }
    public ColorType colorType { get; init; }

    /// <summary>Whether one of the player's fleets is already working for this house.</summary>
    public bool othersCantReceive { get; set; }
}

/// <summary>The offers of a trade house, as the server last sent them.</summary>
public sealed class TradeInfoArrData
{
    public int dailyTradeCount { get; init; }
    public int maxTradeCount { get; init; }
    public int srcTradeID { get; init; }

    /// <summary>The price of the goods that the house itself sells.</summary>
    public int srcPurchasePrice { get; init; }

    public int dstTradeInfoCount { get; init; }
    public List<TradeInfo> tradeInfoList { get; } = [];

    // The player's fleet that is working for this house. The id is empty if there is none.
    public string armyUID { get; set; } = "";
    public long taskBeginTime { get; set; }
    public TaskState taskState { get; set; }
}

/// <summary>An overview of all trade houses, and the merchants' hint of the day.</summary>
public sealed class InnerTradeData(int compleCount, int mCount, int synCount, int tradCount)
{
    /// <summary>The kind of the hint: none, a house that pays more, one that sells for less, or not in use.</summary>
    public enum PubPropType
    {
        One,
        Two,
        Three,
        Four,
    }

    public int completeCount { get; } = compleCount;
    public int maxCount { get; } = mCount;
    public int syncCount { get; } = synCount;
    public int tradeCount { get; } = tradCount;
    public List<InnerPerTradeData> perDataList { get; } = new(Math.Max(0, Math.Min(tradCount, byte.MaxValue)));

    public PubPropType pubPropType { get; set; }
    public int pubPropSuperRegionID { get; set; }
    public int pubPropTradeID { get; set; }

    /// <summary>The text key of the province that the hint is about. Empty if the hint names no province.</summary>
    public string nickName { get; set; } = "";
}

/// <summary>A trade house in the overview.</summary>
public sealed class InnerPerTradeData : IRowAbout
{
    public object About => tradeID;

    public int tradeID { get; init; }

    /// <summary>
    /// How often the player can still accept an offer today. <see cref="maxCount"/> is the daily maximum.
    /// </summary>
    public int remainCount { get; init; }

    public int maxCount { get; init; }
    public DTradeHouseBaseDataInfo? xmlInfo { get; init; }

    /// <summary>Whether the house is outside the fog.</summary>
    public bool visible => xmlInfo is { } house && WorldMapManager.Instance.bFogWarTile(house.PosX, house.PosZ);

    /// <summary>Whether a fleet there is waiting for a decision of the player.</summary>
    public bool isFleetWaiting =>
        API.DataService.Running<VivuzovedTradeDataService>()
            ?.tradeHouseTaskRecord.Data.Exists(voyage => voyage.WaitingTradeID == tradeID) == true;

    /// <summary>Whether the merchants' hint is about this house.</summary>
    public bool bHighlight { get; init; }
}
