namespace Common;

/// <summary>What a battle is about.</summary>
public enum BattleType
{
    BT_NONE = -1,
    BT_PVP = 0,

    /// <summary>A battle for a field, a treasure or a building of robbers.</summary>
    BT_GRID = 1,

    /// <summary>A battle for a city or a building of an alliance.</summary>
    BT_CITY = 2,

    /// <summary>A battle for a part of a city's land that guards still hold.</summary>
    BT_UNLOCK = 3,

    /// <summary>A drill, in which nothing can be won or lost.</summary>
    BT_YANWU = 4,
    BT_ARENA = 5,
    BT_MAX = 6,
}

/// <summary>How a battle ended for the attacker or, in reports, for the reader's side.</summary>
public enum FightResultType
{
    NULL = -1,
    Draw = 0,
    Win = 1,
    Failure = 2,

    /// <summary>Both armies fell.</summary>
    ALL_DIE = 3,

    /// <summary>There was nobody to fight.</summary>
    NoFight = 4,
}

/// <summary>What a battle meant for the place that it was about.</summary>
public enum AttackResult
{
    /// <summary>The place keeps its holder.</summary>
    BATTLE_REPORT_NO_OCCUPY = 0,

    /// <summary>The place has a new holder.</summary>
    BATTLE_REPORT_IS_OCCUPY = 1,

    /// <summary>The battle wasn't about taking the place.</summary>
    BATTLE_REPORT_IGNORE_OCCUPY = 2,

    /// <summary>The place keeps its holder, but its walls have fallen.</summary>
    BATTLE_REPORT_WALLS_FELL = 3,

    /// <summary>The fight goes on, because other armies are in the way, or a round was undecided.</summary>
    BATTLE_REPORT_GOES_ON = 4,
}

/// <summary>The kinds of drills.</summary>
public enum ChallengeType
{
    CHALLENGE_FREE = 0,
    CHALLENGE_FORMATION = 1,

    /// <summary>The hero challenge.</summary>
    CHALLENGE_GENERAL = 2,
    CHALLENGE_ELITE = 3,

    /// <summary>The formation challenge.</summary>
    CHALLENGE_FORMATION_NEW = 4,

    /// <summary>The ranked challenge.</summary>
    CHALLENGE_FORMATION_RANK = 5,
    CHALLENGE_MAX = 6,
}

/// <summary>
/// The kinds of records in a battle report, besides the fight itself. A record is written as "#", this number and its
/// values, separated by commas.
/// </summary>
public enum ReportRecord
{
    Team = 2,
    HeroExperience = 26,
    Exploit = 28,
    Experience = 29,
    Drops = 30,
    LevelInterval = 31,
    HeroProperty = 32,
    PreLose = 33,
    Buffs = 34,
    FreeTalents = 35,
    ExploitOfWar = 36,
    Flags = 37,
    Line = 38,
}

/// <summary>How far a drill has come.</summary>
public enum ChallengeState
{
    /// <summary>No army is out for the drill.</summary>
    CHALLENGE_NONE = 0,

    /// <summary>The army is on the way to its opponent.</summary>
    CHALLENGE_MARCH = 1,
    CHALLENGE_DOING = 2,
    CHALLENGE_DELAY_RET = 3,

    /// <summary>The army is on the way back.</summary>
    CHALLENGE_RETURN = 4,
    CHALLENGE_FINISH = 5,
    CHALLENGE_BATTLE_ROUTER = 6,
    CHALLENGE_STATUS_MAX = 7,
}
