using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DChallengeConfSer"/>.</summary>
public sealed class ChallengeConfSerializer : Serializer<ChallengeConfInfo>, ITableFile
{
    public static string FileName => "ChallengeConf";

    List<ChallengeConfInfo>? list;
    Dictionary<(int ChallengeType, int CityType), ChallengeConfInfo>? byChallengeTypeCityType;
    Dictionary<int, ChallengeConfInfo>? byNpcID;

    /// <summary>All rows. Each call returns the same list.</summary>
    public List<ChallengeConfInfo> GetList => list ??= [.. mArrays ?? []];

    public ChallengeConfInfo? GetChallengeConfInfo(int ChallengeType, int CityType) =>
        mArrays.Find(ref byChallengeTypeCityType, (ChallengeType, CityType), static row =>
            (row.ChallengeType, row.CityType)
        );

    public ChallengeConfInfo? GetChallengeConfInfo(int npcID) =>
        mArrays.Find(ref byNpcID, npcID, static row => row.NpcID);
}

[MemoryPackable]
public sealed partial class ChallengeConfInfo
{
    /// <summary>The kind of challenge, a number of the enum ChallengeType.</summary>
    public int ChallengeType { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public bool DecStamina { get; set; }

    /// <summary>
    /// How often players can try the challenge each day. It counts only for the older formation challenge and the elite
    /// challenge.
    /// </summary>
    public int DailyCount { get; set; }

    /// <summary>The person in the city who leads to the challenge, as an id in the table Npc.</summary>
    public int NpcID { get; set; }

    /// <summary>The cities that have the challenge: 0 main cities, 1 branch cities.</summary>
    public int CityType { get; set; }

    /// <summary>The route of armies to the challenge, as an id in the table InnerArmyLine.</summary>
    public int LineID { get; set; }

    /// <summary>The text key of the challenge's name.</summary>
    public string UIChallengeName { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string Notice { get; set; } = "";

    /// <summary>The text key of the rules that players can read.</summary>
    public string Tips { get; set; } = "";
}
