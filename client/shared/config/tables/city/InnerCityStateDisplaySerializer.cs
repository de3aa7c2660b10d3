using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The icons above buildings and people that show what the player can do there.</summary>
public sealed class InnerCityStateDisplaySerializer : Serializer<InnerCityStateDisplayInfo>, ITableFile
{
    public static string FileName => "InnerCityStateDisplay";

    /// <summary>The type of icons above buildings.</summary>
    public const int BuildType = 0;

    /// <summary>The type of icons above people.</summary>
    public const int NpcType = 1;

    Dictionary<int, InnerCityStateDisplayInfo>? byNpc;
    Dictionary<(int, int), InnerCityStateDisplayInfo>? byFunction;

    /// <summary>Returns the icon that a building shows for one of its buttons, or null.</summary>
    public InnerCityStateDisplayInfo? GetInnerCityStateDisplayInfo(int mBuildType, int FuncID)
    {
        byFunction ??= (mArrays ?? [])
            .Where(row => row.Type == BuildType)
            .ToArray()
            .Index(static row => (row.BuildType, row.FuncID));
        return byFunction.GetValueOrDefault((mBuildType, FuncID));
    }

    /// <summary>Returns the icon above a person in the city, or null.</summary>
    public InnerCityStateDisplayInfo? GetInnerCityStateDisplayInfo(int NpcID)
    {
        byNpc ??= (mArrays ?? []).Where(row => row.Type == NpcType).ToArray().Index(static row => row.NpcID);
        return byNpc.GetValueOrDefault(NpcID);
    }
}

/// <summary>An icon above a building or person that the player should click.</summary>
[MemoryPackable]
public sealed partial class InnerCityStateDisplayInfo
{
    /// <summary>The place of the icon: 0 above buildings, 1 above people.</summary>
    public int Type { get; set; }

    /// <summary>The person below the icon, as an id in the table Npc; 0 if the icon is above a building.</summary>
    public int NpcID { get; set; }

    /// <summary>
    /// The kind of building below the icon, a number of the enum BuildType; 0 if the icon is above a person.
    /// </summary>
    public int BuildType { get; set; }

    /// <summary>
    /// The button of the building to which the icon belongs, as an id in the table InnerCityBuildFunc.
    /// </summary>
    public int FuncID { get; set; }
    public string ShowIcon { get; set; } = "";
}
