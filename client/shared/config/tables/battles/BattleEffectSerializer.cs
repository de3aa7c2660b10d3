using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DBattleEffectSer"/>.</summary>
public sealed class BattleEffectSerializer : Serializer<BattleEffectInfo>, ITableFile
{
    public static string FileName => "BattleEffect";

    Dictionary<string, BattleEffectInfo>? byID;

    public BattleEffectInfo? GetEffect(string? buffId) => mArrays.Find(ref byID, buffId, static row => row.ID);
}

[MemoryPackable]
public sealed partial class BattleEffectInfo
{
    public string ID { get; set; } = "";
    public int Cycle { get; set; }
    public string Name { get; set; } = "";
    public float DestroyTime { get; set; }
    public float ActionSpeed { get; set; }
    public bool Alpha { get; set; }
    public int AlphaStyle { get; set; }
    public float AlphaValue { get; set; }
    public float AlphaDuration { get; set; }
    public bool Color { get; set; }
    public int ColorStyle { get; set; }
    public Color ColorValue { get; set; }
    public float ColorDuration { get; set; }
}
