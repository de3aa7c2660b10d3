namespace Ordovan.GameLogic.Service;

/// <summary>An overview of all trade houses, and the merchants' hint of the day.</summary>
public sealed class InnerTradeData(int compleCount, int mCount, int synCount, int tradCount)
{
    /// <summary>
    /// The kind of the merchants' hint. One: there is no hint. Two: a place pays more than usual. Three: a place sells
    /// goods for less. Four isn't in use.
    /// </summary>
    public enum PubPropType
    {
        /// <summary>There is no hint.</summary>
        One,

        /// <summary>A place pays more than usual.</summary>
        Two,

        /// <summary>A place sells goods for less.</summary>
        Three,

        /// <summary>Not in use.</summary>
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

    /// <summary>Whether a fleet at this house is waiting for a decision of the player.</summary>
    public bool isFleetWaiting =>
        API.DataService.Running<VivuzovedTradeDataService>()
            ?.tradeHouseTaskRecord.Data.Exists(voyage => voyage.WaitingTradeID == tradeID) == true;

    /// <summary>Whether the merchants' hint is about this house.</summary>
    public bool bHighlight { get; init; }
}
