namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The rewards for giving a medal or alliance orders to the alliance.</summary>
public sealed partial class DDonateAwardSer : XmlSerializer<DDonateAwardInfo>, ITableFile
{
    public static string FileName => GetXMLName("DonateAward");

    Dictionary<string, DDonateAwardInfo>? byConfigID;

    protected override DDonateAwardInfo Read(XMLNode row) => new(row);

    public DDonateAwardInfo? GetByConfigID(string? configid) =>
        mArrays.Find(ref byConfigID, configid, static row => row.ConfigID);
}

/// <summary>The reward for giving one kind of medal, or alliance orders, to the alliance.</summary>
public sealed class DDonateAwardInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the medal, or of the alliance orders.</summary>
    public string ConfigID { get; } = Text(row, "@ConfigID");

    /// <summary>The contribution that the player gains for each medal or order given to the alliance.</summary>
    public int Contribution { get; } = Int(row, "@Contribution");

    /// <summary>The experience that the alliance gains for each medal or order that it is given.</summary>
    public int GuildExp { get; } = Int(row, "@GuildExp");

    /// <summary>The drop group with what the player gets; 0 for nothing.</summary>
    public int DropID { get; } = Int(row, "@DropID");

    // ---------- not in use: the table has no such columns

    public int keepNum { get; } = Int(row, "@keepNum");
    public int Capital { get; } = Int(row, "@Capital");
    public string Desc { get; } = Text(row, "@Desc");
}
