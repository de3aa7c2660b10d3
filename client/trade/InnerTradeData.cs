namespace Ordovan.GameLogic.Service;

/// <summary>The client's copy of a <see cref="TradeOverview"/>, with the table rows of the trade houses.</summary>
public sealed class InnerTradeData(int compleCount, int mCount, int synCount, int tradCount)
{
    /// <summary>The kind of the merchants' hint.</summary>
    public enum PubPropType
    {
        /// <summary>The merchants have no hint.</summary>
        One,

        Two = (int)SpecialPrice.PaysMore,
        Three = (int)SpecialPrice.SellsForLess,

        /// <summary>Not in use: another kind of hint.</summary>
        Four,
    }

    /// <summary>
    /// The number of trades that the player has begun today, without those that they gave up before paying.
    /// </summary>
    public int completeCount { get; } = compleCount;

    /// <summary>The number of trades that the player can begin each day.</summary>
    public int maxCount { get; } = mCount;

    /// <summary>The number of the player's trades that aren't over yet.</summary>
    public int syncCount { get; } = synCount;

    public List<InnerPerTradeData> perDataList { get; } = new(Math.Max(0, Math.Min(tradCount, byte.MaxValue)));

    public PubPropType pubPropType { get; set; }

    /// <summary>The id of the trade house that the hint is about.</summary>
    public int pubPropTradeID { get; set; }

    /// <summary>The text key of the province that the hint is about. Empty if the hint names no province.</summary>
    public string nickName { get; set; } = "";

    // ---------- not in use

    /// <summary>The number of trade houses.</summary>
    public int tradeCount { get; } = tradCount;

    /// <summary>The region that the hint is about. Always 0, because this server doesn't send it.</summary>
    public int pubPropSuperRegionID { get; set; }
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

    /// <summary>How often the player can accept an offer of the house each day.</summary>
    public int maxCount { get; init; }

    /// <summary>The table row of the house, or null if there is none.</summary>
    public DTradeHouseBaseDataInfo? xmlInfo { get; init; }

    /// <summary>Whether the house is outside the fog.</summary>
    public bool visible => xmlInfo is { } house && WorldMapManager.Instance.IsExplored(house.PosX, house.PosZ);

    /// <summary>Whether a fleet at this house is waiting for a decision of the player.</summary>
    public bool isFleetWaiting =>
        API.DataService.Running<VivuzovedTradeDataService>()
            ?.tradeHouseTaskRecord.Data.Exists(trade => trade.WaitingTradeID == tradeID) == true;

    /// <summary>Whether the merchants' hint is about this house.</summary>
    public bool bHighlight { get; init; }
}
