namespace Ordovan.GameLogic.Scene.World;

/// <summary>A bridge over a river.</summary>
public sealed class Bridge : MapConnectElementBase
{
    /// <summary>The direction of the bridge's road, as a vector with the length of one tile.</summary>
    public Vector2 along;

    // ---------- not in use

    /// <summary>The number of the tile at the bridge's other end: x + y * the map's width.</summary>
    public int end;

    // The tiles at both ends of the bridge.
    public IntVector2 startPoint;
    public IntVector2 endPoint;

    public override List<IntVector2> GetConnectPoints() => [center];

    /// <summary>Opens the bridge to marches.</summary>
    public void Connect(TileMap map) => link = true;

    public void DeConnect(TileMap map) => link = false;
}
