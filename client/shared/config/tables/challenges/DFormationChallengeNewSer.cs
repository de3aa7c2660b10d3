namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The armies that players fight at each difficulty level of the formation challenge.</summary>
public sealed partial class DFormationChallengeNewSer : XmlSerializer<DFormationChallengeNewInfo>, ITableFile
{
    public static string FileName => GetXMLName("FormationChallengeNew");

    protected override DFormationChallengeNewInfo Read(XMLNode row) => new(row);

    public DFormationChallengeNewInfo? GetByDifficultID(int difficultid) =>
        mArrays.First(difficultid, static (row, key) => row.DifficultID == key);
}

/// <summary>The armies at one difficulty level of the formation challenge.</summary>
public sealed class DFormationChallengeNewInfo(XMLNode row) : DInfoBase
{
    /// <summary>The difficulty level of the formation challenge.</summary>
    public int DifficultID { get; } = Int(row, "@DifficultID");

    /// <summary>The terrain of the battles, as a type in the table BattleTerrainType.</summary>
    public int Terrian { get; } = Int(row, "@Terrian");

    // ---------- not in use

    /// <summary>The kind of the challenge, which is always 1.</summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>The armies on days on which only infantry can fight.</summary>
    public List<int> NpcIDA { get; } = ParseInt32List(Text(row, "@NpcIDA"), ',');

    /// <summary>The armies on days on which only cavalry can fight.</summary>
    public List<int> NpcIDB { get; } = ParseInt32List(Text(row, "@NpcIDB"), ',');

    /// <summary>The armies on days on which only archers can fight.</summary>
    public List<int> NpcIDC { get; } = ParseInt32List(Text(row, "@NpcIDC"), ',');
}
