namespace Ordovan.GameLogic.Scene.World;

/// <summary>The view of the world map. There is none in the list until the map is open.</summary>
public sealed class TileMap
{
    public static readonly List<TileMap> list = [];

    public TileMapData? mapData;

    public void GetDataCoordByTile(int tileX, int tileY, out int dataX, out int dataY) => (dataX, dataY) = (tileX, tileY);

    public static void Clear() { }
    /// <summary>The camera stays where it is.</summary>
    public static void EndFollow() { }
}

public sealed class TileMapData
{
    /// <param name="filterConnectEle">Bridges, piers and passes answer with the area that they stand in.</param>
    public ushort GetAreaAt(int x, int y, bool filterConnectEle) => 0;
    public Area? GetAreaByIndex(ushort index) => null;
}

/// <summary>A piece of land that is held as a whole.</summary>
public sealed class Area
{
    /// <summary>Its province.</summary>
    public ushort parent;
    public Climate climate;
    public LayerSetting.TypeEnum layer;
    public IntVector2 center;
}

public sealed class Tile
{
    public static Tile? Get(int dataX, int dataY) => null;
    public LayerSetting.TypeEnum GetTerrainType() => LayerSetting.TypeEnum.None;
}

public static class LayerSetting
{
    public enum TypeEnum { DepthSea, Lake, Beach, Grass, Swamp, SandyLand, DryLand, Desert, GrassLow, Hill, Mountain, Snow, SnowMountain, Jungle, ShallowSea, River, None, All }
}
