namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>How many percent faster explorers with the focus skill work, by skill level.</summary>
public sealed class Dskill_focusSer : XmlSerializer<Dskill_focusInfo>, ITableFile
{
    public static string FileName => GetXMLName("skill_focus");

    protected override Dskill_focusInfo Read(XMLNode row) => new(row);

    public Dskill_focusInfo? GetByLevel(int level) => mArrays.First(level, static (row, key) => row.Level == key);

    // ---------- not in use

    public Dskill_focusInfo? GetByAdd(int add) => mArrays.First(add, static (row, key) => row.Add == key);
}

/// <summary>One level of the explorers' focus skill.</summary>
public sealed class Dskill_focusInfo(XMLNode row) : DInfoBase
{
    /// <summary>The level of the explorer's focus skill.</summary>
    public float Level { get; } = Float(row, "@Level");

    /// <summary>How many percent faster the explorer works.</summary>
    public float Add { get; } = Float(row, "@Add");
}
