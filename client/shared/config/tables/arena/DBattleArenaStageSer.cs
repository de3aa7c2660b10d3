namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The highest grade of the arena in each era.</summary>
public sealed class DBattleArenaStageSer : XmlSerializer<DBattleArenaStageInfo>, ITableFile
{
    public static string FileName => GetXMLName("BattleArenaStage");

    protected override DBattleArenaStageInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the first era in which this grade is the highest one, or null.</summary>
    public DBattleArenaStageInfo? GetByMaxRank(int maxrank) =>
        mArrays.First(maxrank, static (row, key) => row.MaxRank == key);

    public DBattleArenaStageInfo? GetByEraID(int eraid) => mArrays.First(eraid, static (row, key) => row.EraID == key);
}

/// <summary>The highest grade of the arena in one era.</summary>
public sealed class DBattleArenaStageInfo(XMLNode row) : DInfoBase
{
    public int EraID { get; } = Int(row, "@EraID");

    /// <summary>The highest grade that players can reach in this era.</summary>
    public int MaxRank { get; } = Int(row, "@MaxRank");
}
