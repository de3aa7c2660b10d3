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

/// <summary>A side of a battle, such as that of the player who reads the report.</summary>
public enum ShowAttack
{
    Attack = 0,
    Defend = 1,
}

/// <summary>The battles whose reports a list shows.</summary>
public enum AttackType
{
    All = 0,

    /// <summary>The battles in which the player attacked.</summary>
    Attacks = 1,

    /// <summary>The battles in which the player defended.</summary>
    Defences = 2,
}

/// <summary>Rules for the lists of battle reports.</summary>
public static class ReportLists
{
    /// <summary>The text key of the message that there is no report of a battle.</summary>
    public const string Unknown = "UIBattleReport_Unknown";

    /// <summary>The name of the game setting with the largest number of reports in a list.</summary>
    public const string MaxReportsSetting = "CSReportCountMax";

    /// <summary>Returns whether the list shows battles in which the player was on this side.</summary>
    public static bool Includes(this AttackType filter, ShowAttack side) =>
        filter switch
        {
            AttackType.Attacks => side == ShowAttack.Attack,
            AttackType.Defences => side == ShowAttack.Defend,
            _ => true,
        };
}

/// <summary>The effect of a battle on the place that it was about.</summary>
public enum AttackResult
{
    /// <summary>The place was neither taken nor destroyed.</summary>
    BATTLE_REPORT_NO_OCCUPY = 0,

    /// <summary>The attacker has taken or destroyed the place.</summary>
    BATTLE_REPORT_IS_OCCUPY = 1,

    /// <summary>The battle wasn't about taking the place.</summary>
    BATTLE_REPORT_IGNORE_OCCUPY = 2,

    /// <summary>The walls of a player's city have fallen, but the player keeps the city.</summary>
    BATTLE_REPORT_WALLS_FELL = 3,

    /// <summary>The fight goes on, because other armies are in the way, or a round was undecided.</summary>
    BATTLE_REPORT_GOES_ON = 4,
}
