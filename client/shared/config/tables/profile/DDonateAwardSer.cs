namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The rewards for giving a medal to the alliance.</summary>
public sealed class DDonateAwardSer : XmlSerializer<DDonateAwardInfo>, ITableFile
{
    public static string FileName => GetXMLName("DonateAward");

    Dictionary<string, DDonateAwardInfo>? byConfigID;

    protected override DDonateAwardInfo Read(XMLNode row) => new(row);

    public DDonateAwardInfo? GetByConfigID(string? configid) =>
        mArrays.Find(ref byConfigID, configid, static row => row.ConfigID);

    // ---------- not in use

    public DDonateAwardInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    public DDonateAwardInfo? GetByContribution(int contribution) =>
        mArrays.First(contribution, static (row, key) => row.Contribution == key);

    public DDonateAwardInfo? GetByGuildExp(int guildexp) =>
        mArrays.First(guildexp, static (row, key) => row.GuildExp == key);

    public DDonateAwardInfo? GetBykeepNum(int keepnum) =>
        mArrays.First(keepnum, static (row, key) => row.keepNum == key);

    public DDonateAwardInfo? GetByCapital(int capital) =>
        mArrays.First(capital, static (row, key) => row.Capital == key);

    public DDonateAwardInfo? GetByDropID(int dropid) => mArrays.First(dropid, static (row, key) => row.DropID == key);
}

public sealed class DDonateAwardInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the medal, or of the alliance orders.</summary>
    public string ConfigID { get; } = Text(row, "@ConfigID");

    /// <summary>The contribution that the player gains for each one.</summary>
    public int Contribution { get; } = Int(row, "@Contribution");

    /// <summary>The experience that the alliance gains for each one.</summary>
    public int GuildExp { get; } = Int(row, "@GuildExp");

    /// <summary>Not in use: the table has no such column.</summary>
    public int keepNum { get; } = Int(row, "@keepNum");

    /// <summary>Not in use: the table has no such column.</summary>
    public int Capital { get; } = Int(row, "@Capital");

    /// <summary>The drop group with what the player gets; 0 for nothing.</summary>
    public int DropID { get; } = Int(row, "@DropID");

    /// <summary>Not in use: the table has no such column.</summary>
    public string Desc { get; } = Text(row, "@Desc");
}
