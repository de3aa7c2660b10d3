using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The buffs that players see with their name and icon. What a buff changes is in the table of effects.
/// </summary>
public sealed class BufferSerializer : Serializer<BufferInfo>, ITableFile
{
    public static string FileName => "Buffer";

    Dictionary<string, BufferInfo>? byBuffID;

    public BufferInfo? GetBufferInfo(string? strBufferID) =>
        mArrays.Find(ref byBuffID, strBufferID, static row => row.BuffID);
}

/// <summary>A buff, as players see it.</summary>
[MemoryPackable]
public sealed partial class BufferInfo
{
    public string BuffID { get; set; } = "";

    /// <summary>The text key of the buff's name.</summary>
    public string Name { get; set; } = "";
    public string BuffIcon { get; set; } = "";

    /// <summary>The text key of what the buff does.</summary>
    public string BuffDes { get; set; } = "";

    /// <summary>The effects of the buff, as ids in the table EffectType with commas between them.</summary>
    public string EffectID { get; set; } = "";

    /// <summary>The group in which players see the buff: 1 fight, 2 economy, 3 support.</summary>
    public int BuffType { get; set; }

    /// <summary>The text key of where the buff comes from, such as land.</summary>
    public string BuffSourceTypeName { get; set; } = "";
}
