using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The sounds of the game by name, with the file that contains each.</summary>
public sealed class SoundsSerializer : Serializer<SoundsInfo>, ITableFile
{
    public static string FileName => "Sounds";

    Dictionary<string, SoundsInfo>? byID;

    public SoundsInfo? GetSoundInfo(string? soundId) => mArrays.Find(ref byID, soundId, static row => row.ID);
}

/// <summary>A sound or a piece of music.</summary>
[MemoryPackable]
public sealed partial class SoundsInfo
{
    public string ID { get; set; } = "";

    /// <summary>The path of the event that plays the sound.</summary>
    public string clip { get; set; } = "";

    /// <summary>The file with the sound, without its extension.</summary>
    public string bank { get; set; } = "";
}
