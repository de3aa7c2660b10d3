namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// How much of an attribute heroes can learn in total from masters on the map, by the level of the master. The era can
/// set a lower limit.
/// </summary>
public sealed class PropLimitByLevelSerializer : XmlSerializer<PropLimitByLevelInfo>, ITableFile
{
    public static string FileName => "PropLimitByLevel";

    protected override PropLimitByLevelInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the row of a level. Levels beyond the table use the last row.</summary>
    public PropLimitByLevelInfo? GetPropLimitByLevelInfoByLevel(int level) =>
        mArrays.First(level, static (row, l) => row.Level == l) ?? mArrays?.LastOrDefault();
}

/// <summary>The limit for masters of one level.</summary>
public sealed class PropLimitByLevelInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The level of the master.</summary>
    public int Level { get; } = Int(row, "@Level");

    /// <summary>
    /// How much of an attribute a hero can have learned before masters of this level stop teaching it.
    /// </summary>
    public int PropLimit { get; } = Int(row, "@PropLimit");
}
