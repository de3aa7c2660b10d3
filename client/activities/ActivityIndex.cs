namespace Ordovan.GameLogic.Service;

/// <summary>Kinds of activities, by their numbers in messages and in the table "Activity".</summary>
public enum ACT_DYNAMIC_TYPE
{
    DYNAMIC_ACT_TYPE_NONE,

    /// <summary>The page with a gift for each day on which the player logs in.</summary>
    DYNAMIC_ACT_TYPE_LOGIN,

    // The kinds from here to DYNAMIC_ACT_TYPE_VITALITY2 aren't in use.
    DYNAMIC_ACT_TYPE_PAY_TOTAL,
    DYNAMIC_ACT_TYPE_PAY_DAILY,
    DYNAMIC_ACT_TYPE_COST_SILVER_TOTAL,
    DYNAMIC_ACT_TYPE_BATTLE,
    DYNAMIC_ACT_TYPE_PUBLIC_OFFICE,
    DYNAMIC_ACT_TYPE_VITALITY,
    DYNAMIC_ACT_TYPE_VITALITY2,

    /// <summary>The page with the daily tasks and the chests for their vitality.</summary>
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

    /// <summary>The page for big treasures, which several players share.</summary>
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

/// <summary>An entry in the activity menu.</summary>
/// <param name="ActivityID">The server's id, or 0 for an activity that the server doesn't list.</param>
/// <param name="ActivityName">A text key, or the name that the server sent.</param>
public sealed record ActivityIndex(
    int ActivityID,
    ACT_DYNAMIC_TYPE ActivityType,
    string ActivityName,
    RedPointType redpointType = RedPointType.NONE
)
{
    /// <summary>Whether the server lists the activity.</summary>
    public bool IsListed => ActivityID > 0;

    /// <summary>Whether the activity is new, and the player hasn't opened it yet.</summary>
    public bool BeOpenRed { get; set; }

    /// <summary>Whether a reward of the activity can be collected.</summary>
    public bool HasReward { get; set; }

    /// <summary>Whether the entry shows a red point, because something new is waiting there.</summary>
    public bool BeRed => HasReward || BeOpenRed || API.RedPoint.GetRedResult(redpointType);
}

/// <summary>Name, description and dates of an activity that the server lists.</summary>
public sealed record ActivityDetialInfo(int ActivityID, string Name, string Desc, long BeginTime, long EndTime);

/// <summary>One step of a listed activity, and the reward for reaching it.</summary>
public sealed record ActivityAward(
    int Index,
    int ActivityID,
    int AwardID,
    string Name,
    List<AwardItemData> AwardContent,
    int AwardCondition,
    int AwardCurCondition,
    GetAwardState GState
) : IRowAbout
{
    object IRowAbout.About => (ActivityID, AwardID);
}
