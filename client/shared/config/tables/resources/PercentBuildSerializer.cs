using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The bonus that a building adds to a resource at each level, in ten-thousandths.</summary>
public sealed class PercentBuildSerializer : Serializer<PercentBuildInfo>, ITableFile
{
    public static string FileName => "PercentBuild";

    public const int Ratio = 10000;
    Dictionary<int, PercentBuildInfo>? dictionary;

    /// <summary>Returns the key for <see cref="GetInfo"/>.</summary>
    public static int GetKey(int buildType, int buildLevel) => buildLevel + buildType * Ratio;

    public PercentBuildInfo? GetInfo(int key)
    {
        var info = mArrays.Find(ref dictionary, key, static row => GetKey(row.PercentBuildID, row.BuildLevel));
        if (info == null)
            LogHelper.Log("PercentBuildInfo key is null!!!");
        return info;
    }

    /// <summary>Returns how much a building increases its resource, in hundredths of a percent.</summary>
    /// <param name="fResType">The type of the building, not of the resource.</param>
    public int GetPercent(int fResType, int fResLevel)
    {
        if (GetInfo(GetKey(fResType, fResLevel)) is { } info)
            return info.Percent;
        LogHelper.Log("GetPercent is error! fResType:", fResType, "  fResLevel:", fResLevel);
        return 0;
    }
}

/// <summary>One level of a building that increases a resource.</summary>
[MemoryPackable]
public sealed partial class PercentBuildInfo
{
    /// <summary>The type of the building that increases a resource.</summary>
    public int PercentBuildID { get; set; }

    /// <summary>The level of the building.</summary>
    public int BuildLevel { get; set; }

    /// <summary>How much more of the building's resource the city produces, in hundredths of a percent.</summary>
    public int Percent { get; set; }
}
