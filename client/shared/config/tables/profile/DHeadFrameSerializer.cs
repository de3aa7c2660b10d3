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

public sealed class DHeadFrameInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");
    public string Img { get; } = Text(row, "@Img");
    public int MoneyType { get; } = Int(row, "@MoneyType");
    public int Price { get; } = Int(row, "@Price");
    public HeadFrameObainType ObtainType { get; } = (HeadFrameObainType)Int(row, "@ObtainType");
    public List<string> Buff { get; } = ParseStringList(Text(row, "@Buff"), ',');
    public List<string> HeroPropPack { get; } = ParseStringList(Text(row, "@HeroPropPack"), ',');
}
