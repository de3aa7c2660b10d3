namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The rounds of a ranked challenge. Each difficulty has its own file.</summary>
public class DRankChallengeSer : XmlSerializer<DRankChallengeInfo>, ITableFile
{
    public static string FileName => GetXMLName("RankChallenge");
    Dictionary<int, DRankChallengeInfo>? byNpcGroupID;

    protected override DRankChallengeInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the round in which players fight this army.</summary>
    /// <param name="npcgroupid">The army, as an id in the table npc_army_conf.</param>
    public DRankChallengeInfo? GetByNpcGroupID(int npcgroupid) =>
        mArrays.Find(ref byNpcGroupID, npcgroupid, static row => row.NpcGroupID);

    // ---------- not in use

    Dictionary<int, DRankChallengeInfo>? byID;

    public DRankChallengeInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    public DRankChallengeInfo? GetBySoldierNo(List<SoldierSubClassEnum> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.SoldierNo, own));
}

/// <summary>A round of the ranked challenge.</summary>
public sealed class DRankChallengeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The army that players fight, as an id in the table npc_army_conf.</summary>
    public int NpcGroupID { get; } = Int(row, "@NpcGroupID");

    /// <summary>The terrain of the battle, as a type in the table BattleTerrainType.</summary>
    public int Terrian { get; } = Int(row, "@Terrian");

    /// <summary>The formations that players can't use in this round. Their improved forms are forbidden, too.</summary>
    public List<int> FormationNo { get; } = ParseInt32List(Text(row, "@FormationNo"), ',');

    /// <summary>The kinds of soldiers that players can't use in this round.</summary>
    public List<SoldierSubClassEnum> SoldierNo { get; } =
    [.. ParseInt32List(Text(row, "@SoldierNo"), ',').Select(n => (SoldierSubClassEnum)n)];

    // ---------- not in use

    /// <summary>The number of the round, from 1. In each, the player fights one army.</summary>
    public int RoundID { get; } = Int(row, "@RoundID");
}

public sealed class DRankCha50Ser : DRankChallengeSer, ITableFile
{
    public static new string FileName => GetXMLName("RankChallenge50");
}

public sealed class DRankCha60Ser : DRankChallengeSer, ITableFile
{
    public static new string FileName => GetXMLName("RankChallenge60");
}

public sealed class DRankCha70Ser : DRankChallengeSer, ITableFile
{
    public static new string FileName => GetXMLName("RankChallenge70");
}

public sealed class DRankCha80Ser : DRankChallengeSer, ITableFile
{
    public static new string FileName => GetXMLName("RankChallenge80");
}

/// <summary>The difficulties of the ranked challenge.</summary>
public enum DRankChaLevel
{
    None,
    Lv50,
    Lv60,
    Lv70,
    Lv80,
}
