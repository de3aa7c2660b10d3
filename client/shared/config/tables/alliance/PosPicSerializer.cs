using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The seats of an alliance's officers in the hall, the highest first.</summary>
public sealed class PosPicSerializer : Serializer<PosPicInfo>, ITableFile
{
    public static string FileName => "PosPic";

    public PosPicInfo[]? GetData() => mArrays;

    // ---------- not in use

    Dictionary<int, PosPicInfo>? byID;

    public PosPicInfo? GetRessourceInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class PosPicInfo
{
    public int ID { get; set; }

    /// <summary>The name of the picture for officers without a portrait.</summary>
    public string Pic { get; set; } = "";

    /// <summary>The position of the officer's picture in the hall.</summary>
    public Vector2 PicPos { get; set; }

    /// <summary>The position of the officer's name.</summary>
    public Vector2 NamePos { get; set; }

    /// <summary>The width and height of the officer's picture.</summary>
    public Vector2 PicSize { get; set; }
}
