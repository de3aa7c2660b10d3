namespace Ordovan.GameLogic.Net;

/// <summary>A trade of the player: a fleet that buys goods at one trade house and sells them to another.</summary>
public sealed class TradeHouseTaskData : IRecordRow
{
    /// <summary>The id of the trade.</summary>
    public string TaskUID { get; set; } = "";

    /// <summary>The id of the trade house that ordered the goods. The trade begins and ends there.</summary>
    public int SrcTradeID { get; set; }

    /// <summary>The id of the trade house that sells the goods.</summary>
    public int TargetTradeID { get; set; }

    /// <summary>The id of the army that forms the fleet.</summary>
    public string ArmyUID { get; set; } = "";
    public TradeStage TaskState { get; set; }

    /// <summary>
    /// The server time at which the fleet arrives at the next trade house, or 0 before it has set sail.
    /// </summary>
    public long TaskEndTime { get; set; }

    /// <summary>The number of units that the player's ships must be able to carry for this trade.</summary>
    public int TaskShopCap { get; set; }

    /// <summary>The price that the trade house that ordered the goods pays for one unit.</summary>
    public int TaskSrcBuyPrice { get; set; }

    /// <summary>The price of one unit at the trade house that sells the goods.</summary>
    public int TargetSalePrice { get; set; }

    /// <summary>The number of reward boxes that the player can open for free.</summary>
    public int MaxTaskFreeCount { get; set; }

    /// <summary>The number of reward boxes that the player has opened.</summary>
    public int TaskUsedCount { get; set; }

    /// <summary>The positions of the reward boxes that the player has opened, counted from 0.</summary>
    public List<int> TaskIndexList { get; private set; } = [];

    /// <summary>The copper that the player has gained with the trade, or 0 until the goods are sold.</summary>
    public int ActualProfit { get; set; }

    /// <summary>The reward for each entry of <see cref="TaskIndexList"/>: an item and its count.</summary>
    public Dictionary<int, (string Item, int Count)> ItemGroupDic { get; } = [];

    /// <summary>
    /// Whether the fleet is back at the trade house that ordered the goods, so that the player can sell them there or
    /// open boxes.
    /// </summary>
    public bool IsBack => TaskState is TradeStage.Returned or TradeStage.Sold or TradeStage.FreeBoxesOpen;

    /// <summary>
    /// Whether the fleet waits at the house that sells the goods, because the player lacked the copper for them.
    /// </summary>
    public bool IsUnpaid => TaskState == TradeStage.LacksCopper;

    /// <summary>
    /// Whether the fleet waits at a trade house for the player, for example until they can pay for the goods.
    /// </summary>
    public bool NeedsPlayer => IsBack || IsUnpaid;

    /// <summary>The id of the trade house where the fleet waits for the player, or 0 if it doesn't wait.</summary>
    public int WaitingTradeID
    {
        get
        {
            if (IsBack)
                return SrcTradeID;
            return IsUnpaid ? TargetTradeID : 0;
        }
    }

    /// <summary>Whether the trade is still in progress.</summary>
    public bool IsOpen => TaskState is not (TradeStage.None or TradeStage.Over);

    /// <summary>How many more reward boxes the player can open for free.</summary>
    public int FreeBoxes => SeaTrade.FreeBoxesLeft(MaxTaskFreeCount, TaskUsedCount);

    /// <summary>The text key of the reason why the fleet can't go home now, or null if it can.</summary>
    public string? HoldReason => SeaTrade.ReasonToStay(IsUnpaid, TaskState >= TradeStage.Sold, FreeBoxes);

    public void SetData(VarStore vStore, int row)
    {
        TaskUID = vStore.GetString();
        SrcTradeID = vStore.GetInt();
        TargetTradeID = vStore.GetInt();
        ArmyUID = vStore.GetString();
        TaskState = (TradeStage)vStore.GetInt();
        TaskBeginTime = vStore.GetInt64();
        TaskEndTime = vStore.GetInt64();
        TaskShopCap = vStore.GetInt();
        TaskSrcBuyPrice = vStore.GetInt();
        TargetSalePrice = vStore.GetInt();
        MaxTaskFreeCount = vStore.GetInt();
        TaskUsedCount = vStore.GetInt();
        TaskIndexList =
        [
            .. vStore
                .GetString()
                .Split(':', StringSplitOptions.RemoveEmptyEntries)
                .Select(index => Tolerant.Int(index)),
        ];
        TaskPathString = vStore.GetString();
        TaskDistanceMul = vStore.GetInt();
        DropID = vStore.GetInt();
        SetItems(vStore.GetString());
        ActualProfit = vStore.GetInt();
        TaskColor = vStore.GetInt();
    }

    void SetItems(string items)
    {
        ItemGroupDic.Clear();
        foreach (var (index, item) in TaskIndexList.Zip(items.Split(':')))
            if (item.Split(',') is [var key, var count])
                ItemGroupDic[index] = (key, Tolerant.Int(count));
    }

    // ---------- not in use

    /// <summary>The number of reward boxes that the player has opened.</summary>
    public int ObtainRewardCount => TaskIndexList.Count;

    /// <summary>
    /// The expected profit, which is what the trade house that ordered the goods pays for them, minus what
    /// they cost at the other trade house.
    /// </summary>
    public int TotalProfit => SeaTrade.Profit(API.Role.TradeCap, TaskSrcBuyPrice, TargetSalePrice);

    /// <summary>The server time at which the player accepted the trade.</summary>
    public long TaskBeginTime { get; set; }

    /// <summary>The route of the fleet. Always empty.</summary>
    public string TaskPathString { get; set; } = "";

    /// <summary>The factor for the distance between the trade houses. Always 0.</summary>
    public int TaskDistanceMul { get; set; }

    /// <summary>The id of the drop that decides what the reward boxes contain.</summary>
    public int DropID { get; set; }

    /// <summary>The colour that the trade had in the list of offers.</summary>
    public int TaskColor { get; set; }
}

/// <summary>The record of the player's trades.</summary>
public sealed class TradeHouseTaskRecord() : Record<TradeHouseTaskData>(RecordNameDefine.PLAYER_TRADE_HOUSE_DATA_REC)
{
    public TradeHouseTaskData? GetDataByTaskUID(string taskUID) => m_data.Find(task => task.TaskUID == taskUID);

    /// <summary>Returns the trade of a fleet, or null if it has none.</summary>
    public TradeHouseTaskData? GetDataByArmyUID(string armyUID) => m_data.Find(task => task.ArmyUID == armyUID);

    /// <summary>Returns the trade that a trade house has ordered, or null if there is none.</summary>
    public TradeHouseTaskData? GetDataBySourceTradeUID(int srcTradeUID) =>
        m_data.Find(task => task.SrcTradeID == srcTradeUID);

    /// <summary>Returns the trade between two trade houses, or null if there is none.</summary>
    /// <param name="targetTradeID">The trade house that sells the goods.</param>
    /// <param name="srcTradeID">The trade house that has ordered them.</param>
    public TradeHouseTaskData? GetDataBySTTradeUID(int targetTradeID, int srcTradeID) =>
        m_data.Find(task => task.TargetTradeID == targetTradeID && task.SrcTradeID == srcTradeID);

    /// <summary>Returns the number of trades that aren't finished yet.</summary>
    public int GetTradeCount() => m_data.Count(static task => task.IsOpen);

    // ---------- not in use

    public TradeHouseTaskData? GetDataByTragetTradeUID(int tragetTradeUID) =>
        m_data.Find(task => task.TargetTradeID == tragetTradeUID);
}
