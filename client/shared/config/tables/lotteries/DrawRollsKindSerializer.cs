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

public sealed class DrawRollsKindInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string ItemID { get; } = Text(row, "@ItemID");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");
    public string Items { get; } = Text(row, "@Items");
    public bool CanBuy { get; } = Bool(row, "@CanBuy");
    public int Price { get; } = Int(row, "@Price");
    public int BuyTimes { get; } = Int(row, "@BuyTimes");
    public int LotteryType { get; } = Int(row, "@LotteryType");
}
