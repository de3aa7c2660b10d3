namespace Ordovan.GameLogic.Scene.World;

/// <summary>A port, where routes change between land and water.</summary>
public sealed class Pier : MapConnectElementBase
{
    // ---------- not in use

    /// <summary>The ids of the areas that the port connects.</summary>
    public int[] connectAreas = [];

    public override List<IntVector2> GetConnectPoints() => [center];

    /// <summary>Opens the port to ships.</summary>
    public void Connect(TileMap map) => linkOcean = true;

    public void DeConnect(TileMap map) => linkOcean = false;
}
