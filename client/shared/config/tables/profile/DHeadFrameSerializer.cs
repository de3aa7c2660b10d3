namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The frames for portraits, with their prices.</summary>
public sealed class DHeadFrameSerializer : XmlSerializer<DHeadFrameInfo>, ITableFile
{
    public static string FileName => "HeadFrame";

    Dictionary<int, DHeadFrameInfo>? byID;

    protected override DHeadFrameInfo Read(XMLNode row) => new(row);

    public DHeadFrameInfo? Get(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    // ---------- not in use

    public DHeadFrameInfo[]? GetAll() => mArrays;
}

/// <summary>A frame for portraits.</summary>
public sealed class DHeadFrameInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The text key of the name, and the id of the item that contains the frame, if there is one.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The text key about where players get the frame.</summary>
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The name of the frame's picture.</summary>
    public string Img { get; } = Text(row, "@Img");

    /// <summary>The currency of the frame's price: 1 copper, 2 silver.</summary>
    public int MoneyType { get; } = Int(row, "@MoneyType");
    public int Price { get; } = Int(row, "@Price");

    /// <summary>Whether the frame is free, for sale, or comes from an item.</summary>
    public HeadFrameObainType ObtainType { get; } = (HeadFrameObainType)Int(row, "@ObtainType");

    /// <summary>The ids of the buffs that players have while they use the frame.</summary>
    public List<string> Buff { get; } = ParseStringList(Text(row, "@Buff"), ',');

    // ---------- not in use: the table has no such columns

    public List<string> HeroPropPack { get; } = ParseStringList(Text(row, "@HeroPropPack"), ',');
}
