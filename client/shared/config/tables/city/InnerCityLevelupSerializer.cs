using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The levels of each building, with the cost, duration and requirements of the upgrade.</summary>
public sealed class InnerCityLevelupSerializer : Serializer<InnercityLevelupInfo>, ITableFile
{
    public static string FileName => "InnerCityLevelup";

    Dictionary<(int BuildType, int Level), InnercityLevelupInfo>? byBuildTypeLevel;
    Dictionary<int, int>? highest;

    public InnercityLevelupInfo? GetInnercityLevelupInfo(int mType, int mlevel) =>
        mArrays.FindLast(ref byBuildTypeLevel, (mType, mlevel), static row => (row.BuildType, row.Level));

    public int GetBuildMaxLevel(int mType)
    {
        highest ??= (mArrays ?? [])
            .GroupBy(row => row.BuildType)
            .ToDictionary(type => type.Key, type => type.Max(row => row.Level));
        return highest.GetValueOrDefault(mType);
    }
}

/// <summary>A level of a building, with its price and requirements.</summary>
[MemoryPackable]
public sealed partial class InnercityLevelupInfo
{
    /// <summary>The kind of building, a number of the enum BuildType.</summary>
    public int BuildType { get; set; }

    /// <summary>The level that the building reaches.</summary>
    public int Level { get; set; }

    /// <summary>The name of the building's picture at this level; empty for the usual one.</summary>
    public string ModelPath { get; set; } = "";

    /// <summary>How many seconds the work on this level takes without the help of the academy and of allies.</summary>
    public int Time { get; set; }

    /// <summary>The buildings that the city needs for this level, each with its minimum level.</summary>
    public List<II_ItemInfo> PreBuild { get; set; } = [];

    /// <inheritdoc cref="PreBuild"/>
    [MemoryPackIgnore]
    public IEnumerable<(BuildType Kind, long Level)> NeededBuildings =>
        PreBuild.Select(static needed => ((BuildType)needed.ItemName, (long)needed.ItemVaule));

    /// <summary>The resources that this level of the building costs.</summary>
    public ConfigResource CostProperty { get; set; } = new();
}
