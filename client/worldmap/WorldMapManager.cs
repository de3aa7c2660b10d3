namespace Ordovan.GameLogic.Scene;

public static class WorldMapManager
{
    /// <summary>Off while a window hides the map.</summary>
    public static bool Enable { get; set; }

    /// <summary>Where a tile lies in the world; null while it is not in sight.</summary>
    public static Vector3? PositionOf(int dataX, int dataY) => null;

    /// <summary>The area that a tile belongs to; 0 while no map is loaded.</summary>
    public static int GetAreaId(int x, int y) => 0;
    /// <summary>The province that an area belongs to; 0 while no map is loaded.</summary>
    public static int GetRegionProvinceId(int areaId) => 0;
}
