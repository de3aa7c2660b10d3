namespace Common;

/// <summary>The kinds of things on the map: nature, cities, wonders, buildings of alliances and of players.</summary>
public enum CityType
{
    /// <summary>Land that only alliances can hold, such as a gold mine.</summary>
    CONF_CITY_TYPE_ALLIANCEGOLD = -2,

    /// <summary>Water without anything on it.</summary>
    CONF_CITY_TYPE_OCEAN = -1,

    /// <summary>The tile is empty.</summary>
    CONF_CITY_TYPE_NULL = 0,

    // Ordinary cities, from the smallest to the largest. No place has the types A and B yet.
    CONF_CITY_TYPE_C_0 = 1,
    CONF_CITY_TYPE_C_1 = 2,
    CONF_CITY_TYPE_C_2 = 3,
    CONF_CITY_TYPE_C_3 = 4,
    CONF_CITY_TYPE_C_4 = 5,
    CONF_CITY_TYPE_A = 6,
    CONF_CITY_TYPE_B = 7,

    /// <summary>A famous city, which only alliances can hold.</summary>
    CONF_CITY_TYPE_S = 8,

    /// <summary>A wonder without a picture of its own. No place has this type yet.</summary>
    CONF_CITY_TYPE_WONDER = 9,
    CONF_CITY_TYPE_RUIN = 10,
    CONF_CITY_TYPE_MOUNTAIN = 11,
    CONF_CITY_TYPE_RIVER = 12,
    CONF_CITY_TYPE_LAKE = 13,
    CONF_CITY_TYPE_SEA = 14,

    /// <summary>Not in use: a place to explore, which lies inside another area.</summary>
    CONF_CITY_TYPE_EXPLORE_AREA = 15,
    CONF_CITY_TYPE_ISLAND = 16,
    CONF_CITY_TYPE_BRIDGE = 17,
    CONF_CITY_TYPE_PORT = 18,

    // Wonders with a picture of their own.
    CONF_CITY_TYPE_WONDER_1 = 19,
    CONF_CITY_TYPE_WONDER_2 = 20,
    CONF_CITY_TYPE_WONDER_3 = 21,
    CONF_CITY_TYPE_WONDER_4 = 22,
    CONF_CITY_TYPE_WONDER_5 = 23,
    CONF_CITY_TYPE_WONDER_6 = 24,
    CONF_CITY_TYPE_WONDER_7 = 25,
    CONF_CITY_TYPE_WONDER_8 = 26,
    CONF_CITY_TYPE_WONDER_9 = 27,
    CONF_CITY_TYPE_WONDER_10 = 28,
    CONF_CITY_TYPE_WONDER_11 = 29,
    CONF_CITY_TYPE_WONDER_12 = 30,
    CONF_CITY_TYPE_WONDER_13 = 31,
    CONF_CITY_TYPE_WONDER_14 = 32,
    CONF_CITY_TYPE_WONDER_15 = 33,
    CONF_CITY_TYPE_WONDER_16 = 34,
    CONF_CITY_TYPE_WONDER_17 = 35,
    CONF_CITY_TYPE_WONDER_18 = 36,
    CONF_CITY_TYPE_WONDER_19 = 37,
    CONF_CITY_TYPE_WONDER_20 = 38,
    CONF_CITY_TYPE_WONDER_21 = 39,
    CONF_CITY_TYPE_WONDER_22 = 40,
    CONF_CITY_TYPE_WONDER_23 = 41,
    CONF_CITY_TYPE_WONDER_24 = 42,
    CONF_CITY_TYPE_WONDER_25 = 43,
    CONF_CITY_TYPE_WONDER_26 = 44,
    CONF_CITY_TYPE_WONDER_27 = 45,
    CONF_CITY_TYPE_WONDER_28 = 46,
    CONF_CITY_TYPE_WONDER_29 = 47,
    CONF_CITY_TYPE_WONDER_30 = 48,

    /// <summary>A great treasure, which several players share.</summary>
    CONF_CITY_TYPE_BIG_TREASURE = 60,

    /// <summary>A gold mine of an alliance.</summary>
    CONF_CITY_TYPE_GOLD = 100,

    /// <summary>The first number for buildings of alliances.</summary>
    CONF_CITY_TYPE_MIN = 101,

    /// <summary>A sea fort, from which armies of all members can put to sea.</summary>
    CONF_CITY_TYPE_SEA_FORT = 117,

    /// <summary>Not in use: barracks for guards.</summary>
    CONF_CITY_TYPE_GUARD_BARRACK = 119,

    /// <summary>Not in use: small barracks for guards.</summary>
    CONF_CITY_TYPE_GUARD_BARRACK_S = 120,

    /// <summary>A fort, from which armies of all members can march.</summary>
    CONF_CITY_TYPE_FORT = 121,

    /// <summary>Workshops, which raise the yield of the fields in all members' cities.</summary>
    CONF_CITY_TYPE_PRODUCT = 122,

    // The table AllianceBuild says which buildings alliances can build. The others are planned.
    CONF_CITY_TYPE_CASTLE = 123,

    /// <summary>Not in use: a watch house.</summary>
    CONF_CITY_TYPE_INFO = 124,
    CONF_CITY_TYPE_ARENA = 125,

    /// <summary>Not in use: a beacon. Alliances build war beacons instead.</summary>
    CONF_CITY_TYPE_WARNNING = 126,

    /// <summary>Not in use: a camp.</summary>
    CONF_CITY_TYPE_MILITARY = 127,

    /// <summary>Not in use: a great beacon.</summary>
    CONF_CITY_TYPE_BIGWARNNING = 128,

    /// <summary>Not in use: a sacred spring.</summary>
    CONF_CITY_TYPE_SPRING_HOLY = 129,

    /// <summary>Not in use: a sacred field.</summary>
    CONF_CITY_TYPE_RES_HOLY = 130,

    /// <summary>A war beacon, which can strengthen the alliance's armies.</summary>
    CONF_CITY_TYPE_WAR_WARNNING = 143,

    /// <summary>A war fort, from which armies march twice as far.</summary>
    CONF_CITY_TYPE_WAR_FORT = 144,

    /// <summary>A catapult, which throws stones at enemy cities in a war.</summary>
    CONF_CITY_TYPE_CATAPULT = 145,
    CONF_CITY_TYPE_COMMAND_POST = 146,
    CONF_CITY_TYPE_BARRACKS = 147,

    /// <summary>The last number for buildings of alliances.</summary>
    CONF_CITY_TYPE_ALLIANCE_MAX = 147,

    /// <summary>
    /// The first number for buildings that don't belong to alliances: those of players and of robbers, singularities
    /// and trade houses.
    /// </summary>
    CONF_CITY_TYPE_PERSONAL_MIN = 148,

    /// <summary>The first number for buildings of robbers, which players can take.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_MIN = 160,

    /// <summary>A keep of robbers.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_HSHYD = 160,

    /// <summary>No place has this type yet.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_HSHYZ = 161,

    /// <summary>No place has this type yet.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_HSHYX = 162,

    /// <summary>An old watchtower of robbers.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_Shitoucity = 174,

    /// <summary>Another tower of robbers. No place has this type yet.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_XLY = 175,

    /// <summary>The last number for buildings of robbers.</summary>
    CONF_CITY_TYPE_WILD_BUILDING_MAX = 176,

    // The table PersonalBuild says which buildings players can build. The others are planned.
    CONF_CITY_TYPE_PERSONAL_SHIPYARD = 180,

    /// <summary>A singularity, a special place that heroes can study.</summary>
    CONF_CITY_TYPE_PERSONAL_SINGULARITY = 181,
    CONF_CITY_TYPE_PERSONAL_FARM2 = 196,
    CONF_CITY_TYPE_PERSONAL_TREE2 = 197,
    CONF_CITY_TYPE_PERSONAL_STONE2 = 198,
    CONF_CITY_TYPE_PERSONAL_IRON2 = 199,

    /// <summary>A watchtower.</summary>
    CONF_CITY_TYPE_PERSONAL_WARNNING = 200,

    /// <summary>A manor farm.</summary>
    CONF_CITY_TYPE_PERSONAL_FARM = 202,

    /// <summary>A sawmill.</summary>
    CONF_CITY_TYPE_PERSONAL_TREE = 203,

    /// <summary>A great quarry.</summary>
    CONF_CITY_TYPE_PERSONAL_STONE = 204,

    /// <summary>A deep mine.</summary>
    CONF_CITY_TYPE_PERSONAL_IRON = 205,
    CONF_CITY_TYPE_PERSONAL_TREE_SUPER1 = 206,
    CONF_CITY_TYPE_PERSONAL_TREE_SUPER2 = 207,
    CONF_CITY_TYPE_PERSONAL_TREE_SUPER3 = 208,
    CONF_CITY_TYPE_PERSONAL_TREE_SUPER4 = 209,
    CONF_CITY_TYPE_PERSONAL_FARM_SUPER1 = 210,
    CONF_CITY_TYPE_PERSONAL_FARM_SUPER2 = 211,
    CONF_CITY_TYPE_PERSONAL_FARM_SUPER3 = 212,
    CONF_CITY_TYPE_PERSONAL_FARM_SUPER4 = 213,
    CONF_CITY_TYPE_PERSONAL_IRON_SUPER1 = 214,
    CONF_CITY_TYPE_PERSONAL_STONE_SUPER1 = 215,
    CONF_CITY_TYPE_PERSONAL_CHINESE_GARDEN = 216,
    CONF_CITY_TYPE_PERSONAL_CHINESE_GARDEN_S = 217,
    CONF_CITY_TYPE_PERSONAL_JAPANESE_GARDEN = 218,
    CONF_CITY_TYPE_PERSONAL_JAPANESE_GARDEN_S = 219,
    CONF_CITY_TYPE_PERSONAL_EUROPEAN_GARDEN = 220,
    CONF_CITY_TYPE_PERSONAL_EUROPEAN_GARDEN_S = 221,
    CONF_CITY_TYPE_PERSONAL_TAOIST_TEMPLE = 222,
    CONF_CITY_TYPE_PERSONAL_TAOIST_TEMPLE_S = 223,
    CONF_CITY_TYPE_PERSONAL_CHURCH = 224,
    CONF_CITY_TYPE_PERSONAL_CHURCH_S = 225,

    /// <summary>A drill ground.</summary>
    CONF_CITY_TYPE_PERSONAL_ARMY_FARM = 226,
    CONF_CITY_TYPE_PERSONAL_COTTON = 227,
    CONF_CITY_TYPE_PERSONAL_TUNGSTEN = 228,
    CONF_CITY_TYPE_PERSONAL_SALTPETER = 229,
    CONF_CITY_TYPE_PERSONAL_ASPHALT = 230,
    CONF_CITY_TYPE_PERSONAL_SULFUR = 231,
    CONF_CITY_TYPE_PERSONAL_GRANITE = 232,
    CONF_CITY_TYPE_PERSONAL_LION = 233,
    CONF_CITY_TYPE_PERSONAL_WILDDOG = 234,
    CONF_CITY_TYPE_PERSONAL_WILDHORSE = 235,
    CONF_CITY_TYPE_PERSONAL_BEAR = 236,
    CONF_CITY_TYPE_PERSONAL_TIGER = 237,
    CONF_CITY_TYPE_PERSONAL_SUCROSE = 238,
    CONF_CITY_TYPE_PERSONAL_SALT = 239,
    CONF_CITY_TYPE_PERSONAL_SILVER = 240,
    CONF_CITY_TYPE_PERSONAL_TOWN = 241,
    CONF_CITY_TYPE_PERSONAL_BUDDHIST_TEMPLE = 242,
    CONF_CITY_TYPE_PERSONAL_BUDDHIST_TEMPLE_S = 243,
    CONF_CITY_TYPE_PERSONAL_MOSQUE = 244,
    CONF_CITY_TYPE_PERSONAL_MOSQUE_S = 245,
    CONF_CITY_TYPE_PERSONAL_SHRINE = 246,
    CONF_CITY_TYPE_PERSONAL_SHRINE_S = 247,
    CONF_CITY_TYPE_LIGHTHOUSE = 248,
    CONF_CITY_TYPE_CHRISTMAS_TREE = 249,

    /// <summary>A trade house, to which players sail to trade.</summary>
    CONF_CITY_TYPE_TRADE_HOUSE = 251,

    /// <summary>
    /// The last number for buildings that don't belong to alliances: those of players and of robbers, singularities and
    /// trade houses.
    /// </summary>
    CONF_CITY_TYPE_PERSONAL_Max = 252,

    /// <summary>Not in use: a wall.</summary>
    CONF_CITY_TYPE_WALL = 253,

    /// <summary>A field without a building.</summary>
    CONF_CITY_TYPE_BLOCK = 255,
}
