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

[MemoryPackable]
public sealed partial class InnercityLevelupInfo
{
    public int BuildType { get; set; }
    public int Level { get; set; }
    public string ModelPath { get; set; } = "";
    public int Time { get; set; }
    public List<II_ItemInfo> PreBuild { get; set; } = [];
    public ConfigResource CostProperty { get; set; } = new();
}
