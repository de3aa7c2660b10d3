namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The countries between which new players choose. The choice decides the look of the first dialogues and battles.
/// </summary>
public sealed class DJoinCountrySer : XmlSerializer<DJoinCountryInfo>, ITableFile
{
    public static string FileName => GetXMLName("JoinCountry");

    protected override DJoinCountryInfo Read(XMLNode row) => new(row);

    public string? GetDialogueXMLPathByID(string id) => GetByID(id)?.DialogueXml;

    public string? GetBattleGuidePathByID(string id) => GetByID(id)?.BattleGuide;

    public DJoinCountryInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    // ---------- not in use

    public DJoinCountryInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DJoinCountryInfo? GetByBgImage(string bgimage) =>
        mArrays.First(bgimage, static (row, key) => row.BgImage == key);
}

public sealed class DJoinCountryInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string Name { get; } = Text(row, "@Name");
    public string BgImage { get; } = Text(row, "@BgImage");
    public string DialogueXml { get; } = Text(row, "@DialogueXml");
    public string BattleGuide { get; } = Text(row, "@BattleGuide");
}
