namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The particle effects around the greatest heroes in the hero window.</summary>
public sealed class DHeroPanelEffectSer : XmlSerializer<DHeroPanelEffectInfo>, ITableFile
{
    public static string FileName => GetXMLName("HeroPanelEffect");

    protected override DHeroPanelEffectInfo Read(XMLNode row) => new(row);

    public DHeroPanelEffectInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    // ---------- not in use

    public DHeroPanelEffectInfo? GetByEffectName(string effectname) =>
        mArrays.First(effectname, static (row, key) => row.EffectName == key);
}

/// <summary>The particle effect around one hero.</summary>
public sealed class DHeroPanelEffectInfo(XMLNode row) : DInfoBase
{
    /// <summary>The hero's id.</summary>
    public string ID { get; } = Text(row, "@ID");
    public string EffectName { get; } = Text(row, "@EffectName");
}
