namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldMapManager
{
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
}
