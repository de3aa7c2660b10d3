namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The work that officers can do.</summary>
public sealed class DAJEventSer : XmlSerializer<DAJEventInfo>, IWorldFile
{
    public static string FileName => WorldIndex("AJEvent");

    Dictionary<int, DAJEventInfo>? byID;

    protected override DAJEventInfo Read(XMLNode row) => new(row);

    public DAJEventInfo? Get(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    // ---------- not in use

    public DAJEventInfo[]? GetData() => mArrays;
}

/// <summary>A kind of work that officers can do.</summary>
public sealed class DAJEventInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The duration in seconds. Diligent officers need less.</summary>
    public int NeedTime { get; } = Int(row, "@NeedTime");

    /// <summary>The stamina that the work costs the officer.</summary>
    public int NeedStamina { get; } = Int(row, "@NeedStamina");

    /// <summary>The price, as currencies and amounts. Thrifty officers pay less.</summary>
    public List<SI_ItemInfo> NeedCapital { get; } = ParseListII<SI_ItemInfo>(Text(row, "@NeedCapital"), ',');

    /// <summary>The public order that the player's cities must have.</summary>
    public int NeedStable { get; } = Int(row, "@NeedStable");

    /// <summary>The prosperity that the player's cities must have.</summary>
    public int NeedBoom { get; } = Int(row, "@NeedBoom");

    /// <summary>
    /// 1 if the player can order the work although something is missing. The current table has no such column.
    /// </summary>
    public int CanSend { get; } = Int(row, "@CanSend");

    /// <summary>The picture behind the officer in Asian cities. If empty, the normal one is shown.</summary>
    public string ChinaBG { get; } = Text(row, "@ChinaBG");

    /// <summary>The picture behind the officer in European cities. If empty, the normal one is shown.</summary>
    public string ErupoeBG { get; } = Text(row, "@ErupoeBG");
    public string Desc { get; } = Text(row, "@Desc");

    // ---------- not in use: the table has no such columns

    public int EventType { get; } = Int(row, "@EventType");
    public string FirstChat { get; } = Text(row, "@FirstChat");
}
