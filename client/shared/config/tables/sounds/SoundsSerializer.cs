using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The sounds of the game by name, with the file that contains each.</summary>
public sealed class SoundsSerializer : Serializer<SoundsInfo>, ITableFile
{
    public static string FileName => "Sounds";

    Dictionary<string, SoundsInfo>? byID;

    public SoundsInfo? GetSoundInfo(string? soundId) => mArrays.Find(ref byID, soundId, static row => row.ID);
}

[MemoryPackable]
public sealed partial class SoundsInfo
{
    public string ID { get; set; } = "";
    public string clip { get; set; } = "";
    public string bank { get; set; } = "";
}
