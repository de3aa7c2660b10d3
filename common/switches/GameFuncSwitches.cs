namespace Common;

/// <summary>Functions that the server can switch off.</summary>
public enum SWITCH_FUNCTION
{
    /// <summary>Unlocking regions of the city.</summary>
    SWITCH_FUNCTION_AREA_UNLOCK = 1,

    /// <summary>Levying resources.</summary>
    SWITCH_FUNCTION_FORCE_COLLECT = 2,

    /// <summary>Building and upgrading in the city.</summary>
    SWITCH_FUNCTION_BUILD_LEVELUP = 3,

    /// <summary>Stopping the work on a building.</summary>
    SWITCH_FUNCTION_BUILD_CANCEL = 4,

    /// <summary>Shortening the work on a building.</summary>
    SWITCH_FUNCTION_BUILD_QUICK = 5,

    /// <summary>The market in the city.</summary>
    SWITCH_FUNCTION_BUILD_MARKET = 6,

    /// <summary>Training reserves.</summary>
    SWITCH_FUNCTION_BUILD_RECRUIT = 7,

    /// <summary>Research.</summary>
    SWITCH_FUNCTION_BUILD_SCIE_TECH = 8,
    SWITCH_FUNCTION_BUILD_TAXATION = 9,

    /// <summary>The affairs that people in the city bring to the player.</summary>
    SWITCH_FUNCTION_AFFAIRS = 10,

    /// <summary>The tutorials.</summary>
    SWITCH_FUNCTION_GUIDE = 11,

    /// <summary>The window about the eras.</summary>
    SWITCH_FUNCTION_WORLD_TREND = 12,
    SWITCH_FUNCTION_MAIL = 13,
    SWITCH_FUNCTION_TASK = 14,
    SWITCH_FUNCTION_CHAT = 15,

    /// <summary>The mall.</summary>
    SWITCH_FUNCTION_SHOP = 16,

    /// <summary>The shop where players pay with money.</summary>
    SWITCH_FUNCTION_SHOP_PAY = 17,

    /// <summary>Monthly and quarterly cards.</summary>
    SWITCH_FUNCTION_MONTH_CARD = 18,
    SWITCH_FUNCTION_BUILD_PUB = 19,

    /// <summary>The history of the world chat.</summary>
    SWITCH_FUNCTION_WORLDCHAT_LOG = 20,

    /// <summary>The page where players redeem gift codes.</summary>
    SWITCH_FUNCTION_EXCHANGE_ITEM_CARD = 21,

    /// <summary>The rebate for past purchases. Always off in the edition for players outside of China.</summary>
    SWITCH_FUNCTION_GLOBAL_EAIGIFT = 22,

    // Each of the following twelve switches is for one of the first twelve contests. The numbering of contests goes on
    // after them: switch 35 also hides contest 13, switch 36 also contest 14, and so on.
    SWITCH_FUNCTION_ALLIANCEACTIVITY1 = 23,
    SWITCH_FUNCTION_ALLIANCEACTIVITY2 = 24,
    SWITCH_FUNCTION_ALLIANCEACTIVITY3 = 25,
    SWITCH_FUNCTION_ALLIANCEACTIVITY4 = 26,
    SWITCH_FUNCTION_ALLIANCEACTIVITY5 = 27,
    SWITCH_FUNCTION_ALLIANCEACTIVITY6 = 28,
    SWITCH_FUNCTION_ALLIANCEACTIVITY7 = 29,
    SWITCH_FUNCTION_ALLIANCEACTIVITY8 = 30,
    SWITCH_FUNCTION_ALLIANCEACTIVITY9 = 31,
    SWITCH_FUNCTION_ALLIANCEACTIVITY10 = 32,
    SWITCH_FUNCTION_ALLIANCEACTIVITY11 = 33,
    SWITCH_FUNCTION_ALLIANCEACTIVITY12 = 34,

    /// <summary>The page with the daily tasks.</summary>
    SWITCH_FUNCTION_ACTIVETASK = 35,

    /// <summary>The page for small treasures near the player's city.</summary>
    SWITCH_FUNCTION_TREASUREWELFARE = 36,

    /// <summary>The bonus for the first purchase.</summary>
    SWITCH_FUNCTION_FRISTCHARGE = 37,

    /// <summary>The growth fund.</summary>
    SWITCH_FUNCTION_FOUNDATION = 38,

    /// <summary>The savings plans.</summary>
    SWITCH_FUNCTION_INVEST = 39,

    /// <summary>The page on which players change their name.</summary>
    SWITCH_FUNCTION_RENAME = 40,

    /// <summary>The page for great treasures.</summary>
    SWITCH_FUNCTION_BIG_TREASUREWELFARE = 41,

    /// <summary>The wars of alliances for famous cities.</summary>
    SWITCH_FUNCTION_GUILD_SCITY_WAR = 46,

    /// <summary>The singularities, which are special places on the map.</summary>
    SWITCH_FUNCTION_SINGU_SEED = 47,
}

/// <summary>Parts of the game that the server switches on.</summary>
public enum SWITCH_UPDATA_MODULE
{
    SWITCH_UPDATA_MODULE_ID_MIN = 0,

    /// <summary>The shop of the player's nation.</summary>
    SWITCH_UPDATA_MODULE_ID_GUILD_SHOP = 1,

    /// <summary>The provinces that were discovered late.</summary>
    SWITCH_UPDATA_MODULE_ID_NEWLAND = 2,

    /// <summary>
    /// The old nations, which the game itself provides, and the rules for their land. Whether new players join them
    /// depends on <see cref="SWITCH_UPDATA_MODULE_ID_MODULE"/>.
    /// </summary>
    SWITCH_UPDATA_MODULE_ID_ANCIENT = 3,

    /// <summary>Not in use: two contests that the table of contests no longer has.</summary>
    SWITCH_UPDATA_MODULE_ID_EXPANSION = 4,

    /// <summary>Not in use: a contest that the table of contests no longer has.</summary>
    SWITCH_UPDATA_MODULE_ID_PROTECT = 5,

    /// <summary>Provinces where new players are protected.</summary>
    SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT = 6,

    /// <summary>The new treasure hunt.</summary>
    SWITCH_UPDATA_MODULE_ID_TRESURE = 7,

    /// <summary>Two camps that divide the world.</summary>
    SWITCH_UPDATA_MODULE_ID_CAMP = 8,

    /// <summary>Meetings with players of other worlds.</summary>
    SWITCH_UPDATA_MODULE_ID_CROSS = 9,

    /// <summary>Worlds of equal strength are matched with each other.</summary>
    SWITCH_UPDATA_MODULE_ID_MATCH = 10,

    /// <summary>The fight for the crown of Ordovan.</summary>
    SWITCH_UPDATA_MODULE_ID_ORDOVAN = 11,

    /// <summary>New players join an old nation, instead of choosing a province.</summary>
    SWITCH_UPDATA_MODULE_ID_MODULE = 100,
    SWITCH_UPDATA_MODULE_ID_MAX = 101,
}
