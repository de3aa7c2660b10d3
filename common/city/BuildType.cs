namespace Common;

/// <summary>
/// The kinds of buildings. Branch cities have the same ones. The numbers above 100 only occur in tables, for what
/// differs in a branch city.
/// </summary>
public enum BuildType
{
    /// <summary>No building.</summary>
    BUILD_TYPE_BASE = 0,

    /// <summary>The castle. No building can have a higher level.</summary>
    BUILD_TYPE_CASTLE = 1,

    /// <summary>The infantry camp, which trains reserves.</summary>
    BUILD_TYPE_REDIF_INFANTRY = 2,

    /// <summary>The stables, which train reserves of riders.</summary>
    BUILD_TYPE_REDIF_CAVALRY = 3,

    /// <summary>The archery range, which trains reserves of archers.</summary>
    BUILD_TYPE_REDIF_ARCHER = 4,

    /// <summary>The command hall, which lets heroes lead more soldiers, and gives room for more armies.</summary>
    BUILD_TYPE_BARRACKS = 5,

    /// <summary>The tavern, where players win heroes.</summary>
    BUILD_TYPE_PUB = 6,

    /// <summary>The embassy, which lets allies shorten the building work.</summary>
    BUILD_TYPE_EMBASSY = 7,

    /// <summary>The grain mill, which raises the yield of the farms.</summary>
    BUILD_TYPE_CROP_FAC = 8,

    /// <summary>The sawmill, which raises the yield of the lumber camps.</summary>
    BUILD_TYPE_WOOD_FAC = 9,

    /// <summary>The smeltery, which raises the yield of the mines.</summary>
    BUILD_TYPE_METAL_FAC = 10,

    /// <summary>The masons' yard, which raises the yield of the quarries.</summary>
    BUILD_TYPE_STONE_FAC = 11,

    /// <summary>The tax office.</summary>
    BUILD_TYPE_TAXATION = 12,

    /// <summary>The market.</summary>
    BUILD_TYPE_TRADE = 13,

    /// <summary>The storehouse, which limits how much of each resource the city can keep.</summary>
    BUILD_TYPE_STORAGE = 14,
    BUILD_TYPE_WALL = 15,

    /// <summary>The academy, which researches technologies, and makes building work shorter and cheaper.</summary>
    BUILD_TYPE_TECHNOLOGY_CENTER = 16,

    /// <summary>The theatre, where beaten heroes recover sooner.</summary>
    BUILD_TYPE_CULTURE_CENTER = 17,

    /// <summary>The drill ground, which gives room for more armies.</summary>
    BUILD_TYPE_DRILL_GROUND = 18,

    /// <summary>The guests' barracks, for allies who guard the city.</summary>
    BUILD_TYPE_ALLIANCE_BARRACKS = 19,

    /// <summary>The watchtower, which makes the walls harder to break.</summary>
    BUILD_TYPE_BARTIZAN = 20,

    /// <summary>The pitfalls, which cost attackers soldiers before the fight.</summary>
    BUILD_TYPE_TRAP = 21,

    /// <summary>The advisors' hall, where heroes serve as officers.</summary>
    ASSIST_GENERAL = 22,
    BUILD_TYPE_FARMLAND = 51,

    /// <summary>A lumber camp, which yields wood.</summary>
    BUILD_TYPE_Mill = 52,

    /// <summary>A mine, which yields metal.</summary>
    BUILD_TYPE_METAL = 53,

    /// <summary>A quarry, which yields stone.</summary>
    BUILD_TYPE_STONE = 54,

    /// <summary>The shipyard, whose ships sail to the trade houses.</summary>
    BUILD_TYPE_SHIPYARD = 55,

    // The same buildings in tables about branch cities.
    BUILD_TYPE_SUB_CASTLE = 101,
    BUILD_TYPE_SUB_REDIF_INFANTRY = 102,
    BUILD_TYPE_SUB_REDIF_CAVALRY = 103,
    BUILD_TYPE_SUB_REDIF_ARCHER = 104,

    /// <summary>The command hall of a branch city.</summary>
    BUILD_TYPE_SUB_COMMANDER_HOUSE = 105,
    BUILD_TYPE_SUB_PUB = 106,
    BUILD_TYPE_SUB_EMBASSY = 107,
    BUILD_TYPE_SUB_CROP_FAC = 108,
    BUILD_TYPE_SUB_WOOD_FAC = 109,
    BUILD_TYPE_SUB_METAL_FAC = 110,
    BUILD_TYPE_SUB_STONE_FAC = 111,
    BUILD_TYPE_SUB_TAXATION = 112,
    BUILD_TYPE_SUB_TRADE = 113,
    BUILD_TYPE_SUB_STORAGE = 114,
    BUILD_TYPE_SUB_WALL = 115,
    BUILD_TYPE_SUB_TECHNOLOGY_CENTER = 116,
    BUILD_TYPE_SUB_CULTURE_CENTER = 117,
    BUILD_TYPE_SUB_DRILL_GROUND = 118,
    BUILD_TYPE_SUB_ALLIANCE_BARRACKS = 119,
    BUILD_TYPE_SUB_BARTIZAN = 120,
    BUILD_TYPE_SUB_TRAP = 121,
    BUILD_TYPE_SUB_FARMLAND = 151,
    BUILD_TYPE_SUB_Mill = 152,
    BUILD_TYPE_SUB_METAL = 153,
    BUILD_TYPE_SUB_STONE = 154,
}
