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

public sealed class DBigTreasureTypeInfo(XMLNode row) : DInfoBase
{
    public int Type { get; } = Int(row, "@Type");
    public int ShowDur { get; } = Int(row, "@ShowDur");
    public int ShowInAct { get; } = Int(row, "@ShowInAct");
    public string Name { get; } = Text(row, "@Name");
    public string TypeName { get; } = Text(row, "@TypeName");
    public string Icon { get; } = Text(row, "@Icon");
    public string Desc { get; } = Text(row, "@Desc");
}
