namespace Common;

/// <summary>The purpose of an army's march.</summary>
public enum MarchType
{
    /// <summary>Attacks a place, such as a field, a city or a treasure.</summary>
    PURPOSE_TYPE_FIGHT = 0,

    /// <summary>Goes home.</summary>
    PURPOSE_TYPE_RETURN = 1,

    /// <summary>Guards a place.</summary>
    PURPOSE_TYPE_Defend = 2,

    /// <summary>Moves to another city of the player, or into a fort, and lives there from then on.</summary>
    PURPOSE_TYPE_TRANSFER = 3,

    /// <summary>Brings goods to another city of the player or of an ally, or to a place of the alliance.</summary>
    PURPOSE_TYPE_ALLIANCETRANSPORT = 4,

    /// <summary>Helps to build or upgrade a building of the player, of an ally or of the alliance.</summary>
    PURPOSE_TYPE_BUILD_FORT = 5,

    /// <summary>Fights guards who have returned to land of the player or the alliance.</summary>
    PURPOSE_TYPE_SWEEP = 6,

    /// <summary>Marches straight to a city of the enemy, which a stratagem allows in a war.</summary>
    PURPOSE_TYPE_STORM = 9,

    /// <summary>A standing order: guards a place whenever it is attacked.</summary>
    PURPOSE_TYPE_AUTO_DEFEND = 10,

    /// <summary>A standing order: sweeps a place again and again.</summary>
    PURPOSE_TYPE_AUTO_SAODANG = 11,

    /// <summary>Gathers resources on a field.</summary>
    PURPOSE_TYPE_COLLECT = 12,

    /// <summary>Searches wild land.</summary>
    PURPOSE_TYPE_SEARCH = 13,

    /// <summary>Trains its heroes on a field.</summary>
    PURPOSE_TYPE_TRAIN = 14,

    /// <summary>Looks for things in the sea.</summary>
    PURPOSE_TYPE_SALVAGE = 15,

    /// <summary>A duel with an ally, without any prize.</summary>
    PURPOSE_TYPE_PVP = 16,

    /// <summary>Sails to a trade house.</summary>
    PURPOSE_TYPE_TRADE_HOME_TO_SRC = 17,

    /// <summary>Sails from a trade house to another one, to buy goods.</summary>
    PURPOSE_TYPE_TRADE_SRC_TO_DST = 18,

    /// <summary>Sails back to the first trade house with the goods.</summary>
    PURPOSE_TYPE_TRADE_DST_TO_SRC = 19,

    /// <summary>Guards a part of the sea.</summary>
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

    /// <summary>Sails with a message from a trade house to another one.</summary>
    PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE = 26,

    /// <summary>Sails back to the first trade house with the answer.</summary>
    PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE = 27,

    /// <summary>A standing order: attacks a place again and again.</summary>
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
