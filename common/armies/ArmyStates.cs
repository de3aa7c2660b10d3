namespace Common;

// Three enums here look alike, but their numbers differ:
// - ARMY_DYNAMIC_STATUS is what an army does, wherever it is. Only the army's own player sees it.
// - ArmyStateOnGrid is what an army on a tile does. All players who see the tile can see it.
// - TileState is what the player's armies could do on a tile.

/// <summary>
/// The current activity of an army, as its own player sees it. Some texts have these numbers in their keys.
/// </summary>
public enum ARMY_DYNAMIC_STATUS
{
    /// <summary>The army is at home.</summary>
    ARMY_DYNAMIC_STATUS_NULL = 0,

    /// <summary>The army is on the way to a goal.</summary>
    ARMY_DYNAMIC_STATUS_MARCH = 1,

    /// <summary>The army is on the way home.</summary>
    ARMY_DYNAMIC_STATUS_RETURN = 2,

    /// <summary>The army is guarding a place.</summary>
    ARMY_DYNAMIC_STATUS_DEFEND = 4,

    /// <summary>The army is helping to build something.</summary>
    ARMY_DYNAMIC_STATUS_BUILD = 5,

    /// <summary>Not in use: training.</summary>
    ARMY_DYNAMIC_STATUS_TRAIN = 6,

    /// <summary>Not in use: storing goods.</summary>
    ARMY_DYNAMIC_STATUS_STORE = 7,

    /// <summary>The army is about to fight. The server doesn't use this yet.</summary>
    ARMY_DYNAMIC_STATUS_PRE_FIGHT = 8,

    /// <summary>The army is waiting for the next fight after a draw.</summary>
    ARMY_DYNAMIC_STATUS_FIGHT_CD = 9,
    ARMY_DYNAMIC_STATUS_FIGHT = 10,

    /// <summary>The army is out for a challenge.</summary>
    ARMY_DYNAMIC_STATUS_YANWU = 11,

    /// <summary>The army is gathering resources.</summary>
    ARMY_DYNAMIC_STATUS_COLLECT = 12,

    /// <summary>The army is training its heroes on a field.</summary>
    ARMY_DYNAMIC_STATUS_DRILL = 13,

    /// <summary>The army is searching wild land.</summary>
    ARMY_DYNAMIC_STATUS_SEARCH = 14,

    /// <summary>The army is looking for things in the sea.</summary>
    ARMY_DYNAMIC_STATUS_SALVAGE = 15,

    /// <summary>The army is sailing to a trade house, or in port there.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC = 16,

    /// <summary>The army is sailing from a trade house to another one to buy goods, or in port there.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST = 17,

    /// <summary>The army is sailing back to the first trade house with the goods, or in port there.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC = 18,

    /// <summary>The army is guarding a part of the sea.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND = 20,

    /// <summary>The army is studying a singularity.</summary>
    ARMY_DYNAMIC_STATUS_SINGULARITY = 21,

    /// <summary>The army is looking for treasure.</summary>
    ARMY_DYNAMIC_STATUS_HUNT = 22,

    /// <summary>The army is uncovering secrets.</summary>
    ARMY_DYNAMIC_STATUS_SECRETS = 23,

    /// <summary>The army is surveying land.</summary>
    ARMY_DYNAMIC_STATUS_ADDRESSING = 24,

    /// <summary>The army is lifting the fog.</summary>
    ARMY_DYNAMIC_STATUS_PROBE = 25,

    /// <summary>The army is sailing to another trade house on an errand.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST = 26,

    /// <summary>The army is sailing back to the trade house that gave the errand, or in port there.</summary>
    ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC = 27,
}

/// <summary>The bits of an army's property "Status".</summary>
public static class ArmyStatusBits
{
    /// <summary>
    /// Heroes of the army are too tired to march. The bit only counts until the time in "ArmyTiredToTime".
    /// </summary>
    public const int Tired = 2;

    /// <summary>
    /// Heroes of the army are wounded, because they lost all their soldiers in a fight. The bit only counts until the
    /// time in "ArmyHurtTime".
    /// </summary>
    public const int Wounded = 4;
}

/// <summary>The activity of an army on the tile where it stands, as all players see it.</summary>
public enum ArmyStateOnGrid
{
    /// <summary>Not in use: nothing is known about the army.</summary>
    GRID_STATUS_UKNOWN = -1,

    /// <summary>The army does nothing that the map shows.</summary>
    GRID_STATUS_NULL = 0,

    /// <summary>The army guards the tile, or helps to build on it.</summary>
    GRID_STATUS_DEFEND = 2,

    /// <summary>The army fights, or waits for another fight after a draw.</summary>
    GRID_STATUS_BATTLE = 3,

    /// <summary>The army gathers resources.</summary>
    GRID_STATUS_COLLECT = 4,

    /// <summary>The army trains its heroes.</summary>
    GRID_STATUS_TRAIN = 5,

    /// <summary>The army searches the land.</summary>
    GRID_STATUS_SEARCH = 6,

    /// <summary>The army looks for things in the sea.</summary>
    GRID_STATUS_SALVAGE = 7,

    /// <summary>The army trades at a trade house.</summary>
    GRID_STATUS_TRADE = 8,

    /// <summary>
    /// The army guards a part of the sea. In <see cref="TileState"/>, this name stands for a standing order.
    /// </summary>
    GRID_STATUS_SEC_DEFEND = 9,

    /// <summary>The army studies a singularity.</summary>
    GRID_STATUS_SEC_SINGULARITY = 10,

    /// <summary>The army looks for treasure.</summary>
    GRID_STATUS_SINGULARITY_HUNT = 11,

    /// <summary>The army searches for hidden rewards, which players read as uncovering secrets.</summary>
    GRID_STATUS_SINGULARITY_SECRETS = 12,

    /// <summary>The army surveys the land.</summary>
    GRID_STATUS_SINGULARITY_ADDRESSING = 13,

    /// <summary>The army lifts the fog.</summary>
    GRID_STATUS_SINGULARITY_PROBE = 14,

    /// <summary>The army is at a trade house on an errand.</summary>
    GRID_STATUS_TRADE_TALK_TASK = 15,
    MAX = 16,
}

/// <summary>
/// The things that the player's armies could do on a tile, which decide about the buttons of the tile card. Each member
/// is the number of a bit in <see cref="TileDetails.Actions"/>. What armies are really doing there is an
/// <see cref="ArmyStateOnGrid"/>.
/// </summary>
public enum TileState
{
    /// <summary>Not in use: nothing is known about the tile.</summary>
    GRID_STATUS_UKNOWN = -1,

    /// <summary>No action. The server never sets this bit.</summary>
    GRID_STATUS_NULL = 0,

    /// <summary>Not in use: protected from attacks.</summary>
    GRID_STATUS_PROTECT = 1,

    /// <summary>Guarding the tile.</summary>
    GRID_STATUS_DEFEND = 2,

    /// <summary>Attacking the tile, or being attacked there.</summary>
    GRID_STATUS_BATTLE = 3,

    /// <summary>Gathering resources.</summary>
    GRID_STATUS_COLLECT = 4,

    /// <summary>Training the army's heroes.</summary>
    GRID_STATUS_TRAIN = 5,

    /// <summary>Searching the land.</summary>
    GRID_STATUS_SEARCH = 6,

    /// <summary>Looking for things in the sea.</summary>
    GRID_STATUS_SALVAGE = 7,

    /// <summary>Trading at a trade house.</summary>
    GRID_STATUS_TRADE = 8,

    /// <summary>
    /// Guarding the tile whenever it is attacked, as a standing order. In <see cref="ArmyStateOnGrid"/>, this name
    /// stands for guarding the sea.
    /// </summary>
    GRID_STATUS_SEC_DEFEND = 9,

    /// <summary>The same as <see cref="GRID_STATUS_SINGULARITY"/>, which new code uses.</summary>
    GRID_STATUS_SEC_SINGULARITY = 10,

    /// <summary>Studying a singularity.</summary>
    GRID_STATUS_SINGULARITY = 10,

    /// <summary>Looking for treasure.</summary>
    GRID_STATUS_SINGULARITY_HUNT = 11,

    /// <summary>Uncovering secrets.</summary>
    GRID_STATUS_SINGULARITY_SECRETS = 12,

    /// <summary>Surveying the land.</summary>
    GRID_STATUS_SINGULARITY_ADDRESSING = 13,

    /// <summary>Lifting the fog.</summary>
    GRID_STATUS_SINGULARITY_PROBE = 14,

    /// <summary>Helping to build something.</summary>
    GRID_STATUS_BUILD = 15,
}

/// <summary>The kind of place where an army lives.</summary>
public enum ARMY_POS
{
    NONE = 0,

    /// <summary>The army lives in a city of the player.</summary>
    CITY_PRESIDENT = 1,

    /// <summary>The army lives in a fort of the alliance.</summary>
    GUILD_FORT = 2,

    /// <summary>The army lives in barracks of the alliance. The server doesn't use this yet.</summary>
    GUILD_BARRACKS = 3,
}

/// <summary>The kinds of standing orders, as <see cref="StandingOrderKind"/> describes them.</summary>
public enum AutoArmyState
{
    /// <summary>The army has no standing order.</summary>
    AS_NONE = -1,

    /// <summary>The army guards a place whenever it is attacked.</summary>
    AS_DEFEND = 0,

    /// <summary>The army sweeps a place again and again.</summary>
    AS_SWEEP = 1,

    /// <summary>The army attacks a place again and again.</summary>
    AS_FIGHT = 2,
    AS_MAX = 3,
}

/// <summary>The work that armies do on tiles, as the table "CollectConfig" numbers it.</summary>
public enum CollectType
{
    /// <summary>The army does no such work.</summary>
    CT_INVALID = 0,

    /// <summary>The army gathers resources on a field.</summary>
    CT_COLLECT = 1,

    /// <summary>The army searches wild land for a reward.</summary>
    CT_SEARCH = 2,

    /// <summary>The army trains its heroes.</summary>
    CT_TRAIN = 3,

    /// <summary>The army looks for a reward in the sea.</summary>
    CT_SALVAGE = 4,
}
