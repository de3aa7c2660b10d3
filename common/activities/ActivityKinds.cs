namespace Common;

/// <summary>Kinds of activities, by their numbers in messages and in the table "Activity".</summary>
public enum ACT_DYNAMIC_TYPE
{
    DYNAMIC_ACT_TYPE_NONE,

    /// <summary>The page with the daily gifts.</summary>
    DYNAMIC_ACT_TYPE_LOGIN,

    /// <summary>The activity counts the silver that the player has bought for money.</summary>
    DYNAMIC_ACT_TYPE_PAY_TOTAL,

    /// <summary>The activity counts the silver that the player has bought for money today.</summary>
    DYNAMIC_ACT_TYPE_PAY_DAILY,

    /// <summary>The activity counts the silver that the player has spent.</summary>
    DYNAMIC_ACT_TYPE_COST_SILVER_TOTAL,

    /// <summary>The activity counts won fights.</summary>
    DYNAMIC_ACT_TYPE_BATTLE,

    /// <summary>The activity counts the minutes that the player is online.</summary>
    DYNAMIC_ACT_TYPE_PUBLIC_OFFICE,

    /// <summary>The activity counts vitality.</summary>
    DYNAMIC_ACT_TYPE_VITALITY,

    /// <summary>The activity counts vitality, too, with higher goals.</summary>
    DYNAMIC_ACT_TYPE_VITALITY2,

    /// <summary>The page with the daily tasks and the boxes for their vitality.</summary>
    ActiveTask,

    /// <summary>The page for small treasures near the player's city.</summary>
    TreasureWelfare,

    /// <summary>The page on which players collect a rebate for past purchases.</summary>
    FanliPart,

    /// <summary>The page of the weekly shop, which sells a few items at a discount.</summary>
    OperationActivity,

    /// <summary>The page on which players change their name.</summary>
    Rename,

    /// <summary>The page that says when treasures give double rewards.</summary>
    DoubleActivity,

    /// <summary>The page for great treasures, which several players share.</summary>
    BigTreasureWelfare,

    /// <summary>The page that lists what armies can still do in the wild today.</summary>
    CollectPart,

    /// <summary>The page about the ruins, which players fight for.</summary>
    RuinsBattle,

    /// <summary>The page about singularities, which are special places on the map.</summary>
    WorldSingularity,

    /// <summary>The page of the arena.</summary>
    BattleArena,
}
