namespace Ordovan.GameLogic.UI;

/// <summary>
/// The list of battles, newest first: the player's own, those of the alliance, or the kept ones. They can be filtered
/// by attack and defence.
/// </summary>
[Layout("BattleReportPanel")]
public sealed class BattleReportPanel : IPanel
{
    /// <summary>
    /// Raised when the player shows or hides the earlier fights below a report, with its <see
    /// cref="BattleReportUnit"/>.
    /// </summary>
    public const int CLICK_ITEM_SUBARROW = 2;

    /// <summary>Raised when the player opens a report, with its <see cref="BattleReportUnit"/>.</summary>
    public const int CLICK_OPEN_OVERVIEW = 3;

    /// <summary>Raised when the player clicks the place of a battle, with its <see cref="BattleReportUnit"/>.</summary>
    public const int GoThere = 4;

    /// <summary>
    /// Raised when the player chooses another list or filter, with its <see cref="ReportSource"/> and <see
    /// cref="AttackType"/>.
    /// </summary>
    public const int ChooseType = 5;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("ReportNode/Choose")]
    CToggleGroup mChoose = null!;

    [Child("ReportNode/ChooseType")]
    CToggleGroup mChooseType = null!;

    [Child("ReportNode/ChooseType/Alliance")]
    SceneObject mAlliance = null!;

    [Child("ReportNode/ReportScroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("ReportNode/None")]
    CText mNone = null!;

    [Child("ReportNode/NewReport")]
    CButton mNewReport = null!;

    [Child("ReportNode/NewReport/Text")]
    CText mNewCount = null!;

    List<BattleReportUnit> reports = [];
    ReportSource source;
    AttackType filter;

    /// <summary>
    /// The time of the newest battle that the player has already seen in this list, or 0 when the list has just been
    /// opened.
    /// </summary>
    long newestSeenTime;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<ReportCell>();
        Forward(mScroll, ReportCell.CLICK_RECT_ITEM, CLICK_OPEN_OVERVIEW);
        Forward(mScroll, ReportCell.CLICK_ITEM_SUBARROW, CLICK_ITEM_SUBARROW);
        Forward(mScroll, ReportCell.GoThere, GoThere);
        mScroll.onFillChangedEvent.Add(() =>
        {
            if (mScroll.itemTypeStart == 0)
                MarkNewestSeen();
        });
        mNewReport.Clicked.Add(() =>
        {
            mScroll.GoTo(0);
            MarkNewestSeen();
        });
        mChoose.OnNotifyToggleOnEvent.Add(toggle => OnTypeChosen(source, (AttackType)toggle.ToggleIndex));
        mChooseType.OnNotifyToggleOnEvent.Add(toggle => OnTypeChosen((ReportSource)toggle.ToggleIndex, filter));
    }

    /// <summary>Selects the list and the filter with which the panel opens.</summary>
    public void Choose(ReportSource source, AttackType filter)
    {
        this.source = source;
        this.filter = filter;
        mAlliance.SetActive(API.Role.GuildName.Length > 0);
        mChoose.SelectedIndex((int)filter);
        mChooseType.SelectedIndex((int)source);
    }

    void OnTypeChosen(ReportSource source, AttackType filter)
    {
        if (source == this.source && filter == this.filter)
            return;
        this.source = source;
        this.filter = filter;
        newestSeenTime = 0;
        Raise(ChooseType, source, filter);
    }

    public void Fill(List<BattleReportUnit> reports)
    {
        this.reports = reports;
        mNone.Owner.SetActive(reports.Count == 0);
        mNone.text = API.Text.GetUIString(source == ReportSource.Kept ? "BattleReport_NoneKept" : "BattleReport_None");
        mScroll.SetObjectsToFill(reports);
        mScroll.RefreshKeepingPlace();
        ShowNewReportCount();
    }

    /// <summary>Tells a player who is reading older reports how many new battles of their own there are.</summary>
    void ShowNewReportCount()
    {
        if (newestSeenTime == 0 || source != ReportSource.Personal || mScroll.itemTypeStart == 0)
            MarkNewestSeen();
        var newReports = reports.Count(report => report.mIsFatherItem && report.mBrrColDate > newestSeenTime);
        mNewReport.Owner.SetActive(newReports > 0);
        if (newReports > 0)
            mNewCount.text = API.Text.GetUIString("BattleReport_New", newReports);
    }

    void MarkNewestSeen()
    {
        newestSeenTime = reports is [var latest, ..] ? latest.mBrrColDate : 0;
        mNewReport.Owner.SetActive(false);
    }

    /// <summary>The ID of the report at the top of the visible list.</summary>
    public string TopReport => (mScroll.GetTopObjectData(out _) as BattleReportUnit)?.mstrBrrColUid ?? "";

    /// <summary>Scrolls to a report, or to the newest one if the ID is empty.</summary>
    public void GoTo(string report) => mScroll.GoTo(reports.FindIndex(other => other.mstrBrrColUid == report));
}
