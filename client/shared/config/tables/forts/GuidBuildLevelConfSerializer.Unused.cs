using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DGuidBuildLevelConfSer"/>.</summary>
public sealed class GuidBuildLevelConfSerializer : Serializer<GuidBuildLevelConfInfo>, ITableFile
{
    public static string FileName => "GuidBuildLevelConf";

    Dictionary<(int CityType, int Level), GuidBuildLevelConfInfo>? byCityTypeLevel;
    Dictionary<int, int>? MaxLevel;

    public GuidBuildLevelConfInfo? GetGuidBuildLevelConfInfo(int CityType, int Level) =>
        mArrays.Find(ref byCityTypeLevel, (CityType, Level), static row => (row.CityType, row.Level));

    public int GetMaxLevel(int CityType)
    {
        MaxLevel ??= (mArrays ?? [])
            .GroupBy(row => row.CityType)
            .ToDictionary(type => type.Key, type => type.Max(row => row.Level));
        return MaxLevel.GetValueOrDefault(CityType);
    }
}

[MemoryPackable]
public sealed partial class GuidBuildLevelConfInfo
{
    /// <summary>The kind of building, a number of the enum CityType.</summary>
    public int CityType { get; set; }
    public int Level { get; set; }

    /// <summary>The alliance level that this level of the building needs.</summary>
    public int GuildLevelLimit { get; set; }

    /// <summary>The era that this level of the building needs. Only the first number counts.</summary>
    public IS_ItemInfo? EraLimit { get; set; }

    /// <summary>The resources that the upgrade takes from the building's own stock.</summary>
    public List<II_ItemInfo> ConsTab { get; set; } = [];

    /// <summary>How many seconds the construction or upgrade takes. Armies that help shorten it.</summary>
    public int LevelUpTime { get; set; }

    /// <summary>The bonus for all members, as an id in the table EffectType; 0 for none.</summary>
    public int BuffID { get; set; }

    /// <summary>How many armies the building can house.</summary>
    public int ArmyCapa { get; set; }

    /// <summary>The strength of the building's walls.</summary>
    public int MaxDur { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Model { get; set; } = "";

    /// <summary>The text key of what the building does at this level.</summary>
    public string LevelText { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string LevelDesc { get; set; } = "";
}
