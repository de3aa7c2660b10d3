namespace Common;

/// <summary>The kinds of battles, by place or purpose.</summary>
public enum BattleType
{
    BT_NONE = -1,

    /// <summary>Not in use: a battle between two players.</summary>
    BT_PVP = 0,

    /// <summary>A battle at a field, a treasure or a building of robbers.</summary>
    BT_GRID = 1,

    /// <summary>A battle at a city, or at a building of an alliance.</summary>
    BT_CITY = 2,

    /// <summary>A battle for a part of a city's land that guards still hold.</summary>
    BT_UNLOCK = 3,

    /// <summary>A fight of a challenge, in which no soldiers are lost.</summary>
    BT_YANWU = 4,

    /// <summary>A battle in the arena.</summary>
    BT_ARENA = 5,
    BT_MAX = 6,
}

/// <summary>How a battle ended for the attacker or, in reports, for the reader's side.</summary>
public enum FightResultType
{
    /// <summary>Not in use: there is no result yet.</summary>
    NULL = -1,
    Draw = 0,
    Win = 1,
    Failure = 2,

    /// <summary>The armies of both sides have fallen.</summary>
    ALL_DIE = 3,

    /// <summary>The defender had no army that could fight.</summary>
    NoFight = 4,
}

/// <summary>The side of the player in a battle.</summary>
public enum ShowAttack
{
    Attack = 0,
    Defend = 1,
}

/// <summary>The battles whose reports a list shows.</summary>
public enum ReportFilter
{
    All = 0,

    /// <summary>The battles in which the player attacked.</summary>
    Attacks = 1,

    /// <summary>The battles in which the player defended.</summary>
    Defences = 2,
}

public static class ReportFilters
{
    /// <summary>Returns whether the list shows battles in which the player was on this side.</summary>
    public static bool Includes(this ReportFilter filter, ShowAttack side) =>
        filter switch
        {
            ReportFilter.Attacks => side == ShowAttack.Attack,
            ReportFilter.Defences => side == ShowAttack.Defend,
            _ => true,
        };
}

/// <summary>The effect of a battle on the place that it was about.</summary>
public enum AttackResult
{
    /// <summary>The place has no new holder.</summary>
    BATTLE_REPORT_NO_OCCUPY = 0,

    /// <summary>The place has a new holder.</summary>
    BATTLE_REPORT_IS_OCCUPY = 1,

    /// <summary>The battle wasn't about taking the place.</summary>
    BATTLE_REPORT_IGNORE_OCCUPY = 2,

    /// <summary>The walls of a player's city have fallen, but the player keeps the city.</summary>
    BATTLE_REPORT_WALLS_FELL = 3,

    /// <summary>The fight goes on, because other armies are in the way, or a round was undecided.</summary>
    BATTLE_REPORT_GOES_ON = 4,
}

/// <summary>The kinds of drills.</summary>
public enum ChallengeType
{
    /// <summary>Not in use: a free drill.</summary>
    CHALLENGE_FREE = 0,

    /// <summary>The older kind of formation challenge.</summary>
    CHALLENGE_FORMATION = 1,

    /// <summary>The hero challenge.</summary>
    CHALLENGE_GENERAL = 2,

    /// <summary>The elite challenge.</summary>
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
    /// <summary>A hero's team: the hero and their soldiers.</summary>
    Team = 2,

    /// <summary>The experience that a hero has gained, and their level.</summary>
    HeroExperience = 26,

    /// <summary>The exploit that one side has won.</summary>
    Exploit = 28,

    /// <summary>The prestige that the winner has gained.</summary>
    Experience = 29,

    /// <summary>The goods that the winner has found at the place.</summary>
    Drops = 30,

    /// <summary>How far the hero's level is above the enemy's, which reduces the experience. Not written yet.</summary>
    LevelInterval = 31,

    /// <summary>An attribute that a master has taught one of the winner's heroes.</summary>
    HeroProperty = 32,

    /// <summary>The soldiers that both sides have lost to the terrain.</summary>
    PreLose = 33,

    /// <summary>The buffs of one side.</summary>
    Buffs = 34,

    /// <summary>The talents from books that help the heroes of one side in battles.</summary>
    FreeTalents = 35,

    /// <summary>The exploit of both sides counts for the war between their alliances.</summary>
    ExploitOfWar = 36,

    /// <summary>The kind and the level of both sides' war flags.</summary>
    Flags = 37,

    /// <summary>A further sentence for the report, as a text key with its values.</summary>
    Line = 38,
}

/// <summary>How far a drill has come.</summary>
public enum ChallengeState
{
    /// <summary>No army is out for the drill.</summary>
    CHALLENGE_NONE = 0,

    /// <summary>The army is on the way to its opponent.</summary>
    CHALLENGE_MARCH = 1,

    /// <summary>Not in use: the army is fighting.</summary>
    CHALLENGE_DOING = 2,

    /// <summary>The army waits before it returns. The server doesn't use this yet.</summary>
    CHALLENGE_DELAY_RET = 3,

    /// <summary>The army is on the way back.</summary>
    CHALLENGE_RETURN = 4,

    /// <summary>Not in use: the drill is over.</summary>
    CHALLENGE_FINISH = 5,

    /// <summary>Not in use.</summary>
    CHALLENGE_BATTLE_ROUTER = 6,
    CHALLENGE_STATUS_MAX = 7,
}
