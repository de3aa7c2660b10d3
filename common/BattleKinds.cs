namespace Common;

/// <summary>What a battle is about.</summary>
public enum BattleType
{
    BT_NONE = -1,
    BT_PVP = 0,
    BT_GRID = 1,
    BT_CITY = 2,
    BT_UNLOCK = 3,
    BT_YANWU = 4,
    BT_ARENA = 5,
    BT_MAX = 6,
}

/// <summary>How a battle ended for the attacker, or for the side of whoever reads about it.</summary>
public enum FightResultType
{
    NULL = -1,
    Draw = 0,
    Win = 1,
    Failure = 2,
    ALL_DIE = 3,
    NoFight = 4,
}

/// <summary>What a battle meant for the place that it was about.</summary>
public enum AttackResult
{
    BATTLE_REPORT_NO_OCCUPY = 0,
    BATTLE_REPORT_IS_OCCUPY = 1,
    BATTLE_REPORT_IGNORE_OCCUPY = 2,
    BATTLE_REPORT_WALLS_FELL = 3,
    BATTLE_REPORT_GOES_ON = 4,
}

/// <summary>The kinds of drills.</summary>
public enum ChallengeType
{
    CHALLENGE_FREE = 0,
    CHALLENGE_FORMATION = 1,
    CHALLENGE_GENERAL = 2,
    CHALLENGE_ELITE = 3,
    CHALLENGE_FORMATION_NEW = 4,
    CHALLENGE_FORMATION_RANK = 5,
    CHALLENGE_MAX = 6,
}

/// <summary>
/// What each record says in the part of a report about everything besides the fight. A record is "#", this number and
/// its values, between commas.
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
    CHALLENGE_NONE = 0,
    CHALLENGE_MARCH = 1,
    CHALLENGE_DOING = 2,
    CHALLENGE_DELAY_RET = 3,
    CHALLENGE_RETURN = 4,
    CHALLENGE_FINISH = 5,
    CHALLENGE_BATTLE_ROUTER = 6,
    CHALLENGE_STATUS_MAX = 7,
}
