namespace Common;

/// <summary>The purpose of an army's march.</summary>
public enum MarchType
{
    /// <summary>The army attacks a place, such as a field, a city or a treasure.</summary>
    PURPOSE_TYPE_FIGHT = 0,

    /// <summary>The army goes home.</summary>
    PURPOSE_TYPE_RETURN = 1,

    /// <summary>The army guards a place.</summary>
    PURPOSE_TYPE_Defend = 2,

    /// <summary>The army moves to another city of the player, or into a fort, and lives there from then on.</summary>
    PURPOSE_TYPE_TRANSFER = 3,

    /// <summary>
    /// The army brings goods to another city of the player or of an ally, or to a place of the alliance.
    /// </summary>
    PURPOSE_TYPE_ALLIANCETRANSPORT = 4,

    /// <summary>The army helps to build or upgrade a building of the player, of an ally or of the alliance.</summary>
    PURPOSE_TYPE_BUILD_FORT = 5,

    /// <summary>The army fights guards who have returned to land of the player or the alliance.</summary>
    PURPOSE_TYPE_SWEEP = 6,

    /// <summary>The army marches straight to a city of the enemy, which a stratagem allows in a war.</summary>
    PURPOSE_TYPE_STORM = 9,

    /// <summary>A standing order: the army guards a place whenever it is attacked.</summary>
    PURPOSE_TYPE_AUTO_DEFEND = 10,

    /// <summary>A standing order: the army sweeps a place again and again.</summary>
    PURPOSE_TYPE_AUTO_SAODANG = 11,

    /// <summary>The army gathers resources on a field.</summary>
    PURPOSE_TYPE_COLLECT = 12,

    /// <summary>The army searches wild land.</summary>
    PURPOSE_TYPE_SEARCH = 13,

    /// <summary>The army trains its heroes on a field.</summary>
    PURPOSE_TYPE_TRAIN = 14,

    /// <summary>The army looks for things in the sea.</summary>
    PURPOSE_TYPE_SALVAGE = 15,

    /// <summary>A duel with an ally, without any prize.</summary>
    PURPOSE_TYPE_PVP = 16,

    /// <summary>The army sails to a trade house.</summary>
    PURPOSE_TYPE_TRADE_HOME_TO_SRC = 17,

    /// <summary>The army sails from a trade house to another one, to buy goods.</summary>
    PURPOSE_TYPE_TRADE_SRC_TO_DST = 18,

    /// <summary>The army sails back to the first trade house with the goods.</summary>
    PURPOSE_TYPE_TRADE_DST_TO_SRC = 19,

    /// <summary>The army guards a part of the sea.</summary>
    PURPOSE_TYPE_SEA_DEFEND = 20,

    /// <summary>Explorers study a singularity.</summary>
    PURPOSE_TYPE_STUDY_SINGULARTIY = 21,

    /// <summary>Explorers look for treasure.</summary>
    PURPOSE_TYPE_SINGULARITY_HUNT = 22,

    /// <summary>Explorers look for secrets.</summary>
    PURPOSE_TYPE_SINGULARITY_SECRETS = 23,

    /// <summary>Explorers survey land, which can reveal a singularity.</summary>
    PURPOSE_TYPE_SINGULARITY_ADDRESSING = 24,

    /// <summary>Explorers remove the fog.</summary>
    PURPOSE_TYPE_SINGULARITY_PROBE = 25,

    /// <summary>The army sails with a message from a trade house to another one.</summary>
    PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE = 26,

    /// <summary>The army sails back to the first trade house with the answer.</summary>
    PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE = 27,

    /// <summary>A standing order: the army attacks a place again and again.</summary>
    PURPOSE_TYPE_AUTO_EXPEDITION = 30,
    PURPOSE_TYPE_MAX = 31,
}

/// <summary>How far a march has come.</summary>
public enum SubMarchState
{
    /// <summary>Not in use.</summary>
    PURPOSE_SUB_TYPE_NULL = 0,

    /// <summary>The army is on the way to its goal.</summary>
    PURPOSE_SUB_TYPE_MARCH = 1,

    /// <summary>The army is on the way home.</summary>
    PURPOSE_SUB_TYPE_RETURN = 2,

    /// <summary>Not in use: the army is about to fight.</summary>
    PURPOSE_SUB_TYPE_PRE_FIGHT = 3,

    /// <summary>Not in use: the army waits for the next fight after a draw.</summary>
    PURPOSE_SUB_TYPE_FIGHT_CD = 4,

    /// <summary>The army has arrived and is fighting.</summary>
    PURPOSE_SUB_TYPE_FIGHTING = 5,

    /// <summary>The army stands at its goal. The server doesn't send this yet.</summary>
    PURPOSE_SUB_TYPE_STAY = 6,
}

/// <summary>The relation of a march's owner to the player.</summary>
public enum MarchSides
{
    Mine = 0,

    /// <summary>The march belongs to another member of the player's alliance.</summary>
    Ally = 1,

    /// <summary>The march threatens the player, or belongs to an enemy of their alliance.</summary>
    Enemy = 2,

    /// <summary>The march belongs to anybody else.</summary>
    Stranger = 3,
}
