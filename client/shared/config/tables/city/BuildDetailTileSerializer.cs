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

[MemoryPackable]
public sealed partial class BuildDetailTileInfo
{
    public int BuildType { get; set; }
    public BuildtileInfo[] Arrays { get; set; } = [];
}

/// <summary>One line of a building's details.</summary>
[MemoryPackable]
public sealed partial class BuildtileInfo
{
    public string TileName { get; set; } = "";
    public float Width { get; set; }
    public Vector3 Position { get; set; }
    public int Style { get; set; }
    public string Icon { get; set; } = "";
}
