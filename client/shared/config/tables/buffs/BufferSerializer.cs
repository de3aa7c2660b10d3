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

[MemoryPackable]
public sealed partial class BufferInfo
{
    public string BuffID { get; set; } = "";
    public string Name { get; set; } = "";
    public string BuffIcon { get; set; } = "";
    public string BuffDes { get; set; } = "";
    public string EffectID { get; set; } = "";
    public int BuffType { get; set; }
    public string BuffSourceTypeName { get; set; } = "";
}
