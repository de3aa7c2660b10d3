namespace Ordovan.GameLogic.Service;

/// <summary>The kinds of activities, by the numbers of the messages.</summary>
public enum ACT_DYNAMIC_TYPE
{
    DYNAMIC_ACT_TYPE_NONE, DYNAMIC_ACT_TYPE_LOGIN, DYNAMIC_ACT_TYPE_PAY_TOTAL, DYNAMIC_ACT_TYPE_PAY_DAILY, DYNAMIC_ACT_TYPE_COST_SILVER_TOTAL,
    DYNAMIC_ACT_TYPE_BATTLE, DYNAMIC_ACT_TYPE_PUBLIC_OFFICE, DYNAMIC_ACT_TYPE_VITALITY, DYNAMIC_ACT_TYPE_VITALITY2, ActiveTask, TreasureWelfare, FanliPart,
    OperationActivity, Rename, DoubleActivity, BigTreasureWelfare, CollectPart, RuinsBattle, WorldSingularity, BattleArena,
}

/// <summary>An entry of the menu of activities.</summary>
/// <param name="ActivityID">0 for those that the server does not list.</param>
/// <param name="ActivityName">A text key, or what the server calls it.</param>
public sealed record ActivityIndex(int ActivityID, ACT_DYNAMIC_TYPE ActivityType, string ActivityName, RedPointType redpointType = RedPointType.NONE)
{
    public bool IsListed => ActivityID > 0;
    /// <summary>The player has yet to look at it.</summary>
    public bool BeOpenRed { get; set; }
    /// <summary>One of its awards waits.</summary>
    public bool Waits { get; set; }
    public bool BeRed => Waits || BeOpenRed || API.RedPoint.GetRedResult(redpointType);
}

/// <summary>What a listed activity is about, and for how long.</summary>
public sealed record ActivityDetialInfo(int ActivityID, string Name, string Desc, long BeginTime, long EndTime);

/// <summary>A step of a listed activity, and what it brings.</summary>
public sealed record ActivityAward(int Index, int ActivityID, int AwardID, string Name, List<AwardItemData> AwardContent, int AwardCondition,
    int AwardCurCondition, GetAwardState GState) : IRowAbout
{
    object IRowAbout.About => (ActivityID, AwardID);
}
