namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The look of the battlefield on each terrain.</summary>
public sealed class DBattleTerrainTypeSer : XmlSerializer<DBattleTerrainTypeInfo>, ITableFile
{
    public static string FileName => "BattleTerrainType";

    const int DefaultType = 25;

    Dictionary<int, DBattleTerrainTypeInfo>? byType;

    protected override DBattleTerrainTypeInfo Read(XMLNode row) => new(row);

    public DBattleTerrainTypeInfo? GetByType(int type) => mArrays.Find(ref byType, type, static row => row.Type);

    /// <summary>Returns the battlefield for a terrain type, or the default one if the type has no row.</summary>
    public DBattleTerrainTypeInfo? FieldOf(int type) => GetByType(type) ?? GetByType(DefaultType);

    // ---------- not in use

    public int GetShowType(int type) => GetByType(type)?.ShowType ?? 0;

    public DBattleTerrainTypeInfo[]? GetData() => mArrays;
}

public sealed class DBattleTerrainTypeInfo(XMLNode row) : DInfoBase
{
    public int Type { get; } = Int(row, "@Type");
    public int ShowType { get; } = Int(row, "@ShowType");
    public Vector3 UpPos { get; } = Vec3(row, "@UpPos");
    public Vector3 BackPos { get; } = Vec3(row, "@BackPos");
    public string EffectRunEffect { get; } = Text(row, "@EffectRunEffect");
    public string Background { get; } = Text(row, "@Background");
    public string Upground { get; } = Text(row, "@Upground");
    public string Background45 { get; } = Text(row, "@Background45");
    public string Upground45 { get; } = Text(row, "@Upground45");
}
