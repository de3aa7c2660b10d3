namespace Ordovan.GameLogic.Scene.World;

/// <summary>The texts that can appear on a tile or a building of the map.</summary>
public enum WorldSceneItemType
{
    // The texts up to DrawArmy aren't in use.
    TileArmyName = 0,
    TileResName = 1,
    OwnerName = 2,
    BuildName = 3,
    DefendArmy = 4,
    DrawArmy = 5,

    /// <summary>The time until a field is lost, because the player or their alliance is giving it up.</summary>
    AbandonTile = 6,

    /// <summary>The time until a building or a city is lost, because its holder is giving it up.</summary>
    AbandonBuild = 7,

    /// <summary>The time until others can attack a field that the player has newly taken.</summary>
    OccupyResTime = 8,

    /// <summary>The time until the war for the city ends.</summary>
    DeclareTime = 9,

    /// <summary>The time until the upgrade of a building, a famous city or a wonder ends.</summary>
    UpgradeBuild = 10,

    /// <summary>The time until a singularity is studied.</summary>
    StudySingularity = 11,

    /// <summary>The time until a new building is finished.</summary>
    ConstructBuild = 12,

    /// <summary>The time until the player loses a keep or tower that they have taken from robbers.</summary>
    OccupyBuildTime = 13,
}
