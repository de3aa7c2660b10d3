namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The tasks that officers of the city can be given.</summary>
public sealed class DAJEventSer : XmlSerializer<DAJEventInfo>, IWorldFile
{
    public static string FileName => WorldIndex("AJEvent");

    Dictionary<int, DAJEventInfo>? byID;

    protected override DAJEventInfo Read(XMLNode row) => new(row);

    public DAJEventInfo? Get(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    // ---------- not in use

    public DAJEventInfo[]? GetData() => mArrays;
}

public sealed class DAJEventInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int EventType { get; } = Int(row, "@EventType");
    public int NeedTime { get; } = Int(row, "@NeedTime");
    public int NeedStamina { get; } = Int(row, "@NeedStamina");
    public List<SI_ItemInfo> NeedCapital { get; } = ParseListII<SI_ItemInfo>(Text(row, "@NeedCapital"), ',');
    public int NeedStable { get; } = Int(row, "@NeedStable");
    public int NeedBoom { get; } = Int(row, "@NeedBoom");
    public string ChinaBG { get; } = Text(row, "@ChinaBG");
    public string ErupoeBG { get; } = Text(row, "@ErupoeBG");
    public string Desc { get; } = Text(row, "@Desc");
    public string FirstChat { get; } = Text(row, "@FirstChat");
    public int CanSend { get; } = Int(row, "@CanSend");
}
