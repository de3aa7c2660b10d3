namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The languages of the client. A language can have reward tables of its own.</summary>
public sealed partial class DlanguageSer : XmlSerializer<DlanguageInfo>, ITableFile
{
    public static string FileName => GetXMLName("language");

    Dictionary<int, DlanguageInfo>? bynationid;

    protected override DlanguageInfo Read(XMLNode row) => new(row);

    public DlanguageInfo? GetBynationid(int nationid) =>
        mArrays.Find(ref bynationid, nationid, static row => row.nationid);
}

/// <summary>A language of the client.</summary>
public sealed class DlanguageInfo(XMLNode row) : DInfoBase
{
    /// <summary>The number of the language.</summary>
    public int nationid { get; } = Int(row, "@nationid");

    /// <summary>The English name of the language or country.</summary>
    public string nationname { get; } = Text(row, "@nationname");

    /// <summary>The number of the language's own reward tables, such as LoginReward_1; 0 for the normal ones.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    // ---------- not in use

    /// <summary>The same as nationname.</summary>
    public string prefixion1 { get; } = Text(row, "@prefixion1");

    // ---------- not in use: the table has no such columns

    public string prefixion2 { get; } = Text(row, "@prefixion2");
    public string filenamelist { get; } = Text(row, "@filenamelist");
}
