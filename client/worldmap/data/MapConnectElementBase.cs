namespace Ordovan.GameLogic.Scene.World;

/// <summary>An area on one tile that joins others: a bridge or a pier.</summary>
public class MapConnectElementBase : Area
{
    /// <summary>The number of the tile of the bridge or pier: x + y * the map's width.</summary>
    public int start;

    /// <summary>The name of the sprite that shows the bridge or pier on the map.</summary>
    public string Picture = "";

    /// <summary>Not in use. Returns the tiles of a route that crosses the element, or null if it has none.</summary>
    public virtual List<IntVector2>? GetConnectPoints() => null;
}
