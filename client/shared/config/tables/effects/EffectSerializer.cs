using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The visual effects that the game starts by id or name, with position, size and sound.</summary>
public sealed class EffectSerializer : Serializer<EffectInfo>, ITableFile
{
    public static string FileName => "Effect";

    Dictionary<int, EffectInfo>? byID;

    public EffectInfo? GetEffectInfo(int EffectID) => mArrays.Find(ref byID, EffectID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class EffectInfo
{
    public int ID { get; set; }
    public int EffectType { get; set; }
    public string EffectName { get; set; } = "";
    public string LoadPath { get; set; } = "";
    public Vector3 Position { get; set; }
    public Vector3 Rotation { get; set; }
    public string SoundId { get; set; } = "";
    public float SoundTime { get; set; }
    public Vector3 Scale { get; set; }
}
