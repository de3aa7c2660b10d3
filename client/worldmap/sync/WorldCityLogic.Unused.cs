namespace Ordovan.GameLogic.Scene.World;

// Another name for a member, and members that nothing calls yet.
public sealed partial class WorldCityLogic
{
    TileMap mTileMap => tileMap;

    public RegionStyleSerializer? styleSerializer => Tables.Get<RegionStyleSerializer>();

    /// <summary>
    /// Does nothing, because a treasure on a tile that comes into view again is shown by the tile's record.
    /// </summary>
    void ShowResCallBack(int resType, int resLevel, Tile tile) { }

    public void RemovePersonalBuild(WorldBuildInfo? buildInfo)
    {
        if (buildInfo is null)
            return;
        FreeTiles(buildInfo.ServerX, buildInfo.ServerY);
        RemoveBuild(buildInfo);
    }

    /// <summary>Does nothing.</summary>
    public void Clear() { }
}
