using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The visual effects that the game starts by id, with position, size and sound.</summary>
public sealed class EffectSerializer : Serializer<EffectInfo>, ITableFile
{
    public static string FileName => "Effect";

    Dictionary<int, EffectInfo>? byID;

    public EffectInfo? GetEffectInfo(int EffectID) => mArrays.Find(ref byID, EffectID, static row => row.ID);
}

/// <summary>A visual effect, with its position and sound.</summary>
[MemoryPackable]
public sealed partial class EffectInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int EffectType { get; set; }

    /// <summary>The name of the effect. If there is a pool with copies of it, it has the same name.</summary>
    public string EffectName { get; set; } = "";

    /// <summary>The path from which the effect is loaded.</summary>
    public string LoadPath { get; set; } = "";

    /// <summary>The position of the effect, relative to the object that has it.</summary>
    public Vector3 Position { get; set; }

    /// <summary>The rotation of the effect in degrees.</summary>
    public Vector3 Rotation { get; set; }

    /// <summary>The sound that starts with the effect; empty for none.</summary>
    public string SoundId { get; set; } = "";

    /// <summary>The seconds before the sound starts. Always 0, because the table has no such column.</summary>
    public float SoundTime { get; set; }
    public Vector3 Scale { get; set; }
}
