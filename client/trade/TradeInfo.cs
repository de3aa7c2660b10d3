namespace Ordovan.GameLogic.Service;

/// <summary>What a trade house would like to have.</summary>
public sealed class TradeInfo
{
    public enum ColorType { White, Green, Blue, Purple }

    public string taskUID { get; init; } = "";
    /// <summary>Where it is bought, and for whom.</summary>
    public int targetTradeID { get; init; }
    public int srcTradeID { get; init; }
    /// <summary>What the house pays, and what it costs where it is bought.</summary>
    public int buyPrice { get; init; }
    public int purchasePrice { get; init; }
    /// <summary>Smaller ships are not let go.</summary>
    public int capacity { get; init; }
    /// <summary>How often it can still be taken today, and how often at all.</summary>
    public int remainCount { get; init; }
    public int completedCount { get; init; }
    public ColorType colorType { get; init; }

    /// <summary>The house has given an order to a fleet of the player's already.</summary>
    public bool othersCantReceive { get; set; }
}

/// <summary>The offers of a trade house, as the server said them last.</summary>
public sealed class TradeInfoArrData
{
    public int dailyTradeCount { get; init; }
    public int maxTradeCount { get; init; }
    public int srcTradeID { get; init; }
    /// <summary>Of the goods that the house itself sells.</summary>
    public int srcPurchasePrice { get; init; }
    public int dstTradeInfoCount { get; init; }
    public List<TradeInfo> tradeInfoList { get; } = [];

    // The order that a fleet of the player's carries out for this house.
    public string armyUID { get; set; } = "";
    public long taskBeginTime { get; set; }
    public VivuzovedTradeDataService.TaskState taskState { get; set; }
}

/// <summary>All harbours, and what the merchants talk about today.</summary>
public sealed class InnerTradeData(int compleCount, int mCount, int synCount, int tradCount)
{
    public enum PubPropType { One, Two, Three, Four }

    public int completeCount { get; } = compleCount;
    public int maxCount { get; } = mCount;
    public int syncCount { get; } = synCount;
    public int tradeCount { get; } = tradCount;
    public List<InnerPerTradeData> perDataList { get; } = new(Math.Max(0, Math.Min(tradCount, byte.MaxValue)));

    public PubPropType pubPropType { get; set; }
    public int pubPropSuperRegionID { get; set; }
    public int pubPropTradeID { get; set; }
    /// <summary>The key of a place's name.</summary>
    public string nickName { get; set; } = "";
}

public sealed class InnerPerTradeData : IRowAbout
{
    public object About => tradeID;

    public int tradeID { get; init; }
    /// <summary>Orders that are left today, and all.</summary>
    public int remainCount { get; init; }
    public int maxCount { get; init; }
    public DTradeHouseBaseDataInfo? xmlInfo { get; init; }
    /// <summary>No fog lies over it.</summary>
    public bool visible => xmlInfo is { } house && WorldMapManager.Instance.bFogWarTile(house.PosX, house.PosZ);
    /// <summary>A fleet lies there until the player sees to it.</summary>
    public bool fleetWaits => API.DataService.Running<VivuzovedTradeDataService>()?.tradeHouseTaskRecord.Data.Exists(order => order.WaitsAt == tradeID) == true;
    /// <summary>The merchants talk about it.</summary>
    public bool bHighlight { get; init; }
}
