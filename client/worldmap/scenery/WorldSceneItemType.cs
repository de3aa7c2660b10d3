namespace Ordovan.GameLogic.Scene.World;

/// <summary>The texts that can appear on a tile or a building of the map.</summary>
public enum WorldSceneItemType
{
    TileArmyName = 0,
    TileResName = 1,
    OwnerName = 2,
    BuildName = 3,
    DefendArmy = 4,
    DrawArmy = 5,
    AbandonTile = 6,
    AbandonBuild = 7,
    OccupyResTime = 8,
    DeclareTime = 9,
    UpgradeBuild = 10,
    StudySingularity = 11,
    ConstructBuild = 12,
    OccupyBuildTime = 13,
}
