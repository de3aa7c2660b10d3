using Common;

namespace Server;

// The rows of tables in content/tables/trade. The .xml files there explain the columns.

[Table("InnerSeaTrade")]
public sealed class InnerSeaTradeConfig : PlainRow
{
    public int Des => Int("Des");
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
    public int Rest => Int("Rest");
    public int Times => Int("Times");
    public int TradeID => Int("TradeID");
}

/// <summary>The harbours with a trade house.</summary>
[Table("TradeHouseBaseData")]
public sealed class TradeHouseBaseDataConfig : PlainRow
{
    public int BasePrice => Int("BasePrice");
    public int DropID => Int("DropID");
}

/// <summary>The prices of boxes in silver, after the free ones.</summary>
[Table("TradeHouseDiamond")]
public sealed class TradeHouseDiamondConfig : PlainRow
{
    public long Cost => Long("cost");
}
