namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The fields on the wheels of fortune, each with its prize.</summary>
public sealed partial class DDrawRollsMainSer : XmlSerializer<DDrawRollsMainInfo>, ITableFile
{
    public static string FileName => GetXMLName("DrawRollsMain");

    protected override DDrawRollsMainInfo Read(XMLNode row) => new(row);

    public DDrawRollsMainInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);
}

/// <summary>A field on a wheel of fortune.</summary>
public sealed class DDrawRollsMainInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>1 for normal fields. Those of type 2 and 3 glow, and their prize is one of several items.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    /// <summary>The angle in degrees at which the needle stops for this field.</summary>
    public int Angle { get; } = Int(row, "@Angle");

    /// <summary>The hero whose picture stands for the prize. Empty for other prizes.</summary>
    public string Hero { get; } = Text(row, "@Hero");

    /// <summary>The text key of the prize's name.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The number of items that the player gets.</summary>
    public int Num { get; } = Int(row, "@Num");

    /// <summary>The ids of the possible items, separated by commas.</summary>
    public string Items { get; } = Text(row, "@Items");
    public string Icon { get; } = Text(row, "@Icon");

    // ---------- not in use

    /// <summary>The wheel that the field belongs to, as in the table DrawRollsKind.</summary>
    public int LotteryType { get; } = Int(row, "@LotteryType");

    // ---------- not in use: the table has no such columns

    public int Index { get; } = Int(row, "@Index");
}
