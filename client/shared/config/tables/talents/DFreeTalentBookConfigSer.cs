namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>How many talents a hero can learn from books, by the hero's level.</summary>
public sealed class DFreeTalentBookConfigSer : XmlSerializer<DFreeTalenBookConfigInfo>, ITableFile
{
    public static string FileName => "TalentBookConfig";

    protected override DFreeTalenBookConfigInfo Read(XMLNode row) => new(row);

    public DFreeTalenBookConfigInfo[]? GetData() => mArrays;

    // ---------- not in use

    public DFreeTalenBookConfigInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);
}

/// <summary>How many talents heroes of a range of levels can learn from books.</summary>
public sealed class DFreeTalenBookConfigInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The hero level from which this row applies.</summary>
    public int StartLevel { get; } = Int(row, "@HeroLevel");

    /// <summary>How many talents the hero can learn from books.</summary>
    public int MaxTalentCount { get; } = Int(row, "@MaxTalentCount");
}
