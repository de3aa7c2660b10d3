namespace Ordovan.GameLogic.Scene.World;

/// <summary>What the world map reads before it opens.</summary>
public sealed class MapResInitManager
{
    public static MapResInitManager INSTANCE { get; } = new();

    public void RegionClassCall(OnActionCallback call) => call();
    public void TileMapDataCall(OnActionCallback call) => call();
    public void MapDataABCall(OnActionCallback call) => call();
}
