using Common;

namespace Server;

// The rows of tables in content/tables/trade. Comments in the .xml files there explain the less obvious columns.

/// <summary>The levels of the shipyard.</summary>
[Table("InnerSeaTrade")]
public sealed class InnerSeaTradeConfig : PlainRow
{
    /// <summary>How many goods a fleet can carry.</summary>
    public int Des => Int("Des");

    /// <summary>By how many percent armies are faster on water.</summary>
    public int Faster => Int("Faster");
}

/// <summary>The tasks of each trade house, in this order.</summary>
[Table("TradeErrand")]
public sealed class TradeErrandConfig : PlainRow
{
    public int TaskID => Int("TaskID");
    public int TradeID => Int("TradeID");
}

/// <summary>
/// The exchanges (ExChangeInfo) that a trade house offers, how often per day, and the seconds until the next one.
/// </summary>
[Table("TradeExchange")]
public sealed class TradeExchangeConfig : PlainRow
{
    public int ID => Int("ID");

    /// <summary>The seconds until the player can make the exchange again.</summary>
    public int Rest => Int("Rest");

    /// <summary>How often the player can make the exchange in a day.</summary>
    public int Times => Int("Times");
    public int TradeID => Int("TradeID");
}

/// <summary>The trade houses.</summary>
[Table("TradeHouseBaseData")]
public sealed class TradeHouseBaseDataConfig : PlainRow
{
    /// <summary>The usual price of the house's own goods, in copper.</summary>
    public int BasePrice => Int("BasePrice");

    /// <summary>The drop group of the boxes that the player can open after a trade for this house.</summary>
    public int DropID => Int("DropID");
    public int PosX => Int("PosX");
    public int PosZ => Int("PosZ");
    public int TradeID => Int("TradeID");
}

/// <summary>The prices of boxes in silver, after the free ones.</summary>
[Table("TradeHouseDiamond")]
public sealed class TradeHouseDiamondConfig : PlainRow
{
    public long Cost => Long("cost");
}
