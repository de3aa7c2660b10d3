namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The highest value to which masters on the map can raise an attribute of a hero, by the level of the master.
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

    /// <summary>The highest total that a hero can learn from these masters, for each attribute.</summary>
    public int PropLimit { get; } = Int(row, "@PropLimit");
}
