namespace Ordovan.GameLogic.UI;

/// <summary>Battles, the latest first: the player's own, those of his alliance or those that he keeps; all, or by how they began.</summary>
[Layout("BattleReportPanel")]
public sealed class BattleReportPanel() : IPanel("BattleReportPanel")
{
    public const int CLICK_OPEN_OVERVIEW = 3, GoThere = 4, ChooseType = 5;

    public enum Source { Mine, Alliance, Kept }

    const int All = 0;

    [Child("UIFrame/btnClose")] CButton mBtnClose = null!;
    [Child("ReportNode/Choose")] CToggleGroup mChoose = null!;
    [Child("ReportNode/ChooseType")] CToggleGroup mChooseType = null!;
    [Child("ReportNode/ChooseType/Alliance")] SceneObject mAlliance = null!;
    [Child("ReportNode/ReportScroll")] LoopVerticalScrollRect mScroll = null!;
    [Child("ReportNode/None")] CText mNone = null!;

    List<BattleReportUnit> reports = [];
    int attackType;

    public Source Shows { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<ReportCell>();
        mScroll.AddEventListener(ReportCell.CLICK_RECT_ITEM, e => DispatchEvent(new BubbleEvent(CLICK_OPEN_OVERVIEW, (e as BubbleEvent)?.data)));
        mScroll.AddEventListener(ReportCell.GoThere, e => DispatchEvent(new BubbleEvent(GoThere, (e as BubbleEvent)?.data)));
        mAlliance.SetActive(API.Role.GuildName.Length > 0);
        mChoose.OnNotifyToggleOnEvent.Add(toggle =>
        {
            attackType = toggle.ToggleIndex;
            Fill(reports);
        });
        mChooseType.OnNotifyToggleOnEvent.Add(toggle =>
        {
            Shows = (Source)toggle.ToggleIndex;
            DispatchEvent(new BubbleEvent(ChooseType, VarStores.Of(toggle.ToggleIndex)));
        });
    }

    public void Fill(List<BattleReportUnit> reports)
    {
        this.reports = reports;
        var shown = attackType == All ? reports : reports.FindAll(report => (int)report.mBrrColSubType == attackType - 1);
        mNone.Owner.SetActive(shown.Count == 0);
        mNone.text = API.Text.GetUIString(Shows == Source.Kept ? "BattleReport_NoneKept" : "BattleReport_None");
        mScroll.SetObjectsToFill(shown);
        mScroll.RefillCells();
    }

    public override void OnDestroy()
    {
        if (UIPrefab is not null) mScroll.ClearCells(true);
        base.OnDestroy();
    }
}
