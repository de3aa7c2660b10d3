/*
 * Serves the challenge rows in mArrays as one list, or singly by challenge type and city type or
 * by NPC id. The list and both dictionaries start out null, are filled on demand and then stay
 * with this instance.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DChallengeConfSer"/>.</summary>
public sealed class ChallengeConfSerializer : Serializer<ChallengeConfInfo>, ITableFile
{
    public static string FileName => "ChallengeConf";

    /// <summary>
    /// Keeps the first result even if mArrays was still null and the list is therefore empty, so
    /// load the rows before reading GetList.
    /// </summary>
    List<ChallengeConfInfo>? list;
    /// <summary>
    /// The key needs both numbers because main and branch cities can each have a row for one
    /// challenge type: (3, 0) and (3, 1) are different entries.
    /// </summary>
    Dictionary<(int ChallengeType, int CityType), ChallengeConfInfo>? byChallengeTypeCityType;

    /// <summary>All rows. Each call returns the same list.</summary>
    public List<ChallengeConfInfo> GetList => list ??= [.. mArrays ?? []];

    // ---------- not in use

    Dictionary<int, ChallengeConfInfo>? byNpcID;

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
    public int ChallengeType { get; set; }
    public bool DecStamina { get; set; }
    public int DailyCount { get; set; }
    public int NpcID { get; set; }
    public int CityType { get; set; }
    public int LineID { get; set; }
    public string UIChallengeName { get; set; } = "";
    public string Notice { get; set; } = "";
    public string Tips { get; set; } = "";
}
