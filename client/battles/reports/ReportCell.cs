namespace Ordovan.GameLogic.UI;

/// <summary>One battle in the list: who fought whom, where and when, and how it ended.</summary>
[Layout("ReportCell")]
public sealed class ReportCell : ScrollCellBase
{
    public const int CLICK_RECT_ITEM = 1;

    [Child("Bg")] CButton mBg = null!;
    [Child("Result")] CText mResult = null!;
    [Child("type")] CText mType = null!;
    [Child("location")] CText mLocation = null!;
    [Child("time")] CText mTime = null!;
    [Child("MeFrame")] SceneObject mMe = null!;
    [Child("OtherFrame")] SceneObject mOther = null!;

    public override void Init()
    {
        base.Init();
        mBg.Clicked.Add(() =>
        {
            if (GetData() is BattleReportUnit report) DispatchEvent(new BubbleEvent(CLICK_RECT_ITEM, VarStores.Of(report)));
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BattleReportUnit report) return;
        mResult.text = ResultOf(report);
        mResult.Color = report.mBrrColResult == FightResultType.Win ? new(1, 0.9f, 0.6f) : new(0.75f, 0.72f, 0.68f);
        mType.text = API.Text.GetUIString(report.mBrrColSubType == ShowAttack.Attack ? "UIBattleReport_Attack" : "UIBattleReport_Defend");
        mLocation.text = PlaceOf(report);
        mTime.text = GameTime.ConvertSecsToServerDataTime(report.mBrrColDate).ToString("yyyy-MM-dd HH:mm:ss");
        Show(mMe, report.mstrBrrColRoleCmdr, report.mstrBrrColRoleName, report.mBrrRoleResultSum, report.mBrrColRoleSolidersSum);
        Show(mOther, report.mstrBrrColEnemyCmdr, report.mstrBrrColEnemyName, report.mBrrEnemyResultSum, report.mBrrColEnemySolidersSum);
    }

    public static string ResultOf(BattleReportUnit report) => API.Text.GetUIString((int)report.mBrrColResult switch
    {
        1 => "BattleReportWin",
        2 => "BattleReportLose",
        3 => "UIBattleReport_alldie",
        4 => "UIBattleReport_NoFight",
        _ => "UIBattleReport_Draw",
    });

    public static string PlaceOf(BattleReportUnit report) => API.Text.GetUIString("UIBattleReport_Area", report.GetLandType(), report.mConstructLevel)
        + " " + API.Text.GetUIString("UICollect1", report.mBrrColPosX, report.mBrrColPosY);

    static void Show(SceneObject side, string hero, string name, int left, int came)
    {
        T At<T>(string part) where T : class => side.Transform.Find(part)!.Owner.Get<T>()!;
        At<CPhotoImage>("Head").SetTexture(API.UITools.GetHeroPath(hero));
        At<CText>("Name").text = name;
        At<CText>("Soldiers").text = API.Text.GetUIString("BattleReportHP", left, came);
        At<Slider>("Bar").Value = came > 0 ? (float)left / came : 0;
    }
}
