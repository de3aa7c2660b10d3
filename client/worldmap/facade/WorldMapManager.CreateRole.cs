namespace Ordovan.GameLogic.Scene.World;

// Map functions for the choice of a province, when no scene of the map is open.
public sealed partial class WorldMapManager
{
    /// <summary>The number that stands for no province.</summary>
    public const int NoRegion = -1;

    /// <summary>Prepares the map's data before a player chooses a province.</summary>
    public static void CreateRoleInitMap() => TileMapDataCreateRole.INSTANCE.StartInit();

    /// <summary>
    /// Returns the id of a tile's area while a player chooses a province. Rivers and lakes return <see
    /// cref="Realm.River"/>, and places outside of the map 0.
    /// </summary>
    public static ushort GetAreaId_CreateRole(int dataX, int dataY) =>
        TileMapDataCreateRole.INSTANCE.mapData?.GetAreaAt_CreateRole(dataX, dataY) ?? 0;

    /// <summary>Returns an area while a player chooses a province. It is empty if the id is unknown.</summary>
    public static Area GetArea_CreateRole(int areaId) =>
        TileMapDataCreateRole.INSTANCE.mapData?.GetAreaByIndex((ushort)areaId) ?? new();

    /// <summary>Returns the province of a tile, or <see cref="NoRegion"/>.</summary>
    public static int GetRegionId_CreateRole(int dataX, int dataY)
    {
        if (TileMapDataCreateRole.INSTANCE.mapData is null)
            return NoRegion;
        if (GetAreaId_CreateRole(dataX, dataY) is not (> 0 and var id))
        {
            LogHelper.LogWarning("GetRegionId() area is null x|y:", dataX, "|", dataY);
            return NoRegion;
        }
        return GetArea_CreateRole(id).subRegClass?.id ?? NoRegion;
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
        var regions = TileMapDataCreateRole.INSTANCE.GetRegionClass();
        if (regions is null)
            LogHelper.LogError("GetRegionClass_CreateRole  regionclass is null!!!  regionclass2.asset not load?");
        return regions;
    }
}
