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

/// <summary>The battlefield on one terrain.</summary>
public sealed class DBattleTerrainTypeInfo(XMLNode row) : DInfoBase
{
    /// <summary>
    /// The terrain; 25 for all terrains without a row of their own. From 100 on: battles below walls and in the arena.
    /// </summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>1 to draw a picture in front of the fight, if there is one for the camera's height.</summary>
    public int ShowType { get; } = Int(row, "@ShowType");

    /// <summary>The kind of dust that rises from the ground: Sand, Snow or Mud; empty for earth.</summary>
    public string EffectRunEffect { get; } = Text(row, "@EffectRunEffect");

    /// <summary>The background picture if the camera is low.</summary>
    public string Background { get; } = Text(row, "@Background");

    /// <summary>The picture in front of the fight if the camera is low.</summary>
    public string Upground { get; } = Text(row, "@Upground");

    /// <summary>The background picture if players see the battle from above; empty if they can't.</summary>
    public string Background45 { get; } = Text(row, "@Background45");

    /// <summary>
    /// The picture in front of the fight, seen from above. Always empty, because the table has no such column.
    /// </summary>
    public string Upground45 { get; } = Text(row, "@Upground45");

    // ---------- not in use: the table has no such columns

    public Vector3 UpPos { get; } = Vec3(row, "@UpPos");
    public Vector3 BackPos { get; } = Vec3(row, "@BackPos");
}
