using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DBattleEffectSer"/>.</summary>
public sealed class BattleEffectSerializer : Serializer<BattleEffectInfo>, ITableFile
{
    public static string FileName => "BattleEffect";

    Dictionary<string, BattleEffectInfo>? byID;

    public BattleEffectInfo? GetEffect(string? buffId) => mArrays.Find(ref byID, buffId, static row => row.ID);
}

/// <summary>An effect that appears over a team when a skill acts on it.</summary>
[MemoryPackable]
public sealed partial class BattleEffectInfo
{
    /// <summary>The number of the skill's effect, with _Add if it lasts or _Exe if it works immediately.</summary>
    public string ID { get; set; } = "";

    /// <summary>0 to play the effect once, 1 to repeat it as long as the skill's effect lasts.</summary>
    public int Cycle { get; set; }

    /// <summary>The name of the effect's layout.</summary>
    public string Name { get; set; } = "";

    /// <summary>The number of seconds after which the effect ends, if it is played once.</summary>
    public float DestroyTime { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float ActionSpeed { get; set; }

    /// <summary>Whether the soldiers fade during the effect.</summary>
    public bool Alpha { get; set; }

    /// <summary>How the soldiers fade: 0 once, 1 repeatedly, 2 back and forth.</summary>
    public int AlphaStyle { get; set; }

    /// <summary>How visible the soldiers are after they have faded, from 0 to 1.</summary>
    public float AlphaValue { get; set; }

    /// <summary>How many seconds the soldiers take to fade.</summary>
    public float AlphaDuration { get; set; }

    /// <summary>Whether the soldiers change their colour during the effect.</summary>
    public bool Color { get; set; }

    /// <summary>How the colour of the soldiers changes: 0 once, 1 repeatedly, 2 back and forth.</summary>
    public int ColorStyle { get; set; }

    /// <summary>The colour of the soldiers at the end of the change.</summary>
    public Color ColorValue { get; set; }

    /// <summary>How many seconds the soldiers take to change their colour.</summary>
    public float ColorDuration { get; set; }
}
