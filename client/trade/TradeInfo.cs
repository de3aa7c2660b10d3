namespace Ordovan.GameLogic.Service;

/// <summary>An order of a trade house for certain goods.</summary>
public sealed class TradeInfo
{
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

    /// <summary>The capacity that a fleet needs for this order.</summary>
    public int capacity { get; init; }

    /// <summary>
    /// How often the order can still be taken today. <see cref="completedCount"/> is the daily maximum.
    /// </summary>
    public int remainCount { get; init; }
    public int completedCount { get; init; }
    public ColorType colorType { get; init; }

    /// <summary>Whether one of the player's fleets already has another order of this house.</summary>
    public bool othersCantReceive { get; set; }
}

/// <summary>The orders of a trade house, as the server last sent them.</summary>
public sealed class TradeInfoArrData
{
    public int dailyTradeCount { get; init; }
    public int maxTradeCount { get; init; }
    public int srcTradeID { get; init; }

    /// <summary>The price of the goods that the house itself sells.</summary>
    public int srcPurchasePrice { get; init; }
    public int dstTradeInfoCount { get; init; }
    public List<TradeInfo> tradeInfoList { get; } = [];

    // The order that one of the player's fleets is carrying out for this house.
    public string armyUID { get; set; } = "";
    public long taskBeginTime { get; set; }
    public TaskState taskState { get; set; }
}

/// <summary>All harbours, and the merchants' hint of the day about good business.</summary>
public sealed class InnerTradeData(int compleCount, int mCount, int synCount, int tradCount)
{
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

    /// <summary>The text key of a place's name, or empty.</summary>
    public string nickName { get; set; } = "";
}

public sealed class InnerPerTradeData : IRowAbout
{
    public object About => tradeID;

    public int tradeID { get; init; }

    /// <summary>The number of orders left today. <see cref="maxCount"/> is the number of all orders.</summary>
    public int remainCount { get; init; }
    public int maxCount { get; init; }
    public DTradeHouseBaseDataInfo? xmlInfo { get; init; }

    /// <summary>Whether the harbour is outside the fog.</summary>
    public bool visible => xmlInfo is { } house && WorldMapManager.Instance.bFogWarTile(house.PosX, house.PosZ);

    /// <summary>Whether a fleet there is waiting for a decision of the player.</summary>
    public bool isFleetWaiting =>
        API.DataService.Running<VivuzovedTradeDataService>()
            ?.tradeHouseTaskRecord.Data.Exists(order => order.WaitingTradeID == tradeID) == true;

    /// <summary>Whether the merchants' hint is about this harbour.</summary>
    public bool bHighlight { get; init; }
}
