namespace Ordovan.GameLogic.Scene.World;

/// <summary>The bridges and piers of the map. Each of them is an area of its own.</summary>
public sealed partial class ConnectElementData
{
    static ConnectElementData? s_Data;

    readonly Dictionary<int, MapConnectElementBase> m_Dic = [];

    /// <summary>The tiles around bridges and piers, where a tree could hide them.</summary>
    readonly HashSet<int> tilesNearCrossings = [];

    static ConnectElementData() => StaticState.OnReset(() => s_Data = null);

    public Pier[] pierData = [];
    public Bridge[] bridgeData = [];

    /// <summary>Returns the crossings of the map, and loads them at the first call.</summary>
    public static ConnectElementData? Get()
    {
        if (s_Data is not null)
            return s_Data;
        s_Data = DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.ConnectElementData) as ConnectElementData;
        s_Data?.Init();
        return s_Data;
    }

    /// <summary>
    /// Returns the bridge or pier on a tile, or null. The number of the tile is x + y * the map's width.
    /// </summary>
    public MapConnectElementBase? GetElement(int id) => m_Dic.GetValueOrDefault(id);

    /// <summary>Returns the bridge or pier on a tile, or null.</summary>
    public MapConnectElementBase? GetElementAt(int x, int y) => GetElement(x + y * AreaGrid.MapSize);

    public bool IsNearCrossing(int x, int y) => tilesNearCrossings.Contains(x + y * AreaGrid.MapSize);

    /// <summary>Builds the lookup tables, and gives the piers and bridges the area ids that the server uses.</summary>
    public void Init()
    {
        foreach (var element in pierData.AsEnumerable<MapConnectElementBase>().Concat(bridgeData))
        {
            element.index = (ushort)(Crossing.FirstArea - m_Dic.Count);
            m_Dic[element.start] = element;
            const int margin = 2;
            for (var offsetY = -margin; offsetY <= margin; offsetY++)
            for (var offsetX = -margin; offsetX <= margin; offsetX++)
                tilesNearCrossings.Add(element.start + offsetX + offsetY * AreaGrid.MapSize);
        }
    }
}
