namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The effects that appear over a team in battle when a skill acts on it.</summary>
public sealed class DBattleEffectSer : XmlSerializer<DBattleEffectInfo>, ITableFile
{
    public static string FileName => "BattleEffect";

    Dictionary<string, DBattleEffectInfo>? byID;

    protected override DBattleEffectInfo Read(XMLNode row) => new(row);

    /// <summary>Returns an effect by its id, such as the number of a skill's effect with _Add or _Exe.</summary>
    public DBattleEffectInfo? GetEffect(string? buffId) => mArrays.Find(ref byID, buffId, static row => row.ID);
}

/// <summary>An effect that appears over a team when a skill acts on it.</summary>
public sealed class DBattleEffectInfo(XMLNode row) : DInfoBase
{
    /// <summary>The number of the skill's effect, with _Add if it lasts or _Exe if it works immediately.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The number of another lasting effect that starts at the same time; empty for none.</summary>
    public string SourceID { get; } = Text(row, "@SourceID");

    /// <summary>
    /// The animation of soldiers who aren't fighting when the effect starts, such as Cheer; empty for none.
    /// </summary>
    public string Animation { get; } = Text(row, "@Animation");

    /// <summary>0 to play the effect once, 1 to repeat it as long as the skill's effect lasts.</summary>
    public int Cycle { get; } = Int(row, "@Cycle");

    /// <summary>The name of the effect's layout.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>
    /// How many seconds the soldiers' animation lasts, and also the effect itself if it is played once.
    /// </summary>
    public float DestroyTime { get; } = Float(row, "@DestroyTime");

    /// <summary>The seconds before the effect appears. The table has milliseconds.</summary>
    public float DelayTime { get; } = Float(row, "@DelayTime") / 1000;

    /// <summary>1 if the effect turns with the team. Always 0, because the table has no such column.</summary>
    public int TurnDir { get; } = Int(row, "@TurnDir");

    /// <summary>The lowest setting of "Effects in battle" (0 to 2) at which players see the effect.</summary>
    public int Priority { get; } = Int(row, "@Priority");

    readonly string[] alpha = Change(row, "@Alpha");
    readonly string[] color = Change(row, "@Color");

    /// <summary>
    /// Returns the style, duration and final value of a change, or a single text if there is no change. The column
    /// either contains all three, or it is 1 and each of them has a column of its own.
    /// </summary>
    static string[] Change(XMLNode row, string column)
    {
        var parts = Pieces(Text(row, column), ',');
        return parts.Length == 1 && Tolerant.Bool(parts[0])
            ? [Text(row, column + "Style"), Text(row, column + "Duration"), Text(row, column + "Value")]
            : parts;
    }

    /// <summary>Whether the soldiers fade during the effect.</summary>
    public bool Alpha => alpha.Length == 3;

    /// <summary>How the soldiers fade: 0 once, 1 repeatedly, 2 back and forth.</summary>
    public int AlphaStyle => Alpha ? Tolerant.Int(alpha[0]) : 0;

    /// <summary>How many seconds the soldiers take to fade.</summary>
    public float AlphaDuration => Alpha ? Tolerant.Float(alpha[1]) : 0;

    /// <summary>How visible the soldiers are after they have faded, from 0 to 1.</summary>
    public float AlphaValue => Alpha ? Tolerant.Float(alpha[2]) : 0;

    /// <summary>Whether the soldiers change their colour during the effect.</summary>
    public bool Color => color.Length == 3;

    /// <summary>How the colour of the soldiers changes: 0 once, 1 repeatedly, 2 back and forth.</summary>
    public int ColorStyle => Color ? Tolerant.Int(color[0]) : 0;

    /// <summary>How many seconds the soldiers take to change their colour.</summary>
    public float ColorDuration => Color ? Tolerant.Float(color[1]) : 0;

    /// <summary>The colour of the soldiers at the end of the change.</summary>
    public Color ColorValue => Color ? Tolerant.Color(color[2]) : default;

    /// <summary>
    /// The colour at the beginning of the change. Always white, because the table has no such column.
    /// </summary>
    public Color FromColor { get; } = Tint(row, "@FromColor");

    // ---------- not in use: the table has no such columns

    public float ActionSpeed { get; } = Float(row, "@Speed");
}
