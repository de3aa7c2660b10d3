namespace Ordovan.GameLogic.Scene.World;

/// <summary>An area on one tile that joins others: a bridge, a pier or a pass.</summary>
public class MapConnectElementBase : Area
{
    /// <summary>The number of the tile of the bridge, pier or pass: x + y * the map's width.</summary>
    public int start;

    /// <summary>The name of the sprite that shows the bridge, pier or pass on the map.</summary>
    public string Picture = "";

    /// <summary>Not in use. Returns the tiles of a route that crosses the element, or null if it has none.</summary>
    public virtual List<IntVector2>? GetConnectPoints() => null;
}
