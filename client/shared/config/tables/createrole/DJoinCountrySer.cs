namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The old nations between which new players choose on some servers. The nation decides where their city stands,
/// and can have its own dialogues and battles in the guide.
/// </summary>
public sealed class DJoinCountrySer : XmlSerializer<DJoinCountryInfo>, ITableFile
{
    public static string FileName => GetXMLName("JoinCountry");

    protected override DJoinCountryInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Returns the file with a nation's dialogues. It is null or empty if the nation has no file of its own.
    /// </summary>
    /// <param name="id">The id of the old nation.</param>
    public string? GetDialogueXMLPathByID(string id) => GetByID(id)?.DialogueXml;

    /// <summary>
    /// Returns the folder with the guide's battles for a nation. It is null or empty if the nation has none of its own.
    /// </summary>
    /// <param name="id">The id of the old nation.</param>
    public string? GetBattleGuidePathByID(string id) => GetByID(id)?.BattleGuide;

    public DJoinCountryInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    // ---------- not in use

    public DJoinCountryInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DJoinCountryInfo? GetByBgImage(string bgimage) =>
        mArrays.First(bgimage, static (row, key) => row.BgImage == key);
}

/// <summary>An old nation that new players can choose.</summary>
public sealed class DJoinCountryInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the old nation that the player joins.</summary>
    public string ID { get; } = Text(row, "@ID");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The name of the picture behind the choice of this nation.</summary>
    public string BgImage { get; } = Text(row, "@BgImage");

    /// <summary>The name of the file with the dialogues of the tutorials.</summary>
    public string DialogueXml { get; } = Text(row, "@DialogueXml");

    /// <summary>The name of the folder with the battles of the tutorials.</summary>
    public string BattleGuide { get; } = Text(row, "@BattleGuide");
}
