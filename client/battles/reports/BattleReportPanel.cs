namespace Ordovan.GameLogic.UI;

/// <summary>The player's battles, the latest first: all, or those that he began, or those that were forced on him.</summary>
[Layout("BattleReportPanel")]
public sealed class BattleReportPanel() : IPanel("BattleReportPanel")
{
    public const int CLICK_OPEN_OVERVIEW = 3;

    const int All = 0;

    [Child("UIFrame/btnClose")] CButton mBtnClose = null!;
    [Child("ReportNode/Choose")] CToggleGroup mChoose = null!;
    [Child("ReportNode/ReportScroll")] LoopVerticalScrollRect mScroll = null!;
    [Child("ReportNode/None")] CText mNone = null!;

    List<BattleReportUnit> reports = [];
    int attackType;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<ReportCell>();
        mScroll.AddEventListener(ReportCell.CLICK_RECT_ITEM, e => DispatchEvent(new BubbleEvent(CLICK_OPEN_OVERVIEW, (e as BubbleEvent)?.data)));
        mChoose.OnNotifyToggleOnEvent.Add(toggle =>
        {
            attackType = toggle.ToggleIndex;
            Fill(reports);
        });
    }

    public void Fill(List<BattleReportUnit> reports)
    {
        this.reports = reports;
        var shown = attackType == All ? reports : reports.FindAll(report => (int)report.mBrrColSubType == attackType - 1);
        mNone.Owner.SetActive(shown.Count == 0);
        mScroll.SetObjectsToFill(shown);
        mScroll.RefillCells();
    }

    public override void OnDestroy()
    {
        if (UIPrefab is not null) mScroll.ClearCells(true);
        base.OnDestroy();
    }
}
