namespace Ordovan.GameLogic.Scene.World;

/// <summary>How everything else reaches the world map.</summary>
public sealed partial class WorldMapManager
{
    /// <summary>None while no map is loaded.</summary>
    public static WorldMapManager? Instance { get; set; }

    /// <summary>Off while a window hides the map.</summary>
    public static bool Enable { get; set; }

    public TileMap? TileMap => null;

    public Area? GetArea(int tileX, int tileY) => null;

    /// <summary>Moves the view to a tile.</summary>
    public void OnWorldMapGotoPos(int dataX, int dataY, bool cameraMove = true, bool showRedeployPanel = true, float viewOffsetX = 0, float viewOffsetY = 0) =>
        Shell.Note("The world map");

    /// <summary>Where a tile lies in the world; null while it is not in sight.</summary>
    public static Vector3? PositionOf(int dataX, int dataY) => null;

    /// <summary>The area that a tile belongs to; 0 while no map is loaded.</summary>
    public static int GetAreaId(int x, int y) => 0;
    /// <summary>The province that an area belongs to; 0 while no map is loaded.</summary>
    public static int GetRegionProvinceId(int areaId) => 0;
    /// <summary>The text key of the region and city of a tile.</summary>
    public static string GetRegionCityName2(int dataX, int dataY) => "";
}
