namespace Common;

/// <summary>
/// The types of resources. 101 to 103 are the reserves of a city, which are soldiers without an army.
/// </summary>
public enum ResType
{
    None = -1,

    /// <summary>Open ground, which yields nothing.</summary>
    RESOURCE_TYPE_LEVEL1 = 0,
    RESOURCE_TYPE_CROP = 1,
    RESOURCE_TYPE_WOOD = 2,
    RESOURCE_TYPE_METAL = 3,
    RESOURCE_TYPE_STONE = 4,

    /// <summary>Not in use: the first number for kinds of soldiers.</summary>
    RESOURCE_TYPE_SOLDIER_START = 11,

    /// <summary>A gold mine for a single player. The map has none at the moment.</summary>
    RESOURCE_TYPE_FISH = 15,

    /// <summary>Not in use: the last number for kinds of soldiers.</summary>
    RESOURCE_TYPE_SOLDIER_END = 71,

    /// <summary>A gold mine, which only alliances can hold.</summary>
    RESOURCE_TYPE_GUILD_MINE = 100,
    CITY_RESOURCE_TYPE_REDIF_INFANTRY = 101,
    CITY_RESOURCE_TYPE_REDIF_CAVALRY = 102,
    CITY_RESOURCE_TYPE_REDIF_ARCHER = 103,

    // The kinds from GRAIN to ARCHER aren't on the map at the moment.
    RESOURCE_TYPE_GRAIN = 131,
    RESOURCE_TYPE_TIMBER = 132,
    RESOURCE_TYPE_IRON_ORE = 133,
    RESOURCE_TYPE_ROCK_ORE = 134,
    RESOURCE_TYPE_SILVER_COIN = 135,
    RESOURCE_TYPE_INFANTRY = 136,
    RESOURCE_TYPE_CAVALRY = 137,
    RESOURCE_TYPE_ARCHER = 138,

    /// <summary>A buried chest, which robbers guard.</summary>
    RESOURCE_TYPE_ROBBERS = 139,

    /// <summary>A deserted camp, whose soldiers join the winner's reserves.</summary>
    RESOURCE_TYPE_PRECIOUS = 140,

    // Captured masters, who teach a hero attack, defence, building or politics.
    RESOURCE_TYPE_ATK_RES = 163,
    RESOURCE_TYPE_DEF_RES = 164,
    RESOURCE_TYPE_DEVELOP_RES = 165,
    RESOURCE_TYPE_POLICY_RES = 166,

    /// <summary>A kind of resource that no place on the map has at the moment.</summary>
    RESOURCE_TYPE_SPRING_ADVANCED = 170,

    /// <summary>A warm spring, where heroes recover.</summary>
    RESOURCE_TYPE_SPRING = 171,

    /// <summary>An old drill ground, where heroes gain experience.</summary>
    RESOURCE_TYPE_EXP = 172,

    /// <summary>A kind of resource that no place on the map has at the moment.</summary>
    RESOURCE_TYPE_EXP2 = 173,

    /// <summary>A kind of resource that no place on the map has at the moment.</summary>
    RESOURCE_TYPE_MOUNT = 210,
    RESOURCE_TYPE_MAX = 211,
}
