namespace Ordovan.GameLogic.Net;

/// <summary>How a report that holds others shows in a list.</summary>
public enum BattleReportArrowState { None = -1, ClickShowSubItem = 0, AlreadyGetServerInfo = 1 }

/// <summary>A shell: answers empty until battles are reported. One battle report.</summary>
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
    public BattleReportArrowState mItemArrowState { get; set; } = BattleReportArrowState.None;

    public CityType mConstructType { get; set; }
    public int mConstructLevel { get; set; }
    public int mBattleType { get; set; }
    /// <summary>How many of the fights that it sums up were won.</summary>
    public int mWinCount { get; set; }
    public string mstrBrrColRoleCmdr { get; set; } = "";
    public string mstrBrrColEnemyCmdr { get; set; } = "";
    public string mstrBrrColRoleSuitID { get; set; } = "";
    public string mstrBrrColEnemySuitID { get; set; } = "";
    public int mBrrColRoleCmdrLevel { get; set; }
    public int mBrrColEnemyCmdrLevel { get; set; }
    public int mBrrColRoleCmdrRankLevel { get; set; }
    public int mBrrColEnemyCmdrRankLevel { get; set; }
    public string playerID { get; set; } = "";
    public int mBrrSourceType { get; set; }
    /// <summary>The army that the player's hero leads; empty when it is gone.</summary>
    public string ArmyID => "";

    /// <summary>The name of the picture that shows a result.</summary>
    public static string ResultSpritName(int result) => result switch
    {
        0 => "idraw",
        1 => "ivictory",
        2 => "idefeat",
        3 => "alldie",
        4 => "inowar",
        _ => "",
    };

    /// <summary>A fort, a tile or a city.</summary>
    public string GetLandType() => API.Text.GetUIString((int)mConstructType switch
    {
        121 => "UIBattleReport_yaosai",
        255 => "UIBattleReport_tudi",
        _ => "UIBattleReport_chengshi",
    });

    public void SetItemInfo(string unitStr, bool translatePlayerName) => Shell.Note("The reading of battle reports");
}
