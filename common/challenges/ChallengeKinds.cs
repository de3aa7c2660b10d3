namespace Common;

/// <summary>
/// The kinds of challenges. For these, an army leaves the city to fight armies of the game, and loses no soldiers.
/// </summary>
public enum ChallengeType
{
    /// <summary>Not in use: a free challenge.</summary>
    CHALLENGE_FREE = 0,

    /// <summary>The older formation challenge: a few stages a day, each against the army of one formation.</summary>
    CHALLENGE_FORMATION = 1,

    /// <summary>The hero challenge: many stages without a daily limit. Progress increases the idle rewards.</summary>
    CHALLENGE_GENERAL = 2,

    /// <summary>The elite challenge: a few stages a day against strong armies.</summary>
    CHALLENGE_ELITE = 3,

    /// <summary>The formation challenge: a row of camps that changes every day, for one class of soldiers.</summary>
    CHALLENGE_FORMATION_NEW = 4,

    /// <summary>The ranked challenge: a season of one week with a ranking.</summary>
    CHALLENGE_FORMATION_RANK = 5,
    CHALLENGE_MAX = 6,
}

/// <summary>What the player's army for a challenge is doing.</summary>
public enum ChallengeState
{
    /// <summary>No army is out for the challenge.</summary>
    CHALLENGE_NONE = 0,

    /// <summary>The army is on the way to its opponent.</summary>
    CHALLENGE_MARCH = 1,

    /// <summary>Not in use: the army is fighting.</summary>
    CHALLENGE_DOING = 2,

    /// <summary>The army waits before it returns. The server doesn't use this yet.</summary>
    CHALLENGE_DELAY_RET = 3,

    /// <summary>The army is on the way back.</summary>
    CHALLENGE_RETURN = 4,

    /// <summary>Not in use: the challenge is over.</summary>
    CHALLENGE_FINISH = 5,

    /// <summary>Not in use.</summary>
    CHALLENGE_BATTLE_ROUTER = 6,
    CHALLENGE_STATUS_MAX = 7,
}
