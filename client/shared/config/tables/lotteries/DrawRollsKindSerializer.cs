namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The wheels of fortune, one for each kind of ticket.</summary>
public sealed class DrawRollsKindSerializer : XmlSerializer<DrawRollsKindInfo>, ITableFile
{
    public static string FileName => "DrawRollsKind";

    protected override DrawRollsKindInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the wheel of fortune that a ticket is for.</summary>
    public DrawRollsKindInfo? GetDrawRollsKindInfo(string id) =>
        mArrays.First(id, static (row, ticket) => row.ItemID == ticket);
}

/// <summary>A wheel of fortune.</summary>
public sealed class DrawRollsKindInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The ticket that a turn of the wheel costs.</summary>
    public string ItemID { get; } = Text(row, "@ItemID");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The ids of the fields in the table DrawRollsMain, in the order of the circle.</summary>
    public string Items { get; } = Text(row, "@Items");

    /// <summary>Whether players can buy the ticket.</summary>
    public bool CanBuy { get; } = Bool(row, "@CanBuy");

    /// <summary>The price of a ticket in silver.</summary>
    public int Price { get; } = Int(row, "@Price");

    /// <summary>How many tickets a player can buy per day.</summary>
    public int BuyTimes { get; } = Int(row, "@BuyTimes");

    // ---------- not in use

    /// <summary>The number of the wheel in the tables DrawRollsMain and LotteryRule.</summary>
    public int LotteryType { get; } = Int(row, "@LotteryType");
}
