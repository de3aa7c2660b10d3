namespace Ordovan.GameLogic.Service;

/// <summary>What the map writes over a tile.</summary>
public enum WorldSceneItemType
{
    TileArmyName, TileResName, OwnerName, BuildName, DefendArmy, DrawArmy, AbandonTile, AbandonBuild, OccupyResTime, DeclareTime, UpgradeBuild,
    StudySingularity, ConstructBuild, OccupyBuildTime,
}

public sealed record WorldSceneSubData(uint Coord, WorldSceneItemType Type);

/// <summary>A shell: answers empty until names are written on the map.</summary>
public sealed class WorldScenePanelService : ShellService
{
    public void InsertTileNameCoord(uint coord) { }
    public void ClearTileName() { }
    public void UpdateUI() { }
}
