using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The column headings in the details of each building.</summary>
public sealed class BuildDetailTileSerializer : Serializer<BuildDetailTileInfo>, ITableFile
{
    public static string FileName => "BuildDetailTile";

    Dictionary<int, BuildDetailTileInfo>? byBuildType;

    public BuildDetailTileInfo? GetBuildDetailTileInfo(int BuildType) =>
        mArrays.Find(ref byBuildType, BuildType, static row => row.BuildType);
}

/// <summary>The columns in the details of one kind of building.</summary>
[MemoryPackable]
public sealed partial class BuildDetailTileInfo
{
    public int BuildType { get; set; }

    /// <summary>The columns, beginning with the level.</summary>
    public BuildtileInfo[] Arrays { get; set; } = [];
}

/// <summary>A column in the details of a building.</summary>
[MemoryPackable]
public sealed partial class BuildtileInfo
{
    /// <summary>The text key of the column's heading.</summary>
    public string TileName { get; set; } = "";

    /// <summary>The width of the column.</summary>
    public float Width { get; set; }

    /// <summary>The position of the column.</summary>
    public Vector3 Position { get; set; }

    /// <summary>
    /// The places where players see the column: 0 everywhere, 1 only for the current level, 2 only in the table of all
    /// levels.
    /// </summary>
    public int Style { get; set; }

    /// <summary>The icon beside the value at the current level.</summary>
    public string Icon { get; set; } = "";
}
