namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The effects that appear over a team in battle when a skill acts on it.</summary>
public sealed class DBattleEffectSer : XmlSerializer<DBattleEffectInfo>, ITableFile
{
    public static string FileName => "BattleEffect";

    Dictionary<string, DBattleEffectInfo>? byID;

    protected override DBattleEffectInfo Read(XMLNode row) => new(row);

    public DBattleEffectInfo? GetEffect(string? buffId) => mArrays.Find(ref byID, buffId, static row => row.ID);
}

public sealed class DBattleEffectInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string SourceID { get; } = Text(row, "@SourceID");
    public string Animation { get; } = Text(row, "@Animation");
    public int Cycle { get; } = Int(row, "@Cycle");
    public string Name { get; } = Text(row, "@Name");
    public float DestroyTime { get; } = Float(row, "@DestroyTime");
    public float DelayTime { get; } = Float(row, "@DelayTime") / 1000;
    public float ActionSpeed { get; } = Float(row, "@Speed");
    public int TurnDir { get; } = Int(row, "@TurnDir");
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

    /// <summary>Whether the effect fades.</summary>
    public bool Alpha => alpha.Length == 3;

    public int AlphaStyle => Alpha ? Tolerant.Int(alpha[0]) : 0;
    public float AlphaDuration => Alpha ? Tolerant.Float(alpha[1]) : 0;
    public float AlphaValue => Alpha ? Tolerant.Float(alpha[2]) : 0;

    /// <summary>Whether the effect changes its colour.</summary>
    public bool Color => color.Length == 3;

    public int ColorStyle => Color ? Tolerant.Int(color[0]) : 0;
    public float ColorDuration => Color ? Tolerant.Float(color[1]) : 0;
    public Color ColorValue => Color ? Tolerant.Color(color[2]) : default;
    public Color FromColor { get; } = Tint(row, "@FromColor");
}
