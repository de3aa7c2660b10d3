namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The types of great treasures, with their names and icons.</summary>
public sealed class DBigTreasureTypeSer : XmlSerializer<DBigTreasureTypeInfo>, ITableFile
{
    public static string FileName => "BigTreasureType";

    Dictionary<int, DBigTreasureTypeInfo>? byType;

    protected override DBigTreasureTypeInfo Read(XMLNode row) => new(row);

    public DBigTreasureTypeInfo? GetInfoByTreasureType(int type) =>
        mArrays.Find(ref byType, type, static row => row.Type);

    public DBigTreasureTypeInfo[]? GetAll() => mArrays;
}

/// <summary>A type of great treasures.</summary>
public sealed class DBigTreasureTypeInfo(XMLNode row) : DInfoBase
{
    public int Type { get; } = Int(row, "@Type");

    /// <summary>Above 0, the treasures have walls. The table has no such column.</summary>
    public int ShowDur { get; } = Int(row, "@ShowDur");

    /// <summary>1 if the activity window lists treasures of this type.</summary>
    public int ShowInAct { get; } = Int(row, "@ShowInAct");

    /// <summary>The text key of the name of treasures of this type.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The text key of the title of the window about these treasures.</summary>
    public string TypeName { get; } = Text(row, "@TypeName");
    public string Icon { get; } = Text(row, "@Icon");

    // ---------- not in use: the table has no such columns

    public string Desc { get; } = Text(row, "@Desc");
}
