namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that shows the fights of a challenge one after the other: who led both armies, and how each fight ended.
/// </summary>
[Layout("BattleDemoPanel")]
public sealed class BattleDemoPanel : IPanel
{
    /// <summary>Raised when the player clicks the button that closes the window.</summary>
    public const int Continue = 1;

    /// <summary>Raised when all reports that have arrived so far have been shown.</summary>
    public const int AllReportsShown = 2;

    const float LineSeconds = 0.15f;
    const float RestingScale = 0.8f;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("BtnSure")]
    CButton mBtnSure = null!;

    [Child("BtnSure/Text")]
    CText mBtnSureTxt = null!;

    [Child("Battle/BattleScroll")]
    ScrollView mScroll = null!;

    [Child("Battle/BattleScroll/Content/Text")]
    CText mLog = null!;

    [Child("Battle/BattleReport")]
    SceneObject mBattleReportGo = null!;

    [Child("Battle/BattleReport/Attack/General")]
    CPhotoImage mMeHeroIcon = null!;

    [Child("Battle/BattleReport/Attack/Name")]
    CText mMeHeroNameTxt = null!;

    [Child("Battle/BattleReport/Defend/General")]
    CPhotoImage mEnemyHeroIcon = null!;

    [Child("Battle/BattleReport/Defend/Name")]
    CText mEnemyHeroNameTxt = null!;

    [Child("Battle/BattleReport/BattleType")]
    AutoScaleMono mScaleMonoFight = null!;

    List<BattleReportUnit> reports = [];
    int mReportShowIndex;
    int finishedReports;
    float nextLineTime;

    bool AreAllReportsShown => mReportShowIndex >= reports.Count;

    public override void OnStart()
    {
        base.OnStart();
        mBattleReportGo.SetActive(false);
        mLog.text = "";
        // Ignore clicks until the last fight is shown, so that an early click doesn't skip the rest.
        mMask.Clicked.Add(() =>
        {
            if (AreAllReportsShown)
                Close();
        });
        mBtnSure.Clicked.Add(() => Raise(Continue));
        API.UpdateFrame.Add(this, _ => ShowNextFight());
    }

    /// <summary>Sets the fights of the challenge. Those already shown stay, and new ones follow them.</summary>
    /// <param name="isRewardShown">Whether the reward is on the screen, which means that no fight follows.</param>
    public void Fill(List<BattleReportUnit> reports, bool isRewardShown)
    {
        this.reports = reports;
        mBtnSureTxt.text = API.Text.GetUIString(isRewardShown ? "UIEnsure" : "UI_BattleDemo_Continue");
    }

    void ShowNextFight()
    {
        if (Time.Now < nextLineTime || finishedReports == reports.Count)
            return;
        nextLineTime = Time.Now + LineSeconds;
        // Scroll to the end of the text. The layout includes the previous line by now.
        mScroll.NormalizedPosition = default;
        if (AreAllReportsShown)
        {
            finishedReports = reports.Count;
            AnimateFightMark(false);
            Raise(AllReportsShown);
            return;
        }
        var report = reports[mReportShowIndex++];
        mLog.text += (mLog.text.Length > 0 ? "\n" : "") + DescribeFight(mReportShowIndex, report);
        mBattleReportGo.SetActive(true);
        AnimateFightMark(true);
        ShowLeader(mMeHeroIcon, mMeHeroNameTxt, report.Own.Leader);
        ShowLeader(mEnemyHeroIcon, mEnemyHeroNameTxt, report.Enemy.Leader);
    }

    /// <summary>Animates the mark between the two heroes while they fight.</summary>
    void AnimateFightMark(bool isFighting)
    {
        mScaleMonoFight.Enabled = isFighting;
        if (!isFighting)
            mScaleMonoFight.Transform.LocalScale = new(RestingScale);
    }

    /// <summary>Describes one fight in a line. The winner is named first, and lost fights are red.</summary>
    static string DescribeFight(int number, BattleReportUnit report)
    {
        return report.mBrrColResult switch
        {
            FightResultType.Win => Describe("UI_BattleDemo_Defeat", report.Own, report.Enemy),
            FightResultType.Draw => Describe("UI_BattleDemo_Draw", report.Own, report.Enemy),
            _ => API.Text.GetUIString(
                "StaticsFontColorRed2",
                Describe("UI_BattleDemo_Defeat", report.Enemy, report.Own)
            ),
        };

        string Describe(string text, ReportSide first, ReportSide second) =>
            API.Text.GetUIString(
                text,
                number,
                API.Text.GetNameString(first.Leader),
                first.FormationName,
                API.Text.GetNameString(second.Leader),
                second.FormationName
            );
    }

    static void ShowLeader(CPhotoImage picture, CText text, string hero)
    {
        picture.SetTexture(API.UITools.GetHeroPath(hero));
        text.text = API.Text.GetNameString(hero);
    }

    public override void OnDestroy()
    {
        API.UpdateFrame.Remove(this);
        base.OnDestroy();
    }
}
