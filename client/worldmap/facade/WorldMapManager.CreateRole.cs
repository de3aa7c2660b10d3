namespace Ordovan.GameLogic.Scene.World;

// What the choice of a province asks of the map. No scene of the map is open then.
public sealed partial class WorldMapManager
{
    public const int NoRegion = -1;

    public static void CreateRoleInitMap() => TileMapDataCreateRole.INSTANCE.StartInit();

    public static ushort GetAreaId_CreateRole(int dataX, int dataY) => TileMapDataCreateRole.INSTANCE.mapData?.GetAreaAt_CreateRole(dataX, dataY) ?? 0;
    public static Area GetArea_CreateRole(int areaId) => TileMapDataCreateRole.INSTANCE.mapData?.GetAreaByIndex((ushort)areaId) ?? new();

    /// <summary>The province of a tile, or <see cref="NoRegion"/>.</summary>
    /// <param name="cityName">The text key of its name.</param>
    public static int GetRegionId_CreateRole(int dataX, int dataY, out string cityName)
    {
        cityName = "";
        if (TileMapDataCreateRole.INSTANCE.mapData is null) return NoRegion;
        if (GetAreaId_CreateRole(dataX, dataY) is not (> 0 and var id))
        {
            LogHelper.LogWarning("GetRegionId() area is null x|y:", dataX, "|", dataY);
            return NoRegion;
        }
        if (GetArea_CreateRole(id).subRegClass is not { } province) return NoRegion;
        cityName = province.name;
        return province.id;
    }

    public static RegionClass? GetRegionClass_CreateRole()
    {
        var regions = TileMapDataCreateRole.INSTANCE.GetRegionClass();
        if (regions is null) LogHelper.LogError("GetRegionClass_CreateRole  regionclass is null!!!  regionclass2.asset not load?");
        return regions;
    }
}
