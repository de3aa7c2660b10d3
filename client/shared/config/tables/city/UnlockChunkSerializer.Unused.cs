using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The building plots that players can unlock.</summary>
public sealed class UnlockChunkSerializer : Serializer<UnlockChunkInfo>, ITableFile
{
    public static string FileName => "UnlockChunk";

    // ---------- not in use

    DictionaryEx<int, UnlockChunkInfo>? dictionary;

    public DictionaryEx<int, UnlockChunkInfo> GetDic() => mArrays.Ordered(ref dictionary, static row => row.ChunkID);

    public UnlockChunkInfo? GetUnlockChunkInfo(int mChunkID) => GetDic().GetValueOrDefault(mChunkID);
}

[MemoryPackable]
public sealed partial class UnlockChunkInfo
{
    /// <summary>The building plot, as an id in the table InnerCityChunk.</summary>
    public int ChunkID { get; set; }

    /// <summary>Not in use: the way in which the plot is unlocked.</summary>
    public int OpenType { get; set; }

    /// <summary>Not in use: the id of a resource.</summary>
    public int ResourcesID { get; set; }

    /// <summary>Not in use. The kind of building on the plot.</summary>
    public int BuildID { get; set; }
    public int Layer { get; set; }
    public Vector3 Position { get; set; }

    /// <summary>Not in use: the size of the area that reacts to clicks.</summary>
    public Vector3 ColliderSize { get; set; }
    public string ModelPath { get; set; } = "";

    /// <summary>Not in use: whether the player has unlocked the plot.</summary>
    [MemoryPackIgnore]
    public bool Opend
    {
        get => RowState.Get<UnlockChunkInfo, bool>(ChunkID);
        set => RowState.Set<UnlockChunkInfo, bool>(ChunkID, value);
    }
}
