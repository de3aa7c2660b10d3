/*
 * Carries one battle report as plain settable values, along with its place in a list where reports
 * can hold others. SetItemInfo only calls Shell.Note and fills in none of them.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>How a report that holds others shows in a list.</summary>
public enum BattleReportArrowState { None = -1, ClickShowSubItem = 0, AlreadyGetServerInfo = 1 }

/// <summary>One battle report.</summary>
public sealed class BattleReportUnit
{
    public long mBrrColDate { get; set; }
    public string mstrBrrColUid { get; set; } = "";
    public ShowAttack mBrrColSubType { get; set; }
    public int mBrrColPosX { get; set; }
    public int mBrrColPosY { get; set; }
    public FightResultType mBrrColResult { get; set; }
    public int mBrrColIsRead { get; set; }
    public int mBrrColIsCollect { get; set; }
    public AttackResult mOccupyState { get; set; }
    public int mSubItemNums { get; set; }
    public int mFlowId { get; set; }
    public bool mIsFatherItem { get; set; }
    public int subItemIndex { get; set; }
    /// <summary>
    /// Set explicitly, because the enum's default value is 0, ClickShowSubItem, which would mark a
    /// fresh report as one that holds others.
    /// </summary>
    public BattleReportArrowState mItemArrowState { get; set; } = BattleReportArrowState.None;

    public void SetItemInfo(string unitStr, bool translatePlayerName) => Shell.Note("The reading of battle reports");
}
