namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The challenges in the city, with the character who leads to each and the conditions under which it opens.
/// </summary>
public sealed partial class DChallengeConfSer : XmlSerializer<DChallengeConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("ChallengeConf");

    List<DChallengeConfInfo>? mList;
    Dictionary<(ChallengeType ChallengeType, int CityType), DChallengeConfInfo>? byChallengeTypeCityType;

    protected override DChallengeConfInfo Read(XMLNode row) => new(row);

    /// <summary>All rows. Each call returns the same list.</summary>
    public List<DChallengeConfInfo> GetList => mList ??= [.. mArrays ?? []];

    public DChallengeConfInfo? GetChallengeConfInfo(ChallengeType challenge, int cityType) =>
        mArrays.Find(ref byChallengeTypeCityType, (challenge, cityType), static row =>
            (row.ChallengeType, row.CityType)
        );
}

/// <summary>A challenge in the city.</summary>
public sealed class DChallengeConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    public ChallengeType ChallengeType { get; } = (ChallengeType)Int(row, "@ChallengeType");

    /// <summary>The cities that have the challenge: 0 main cities, 1 branch cities.</summary>
    public int CityType { get; } = Int(row, "@CityType");

    /// <summary>
    /// How often players can try the challenge each day. It counts only for the older formation challenge and the elite
    /// challenge.
    /// </summary>
    public int DailyCount { get; } = Int(row, "@DailyCount");

    /// <summary>Returns how many more times the player can try the challenge today.</summary>
    public int GetTriesLeft(int usedTries) => Math.Max(0, DailyCount - usedTries);

    /// <summary>The person in the city who leads to the challenge, as an id in the table Npc.</summary>
    public int NpcID { get; } = Int(row, "@NpcID");

    /// <summary>The route of armies to the challenge, as an id in the table InnerArmyLine.</summary>
    public int LineID { get; } = Int(row, "@LineID");

    /// <summary>The text key of the challenge's name.</summary>
    public string UIChallengeName { get; } = Text(row, "@UIChallengeName");

    /// <summary>The text key of the message that the player's castle is too low.</summary>
    public string CastleNotice { get; } = Text(row, "@CastleNotice");

    /// <summary>The text key of the rules that players can read.</summary>
    public string Tips { get; } = Text(row, "@Tips");

    /// <summary>The era in which the challenge opens.</summary>
    public int OpenEra { get; } = Int(row, "@OpenEra");

    /// <summary>The text key of the message that the challenge opens in a later era.</summary>
    public string EraNotice { get; } = Text(row, "@EraNotice");

    /// <summary>The level of the castle from which on the player can take part.</summary>
    public int OpenCastleLv { get; } = Int(row, "@OpenCastleLv");

    /// <summary>The text key of the message that the challenge hasn't begun yet.</summary>
    public string OpenDateNotice { get; } = Text(row, "@OpenDateNotice");

    // ---------- not in use: the table has no such columns

    public bool RealArmy { get; } = Bool(row, "@RealArmy");
}
