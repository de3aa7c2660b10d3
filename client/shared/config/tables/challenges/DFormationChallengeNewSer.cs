namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The armies that players fight at each difficulty level of the formation challenge.</summary>
public sealed class DFormationChallengeNewSer : XmlSerializer<DFormationChallengeNewInfo>, ITableFile
{
    public static string FileName => GetXMLName("FormationChallengeNew");

    protected override DFormationChallengeNewInfo Read(XMLNode row) => new(row);

    public DFormationChallengeNewInfo? GetByDifficultID(int difficultid) =>
        mArrays.First(difficultid, static (row, key) => row.DifficultID == key);

    // ---------- not in use

    public DFormationChallengeNewInfo? GetByTerrian(int terrian) =>
        mArrays.First(terrian, static (row, key) => row.Terrian == key);

    public DFormationChallengeNewInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);

    public DFormationChallengeNewInfo? GetByNpcIDA(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.NpcIDA, own));

    public DFormationChallengeNewInfo? GetByNpcIDB(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.NpcIDB, own));

    public DFormationChallengeNewInfo? GetByNpcIDC(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.NpcIDC, own));
}

public sealed class DFormationChallengeNewInfo(XMLNode row) : DInfoBase
{
    /// <summary>The difficulty level.</summary>
    public int DifficultID { get; } = Int(row, "@DifficultID");

    /// <summary>The terrain of the battles, as a type in the table BattleTerrainType.</summary>
    public int Terrian { get; } = Int(row, "@Terrian");

    /// <summary>Not in use.</summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>The armies on days on which only infantry can fight.</summary>
    public List<int> NpcIDA { get; } = ParseInt32List(Text(row, "@NpcIDA"), ',');

    /// <summary>The armies on days on which only cavalry can fight.</summary>
    public List<int> NpcIDB { get; } = ParseInt32List(Text(row, "@NpcIDB"), ',');

    /// <summary>The armies on days on which only archers can fight.</summary>
    public List<int> NpcIDC { get; } = ParseInt32List(Text(row, "@NpcIDC"), ',');
}
