namespace Common;

/// <summary>What an army is doing. Some texts have these numbers in their keys.</summary>
public enum ARMY_DYNAMIC_STATUS
{
    /// <summary>At home.</summary>
    ARMY_DYNAMIC_STATUS_NULL = 0,

    /// <summary>On the way to a goal.</summary>
    ARMY_DYNAMIC_STATUS_MARCH = 1,

    /// <summary>On the way home.</summary>
    ARMY_DYNAMIC_STATUS_RETURN = 2,
    ARMY_DYNAMIC_STATUS_DEFEND = 4,
    ARMY_DYNAMIC_STATUS_BUILD = 5,
    ARMY_DYNAMIC_STATUS_TRAIN = 6,
    ARMY_DYNAMIC_STATUS_STORE = 7,
    ARMY_DYNAMIC_STATUS_PRE_FIGHT = 8,

    /// <summary>Waiting for the next fight after a draw.</summary>
    ARMY_DYNAMIC_STATUS_FIGHT_CD = 9,
    ARMY_DYNAMIC_STATUS_FIGHT = 10,

    /// <summary>Out for a drill.</summary>
    ARMY_DYNAMIC_STATUS_YANWU = 11,

    /// <summary>Gathering resources.</summary>
    ARMY_DYNAMIC_STATUS_COLLECT = 12,

    /// <summary>Training its heroes on a field.</summary>
    ARMY_DYNAMIC_STATUS_DRILL = 13,
    ARMY_DYNAMIC_STATUS_SEARCH = 14,
    ARMY_DYNAMIC_STATUS_SALVAGE = 15,
    ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC = 16,
    ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST = 17,
    ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC = 18,

    /// <summary>Guarding a part of the sea.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND = 20,

    /// <summary>Studying a singularity.</summary>
    ARMY_DYNAMIC_STATUS_SINGULARITY = 21,

    /// <summary>Looking for treasure.</summary>
    ARMY_DYNAMIC_STATUS_HUNT = 22,
    ARMY_DYNAMIC_STATUS_SECRETS = 23,

    /// <summary>Surveying land.</summary>
    ARMY_DYNAMIC_STATUS_ADDRESSING = 24,

    /// <summary>Lifting the fog.</summary>
    ARMY_DYNAMIC_STATUS_PROBE = 25,
    ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST = 26,
    ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC = 27,
}

/// <summary>What an army does on the tile where it stands.</summary>
public enum ArmyStateOnGrid
{
    GRID_STATUS_UKNOWN = -1,
    GRID_STATUS_NULL = 0,
    GRID_STATUS_DEFEND = 2,
    GRID_STATUS_BATTLE = 3,
    GRID_STATUS_COLLECT = 4,
    GRID_STATUS_TRAIN = 5,
    GRID_STATUS_SEARCH = 6,
    GRID_STATUS_SALVAGE = 7,
    GRID_STATUS_TRADE = 8,

    /// <summary>Guards a part of the sea.</summary>
    GRID_STATUS_SEC_DEFEND = 9,
    GRID_STATUS_SEC_SINGULARITY = 10,
    GRID_STATUS_SINGULARITY_HUNT = 11,
    GRID_STATUS_SINGULARITY_SECRETS = 12,
    GRID_STATUS_SINGULARITY_ADDRESSING = 13,
    GRID_STATUS_SINGULARITY_PROBE = 14,
    GRID_STATUS_TRADE_TALK_TASK = 15,
    MAX = 16,
}

/// <summary>Where an army lives.</summary>
public enum ARMY_POS
{
    NONE = 0,

    /// <summary>The army lives in a city of the player.</summary>
    CITY_PRESIDENT = 1,

    /// <summary>The army lives in a fort of the alliance.</summary>
    GUILD_FORT = 2,
    GUILD_BARRACKS = 3,
}

/// <summary>
/// What an army does by itself, without further orders from the player: it defends a place, or repeats a fight.
/// </summary>
public enum AutoArmyState
{
    AS_NONE = -1,
    AS_DEFEND = 0,
    AS_SWEEP = 1,
    AS_FIGHT = 2,
    AS_MAX = 3,
}

/// <summary>The work that armies do on tiles, as the table "CollectConfig" numbers it.</summary>
public enum CollectType
{
    CT_INVALID = 0,
    CT_COLLECT = 1,
    CT_SEARCH = 2,
    CT_TRAIN = 3,
    CT_SALVAGE = 4,
}
