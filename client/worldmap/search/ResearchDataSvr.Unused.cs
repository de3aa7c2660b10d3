namespace Ordovan.GameLogic.Service;

// Other names for members, which nothing uses yet.
public sealed partial class ResearchDataSvr
{
    public void RegisterRearchedTileRes(ResItem tile) => MarkVisited(tile);

    public bool ContainRearchedTileRes(int x, int y) => IsVisited(x, y);
}
