/*
 * Gives the kinds of ActivityKind a second set of names, each taking its number from there, so
 * that both agree after a renumbering. They remain separate types: a cast leads from one to the
 * other and keeps the number.
 */
namespace Common;

/// <summary>Older names for the kinds of activities.</summary>
public enum ACT_DYNAMIC_TYPE
{
    DYNAMIC_ACT_TYPE_NONE = ActivityKind.None,
    DYNAMIC_ACT_TYPE_LOGIN = ActivityKind.DailyGifts,
    DYNAMIC_ACT_TYPE_PAY_TOTAL = ActivityKind.SilverBought,
    DYNAMIC_ACT_TYPE_PAY_DAILY = ActivityKind.SilverBoughtToday,
    DYNAMIC_ACT_TYPE_COST_SILVER_TOTAL = ActivityKind.SilverSpent,
    DYNAMIC_ACT_TYPE_BATTLE = ActivityKind.FightsWon,
    /// <summary>
    /// Go by the right side, not by the name: this is 6, the minutes online.
    /// </summary>
    DYNAMIC_ACT_TYPE_PUBLIC_OFFICE = ActivityKind.MinutesOnline,
    DYNAMIC_ACT_TYPE_VITALITY = ActivityKind.Vitality,
    DYNAMIC_ACT_TYPE_VITALITY2 = ActivityKind.MuchVitality,
    ActiveTask = ActivityKind.DailyTasks,
    TreasureWelfare = ActivityKind.SmallTreasures,
    FanliPart = ActivityKind.Rebate,
    OperationActivity = ActivityKind.WeeklyShop,
    Rename = ActivityKind.Rename,
    DoubleActivity = ActivityKind.DoubleRewards,
    BigTreasureWelfare = ActivityKind.GreatTreasures,
    CollectPart = ActivityKind.ArmyWork,
    RuinsBattle = ActivityKind.Ruins,
    WorldSingularity = ActivityKind.Singularities,
    BattleArena = ActivityKind.Arena,
}
