namespace Ordovan.GameLogic.Scene.World;

// Map functions for the choice of a province. They also work while no scene shows the map.
public sealed partial class WorldMapManager
{
    /// <summary>The number that stands for no province.</summary>
    public const int NoRegion = -1;

    /// <summary>
    /// Returns the province of a tile, or <see cref="NoRegion"/> for rivers, lakes and places outside of the map.
    /// </summary>
    public static int GetRegionId_CreateRole(int dataX, int dataY)
    {
        if (Instance.MapData is not { } map)
            return NoRegion;
        var areaId = map.GetAreaAt(dataX, dataY, filterConnectEle: true);
        if (areaId == 0)
        {
            LogHelper.LogWarning("GetRegionId() area is null x|y:", dataX, "|", dataY);
            return NoRegion;
        }
        return map.GetAreaByIndex(areaId)?.parent ?? NoRegion;
    }

    /// <summary>Returns the text key of a province's name, or an empty text if there is no such province.</summary>
    public static string GetRegionName_CreateRole(int province) =>
        GetRegionClass_CreateRole()
            ?.regions.SelectMany(static region => region.subRegions)
            .FirstOrDefault(candidate => candidate.id == province)
            ?.name
        ?? "";

    public static RegionClass? GetRegionClass_CreateRole()
    {
        var regions = Instance.GetRegionClass();
        if (regions is null)
            LogHelper.LogError("GetRegionClass_CreateRole  regionclass is null!!!  regionclass2.asset not load?");
        return regions;
    }
}
