namespace Ordovan.GameLogic.Scene.World;

/// <summary>An area on one tile that joins others: a bridge, a pier or a pass.</summary>
public class MapConnectElementBase : Area
{
    /// <summary>The number of the element's tile: x + y * the map's width.</summary>
    public int start;

    /// <summary>The name of the sprite that shows the element on the map.</summary>
    public string Picture = "";

    /// <summary>Returns the tiles of a route that crosses the element, or null if it has none.</summary>
    public virtual List<IntVector2>? GetConnectPoints() => null;
}

/// <summary>A port, where routes change between land and water.</summary>
public sealed class Pier : MapConnectElementBase
{
    public int[] connectAreas = [];

    public override List<IntVector2> GetConnectPoints() => [center];

    public void Connect(TileMap map) => linkOcean = true;

    // ---------- not in use

    public void DeConnect(TileMap map) => linkOcean = false;
}

/// <summary>A bridge over a river.</summary>
public sealed class Bridge : MapConnectElementBase
{
    /// <summary>The number of the tile at the bridge's other end.</summary>
    public int end;

    public IntVector2 startPoint;
    public IntVector2 endPoint;

    /// <summary>The direction of the bridge's road, as a vector with the length of one tile.</summary>
    public Vector2 along;

    public override List<IntVector2> GetConnectPoints() => [center];

    public void Connect(TileMap map) => link = true;

    // ---------- not in use

    public void DeConnect(TileMap map) => link = false;
}

public sealed class Pass : MapConnectElementBase
{
    public int end;
}

/// <summary>Bridges and piers by their tile. Each is also an area of the map, with the same number.</summary>
public sealed class ConnectElementData
{
    const int FirstIndex = 65000;
    static ConnectElementData? s_Data;

    readonly Dictionary<int, MapConnectElementBase> m_Dic = [];

    /// <summary>The tiles on which a tree would hide a bridge or a pier.</summary>
    readonly HashSet<int> around = [];

    static ConnectElementData() => StaticState.OnReset(() => s_Data = null);

    public Pier[] pierData = [];
    public Bridge[] bridgeData = [];
    public Pass[] passData = [];

    public static ConnectElementData? Get()
    {
        if (s_Data is not null)
            return s_Data;
        s_Data = DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.ConnectElementData) as ConnectElementData;
        s_Data?.Init();
        return s_Data;
    }

    public MapConnectElementBase? GetElement(int id) => m_Dic.GetValueOrDefault(id);

    public bool IsNear(int id) => around.Contains(id);

    /// <summary>Numbers the piers first, then the bridges, counting downward.</summary>
    public void Init()
    {
        foreach (var element in pierData.AsEnumerable<MapConnectElementBase>().Concat(bridgeData))
        {
            element.index = (ushort)(FirstIndex - m_Dic.Count);
            m_Dic[element.start] = element;
            const int room = 2;
            for (var down = -room; down <= room; down++)
            for (var right = -room; right <= room; right++)
                around.Add(element.start + right + down * AreaGrid.MapSize);
        }
    }

    // ---------- not in use

    public static void DestroyIns()
    {
        s_Data?.ClearData();
        s_Data = null;
    }

    public void ClearData() => (pierData, bridgeData, passData) = ([], [], []);
}
