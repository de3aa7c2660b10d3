namespace Ordovan.GameLogic.Scene.World;

// What the choice of a province asks of the map. No scene of the map is open then.
public sealed partial class WorldMapManager
{
    public const int NoRegion = -1;

    /// <summary>Pictures of the whole map count as its tiles do.</summary>
    public static IntVector2 DataCoordToMiniMap(int dataX, int dataY) => new(dataX, dataY);

    public static void CreateRoleInitMap() => TileMapDataCreateRole.INSTANCE.StartInit();

    public static ushort GetAreaId_CreateRole(int dataX, int dataY) => TileMapDataCreateRole.INSTANCE.GetAreaAt(dataX, dataY);

    /// <summary>The province of a tile, or <see cref="NoRegion"/>.</summary>
    /// <param name="cityName">The text key of its name.</param>
    public static int GetRegionId_CreateRole(int dataX, int dataY, out string cityName)
    {
        cityName = "";
        if (GetRegionClass_CreateRole() is not { } regions) return NoRegion;
        if (GetAreaId_CreateRole(dataX, dataY) is not (> 0 and var area))
        {
            LogHelper.LogWarning("GetRegionId() area is null x|y:", dataX, "|", dataY);
            return NoRegion;
        }
        if (regions.GetSubRegion(regions.GetAreaParent(area)) is not { } province) return NoRegion;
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
