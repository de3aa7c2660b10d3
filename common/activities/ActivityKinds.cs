namespace Common;

/// <summary>Kinds of activities, by their numbers in messages and in the table "Activity".</summary>
public enum ACT_DYNAMIC_TYPE
{
    DYNAMIC_ACT_TYPE_NONE = 0,

    /// <summary>The page with the daily gifts.</summary>
    DYNAMIC_ACT_TYPE_LOGIN = 1,

    /// <summary>The activity counts the silver that the player has bought for money.</summary>
    DYNAMIC_ACT_TYPE_PAY_TOTAL = 2,

    /// <summary>The activity counts the silver that the player has bought for money today.</summary>
    DYNAMIC_ACT_TYPE_PAY_DAILY = 3,

    /// <summary>The activity counts the silver that the player has spent.</summary>
    DYNAMIC_ACT_TYPE_COST_SILVER_TOTAL = 4,

    /// <summary>The activity counts won fights.</summary>
    DYNAMIC_ACT_TYPE_BATTLE = 5,

    /// <summary>The activity counts the minutes that the player is online.</summary>
    DYNAMIC_ACT_TYPE_PUBLIC_OFFICE = 6,

    /// <summary>The activity counts vitality.</summary>
    DYNAMIC_ACT_TYPE_VITALITY = 7,

    /// <summary>The activity counts vitality, too, with higher goals.</summary>
    DYNAMIC_ACT_TYPE_VITALITY2 = 8,

    /// <summary>The page with the daily tasks and the boxes for their vitality.</summary>
    ActiveTask = 9,

    /// <summary>The page for small treasures near the player's city.</summary>
    TreasureWelfare = 10,

    /// <summary>The page on which players collect a rebate for past purchases.</summary>
    FanliPart = 11,

    /// <summary>
    /// The page of the weekly shop. The client's <c>OperationActivityPanel</c> is the window with all pages.
    /// </summary>
    OperationActivity = 12,

    /// <summary>The page on which players change their name.</summary>
    Rename = 13,

    /// <summary>The page that says when treasures give double rewards.</summary>
    DoubleActivity = 14,

    /// <summary>The page for great treasures, which several players share.</summary>
    BigTreasureWelfare = 15,

    /// <summary>The page that lists what armies can still do in the wild today.</summary>
    CollectPart = 16,

    /// <summary>The page about the ruins, which players fight for.</summary>
    RuinsBattle = 17,

    /// <summary>The page about singularities, which are special places on the map.</summary>
    WorldSingularity = 18,

    /// <summary>The page of the arena.</summary>
    BattleArena = 19,
}
