namespace Ordovan.GameLogic.Scene.World;

/// <summary>The bridges, piers and passes of the map. Each bridge and each pier is an area of its own.</summary>
public sealed partial class ConnectElementData
{
    const int FirstIndex = 65000;
    static ConnectElementData? s_Data;

    readonly Dictionary<int, MapConnectElementBase> m_Dic = [];

    /// <summary>The tiles around bridges and piers, where a tree could hide them.</summary>
    readonly HashSet<int> tilesNearCrossings = [];

    static ConnectElementData() => StaticState.OnReset(() => s_Data = null);

    public Pier[] pierData = [];
    public Bridge[] bridgeData = [];
    public Pass[] passData = [];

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

    /// <summary>Numbers the piers first, then the bridges, counting downward.</summary>
    public void Init()
    {
        foreach (var element in pierData.AsEnumerable<MapConnectElementBase>().Concat(bridgeData))
        {
            element.index = (ushort)(FirstIndex - m_Dic.Count);
            m_Dic[element.start] = element;
            const int margin = 2;
            for (var down = -margin; down <= margin; down++)
            for (var right = -margin; right <= margin; right++)
                tilesNearCrossings.Add(element.start + right + down * AreaGrid.MapSize);
        }
    }
}
