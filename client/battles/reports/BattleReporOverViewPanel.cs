namespace Ordovan.GameLogic.UI;

/// <summary>Both armies of a battle, hero by hero, with what was left of them.</summary>
[Layout("BattleReportOverView")]
public sealed class BattleReporOverViewPanel() : IPanel("BattleReportOverView")
{
    public const int GoThere = 1, CLICK_MOVIE = 3;

    [Child("Armies")] SceneObject mVictors = null!;
    [Child("Leaders/Left")] CRawImage mLeftLeader = null!;
    [Child("Leaders/Right")] CRawImage mRightLeader = null!;
    [Child("ScrollRect/Content/Result")] CText mResult = null!;
    [Child("ScrollRect/Content/LeftArmy")] SceneObject mLeftArmyObj = null!;
    [Child("ScrollRect/Content/RightArmy")] SceneObject mRightArmyObj = null!;
    [Child("BtnGroup/BtnPosition")] CButton mBtnPosition = null!;
    [Child("BtnGroup/BtnPosition/location")] CText mlbLocation = null!;
    [Child("BtnGroup/BtnReview")] CButton mBtnReview = null!;
    [Child("UIFrame/btnClose")] CButton mbtnClose = null!;

    ArmyFrameUI mLeftArmyUI = null!, mRightArmyUI = null!;
    BattleReportUnit? mSelectUnitdata;
    BattleReportDetail? mReportDetailData;

    public override void OnStart()
    {
        base.OnStart();
        (mLeftArmyUI, mRightArmyUI) = (new(mLeftArmyObj), new(mRightArmyObj));
        mbtnClose.Clicked.Add(Close);
        mBtnPosition.Clicked.Add(() => DispatchEvent(new BubbleEvent(GoThere, VarStores.Of(mSelectUnitdata?.mBrrColPosX ?? 0, mSelectUnitdata?.mBrrColPosY ?? 0))));
        mBtnReview.Clicked.Add(() => DispatchEvent(new BubbleEvent(CLICK_MOVIE, VarStores.Of(mReportDetailData))));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(1) is not BattleReportUnit report)
        {
            Close();
            return;
        }
        // Whoever opens it may know no more than which battle it is.
        mSelectUnitdata = report = API.DataService.Running<BattleReportDataService>()?.GetBattleReportUnitByUID(report.mstrBrrColUid) ?? report;
        mVictors.SetActive(report.mBrrColResult == FightResultType.Win);
        mResult.text = ReportCell.ResultOf(report);
        mlbLocation.text = API.Text.GetUIString("UICollect1", report.mBrrColPosX, report.mBrrColPosY);
        ShowLeader(mLeftLeader, report.mstrBrrColRoleCmdr);
        ShowLeader(mRightLeader, report.mstrBrrColEnemyCmdr);
        mLeftArmyUI.Show(report.mstrBrrColRoleName, report.mBrrRoleResultSum, report.mBrrColRoleSolidersSum);
        mRightArmyUI.Show(report.mstrBrrColEnemyName, report.mBrrEnemyResultSum, report.mBrrColEnemySolidersSum);
        mBtnReview.Interactable = mReportDetailData is not null;
    }

    public void ShowDetail(BattleReportDetail detail)
    {
        mReportDetailData = detail;
        mLeftArmyUI.ShowTeams(detail.left_info, detail.SoldiersLeft(own: true));
        mRightArmyUI.ShowTeams(detail.right_info, detail.SoldiersLeft(own: false));
        mBtnReview.Interactable = true;
    }

    static void ShowLeader(CRawImage picture, string hero) => API.UITools.SetRawImage(picture, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero), "default");
}
