using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The places for the officers' portraits in the alliance's window, the highest officer first.</summary>
public sealed class PosPicSerializer : Serializer<PosPicInfo>, ITableFile
{
    public static string FileName => "PosPic";

    public PosPicInfo[]? GetData() => mArrays;

    // ---------- not in use

    Dictionary<int, PosPicInfo>? byID;

    public PosPicInfo? GetRessourceInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>The place for an officer's portrait in the alliance's window.</summary>
[MemoryPackable]
public sealed partial class PosPicInfo
{
    public int ID { get; set; }

    /// <summary>The name of the picture for officers without a portrait.</summary>
    public string Pic { get; set; } = "";

    /// <summary>The position of the officer's picture in the alliance's window.</summary>
    public Vector2 PicPos { get; set; }

    /// <summary>The position of the officer's name.</summary>
    public Vector2 NamePos { get; set; }

    /// <summary>The width and height of the officer's picture.</summary>
    public Vector2 PicSize { get; set; }
}
