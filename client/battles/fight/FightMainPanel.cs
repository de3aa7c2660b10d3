namespace Ordovan.GameLogic.UI;

/// <summary>
/// The controls over a battle: who fights, how many soldiers are left, the speed, and the button that ends it.
/// </summary>
[Layout("FightMainPanel")]
public sealed class FightMainPanel : IPanel
{
    /// <summary>Raised when the player ends the display of the battle.</summary>
    public const int FightScene_StopWar = 1000;

    /// <summary>Raised when the player shows or hides the names of the teams.</summary>
    public const int FightScene_ShowTeamName = 1001;

    /// <summary>Raised when the player clicks "faster".</summary>
    public const int FightScene_AddSpeed = 1002;

    /// <summary>Raised when the player clicks "slower".</summary>
    public const int FightScene_SlowSpeed = 1003;

    /// <summary>Raised when the player pauses or continues the battle.</summary>
    public const int FightScene_PauseWar = 1004;

    const string PauseSign = "UI_Fight_Pause";
    const string GoOnSign = "UI_Fight_GoOn";

    /// <summary>
    /// The timer that blocks the button for ending the battle. It runs for some seconds after a new fight of the hero
    /// challenge has begun, so that the player sees at least its beginning.
    /// </summary>
    const string FinishTimer = "DelayEnableFinishBtnHandler";

    const int BlockedSeconds = 5;
    const int LoadingSeconds = 3;

    static readonly Color runningColor = new(1, 0.67f, 0.376f);
    static readonly Color pausedColor = new(1, 0, 0);

    [Child("SubView")]
    SceneObject mSubViewTrans = null!;

    [Child("SubView/Back")]
    CButton mBackBtn = null!;

    [Child("SubView/Back/txt")]
    CText mBackBtnTxt = null!;

    [Child("SubView/btnShowName")]
    CButton btnShowName = null!;

    [Child("SubView/btnShowName/Text")]
    CText txtShowName = null!;

    [Child("SubView/btnSpeed")]
    CButton btnSpeed = null!;

    [Child("SubView/btnSlow")]
    CButton btnSlow = null!;

    [Child("SubView/labSpeed")]
    CText labSpeed = null!;

    [Child("SubView/btnPause")]
    CButton mPauseBtn = null!;

    [Child("SubView/btnPause/Icon")]
    CImage mPauseSign = null!;

    [Child("SubView/Title/Time")]
    CText mTimerText = null!;

    [Child("SubView/Title/LeftArmy/Power/PowerSlider")]
    Slider mPowerSlider_Left = null!;

    [Child("SubView/Title/LeftArmy/Power/PowerText")]
    CText mPowerText_Left = null!;

    [Child("SubView/Title/LeftArmy/Name/PlayerName/PowerText")]
    CText mPlayerName_Left = null!;

    [Child("SubView/Title/LeftArmy/Name/AlliedName")]
    SceneObject mAllianceObj_Left = null!;

    [Child("SubView/Title/LeftArmy/Name/AlliedName/PowerText")]
    CText mAllianceName_Left = null!;

    [Child("SubView/Title/RightArmy/Power/PowerSlider")]
    Slider mPowerSlider_Right = null!;

    [Child("SubView/Title/RightArmy/Power/PowerText")]
    CText mPowerText_Right = null!;

    [Child("SubView/Title/RightArmy/Name/PlayerName/PowerText")]
    CText mPlayerName_Right = null!;

    [Child("SubView/Title/RightArmy/Name/AlliedName")]
    SceneObject mAllianceObj_Right = null!;

    [Child("SubView/Title/RightArmy/Name/AlliedName/PowerText")]
    CText mAllianceName_Right = null!;

    [Child("SubView/Title/LeftArmy/Formation/FormationName/PowerText")]
    CText mFormationName_Left = null!;

    [Child("SubView/Title/RightArmy/Formation/FormationName/PowerText")]
    CText mFormationName_Right = null!;

    [Child("Intro")]
    SceneObject mIntro = null!;

    FightIntro intro = null!;

    /// <summary>Whether the intro with both leaders is playing. The battle starts after it.</summary>
    public bool IsIntroPlaying => intro is { Owner.ActiveSelf: true };

    int mTeamMax_Left;
    int mTeamMax_Right;
    bool mbShowCountDownOnFinishBtn;

    public override void OnStart()
    {
        base.OnStart();
        intro = mIntro.Add<FightIntro>();
        Layouts.Bind(intro, mIntro);
        mIntro.SetActive(false);
        mBackBtn.Clicked.Add(() =>
        {
            mBackBtn.Owner.SetActive(false);
            Raise(FightScene_StopWar);
        });
        btnShowName.Clicked.Add(() =>
        {
            API.Setting.ShowBattleNameState = !API.Setting.ShowBattleNameState;
            ShowNameState();
            Raise(FightScene_ShowTeamName);
        });
        btnSpeed.Clicked.Add(() => Raise(FightScene_AddSpeed));
        btnSlow.Clicked.Add(() => Raise(FightScene_SlowSpeed));
        mPauseBtn.Clicked.Add(() =>
        {
            Raise(FightScene_PauseWar);
            ShowPause();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        Reset(varStore?.Get<FightMainPanelService.Arguments>()?.Fight);
    }

    /// <summary>Shows or hides the controls, as the setting ShowBattleUI says.</summary>
    public void SwitchShow() => mSubViewTrans.SetActive(API.Setting.ShowBattleUI);

    /// <summary>Prepares the panel for another battle, or for the same one again.</summary>
    public void Reset(BattleReportUnit? report)
    {
        SwitchShow();
        mBackBtn.Owner.SetActive(true);
        ShowNameState();
        ShowPause();
        SetSpeed(Scene.Fight.Battle.DefaultSpeed);
        SetTimeCount(0);
        mbShowCountDownOnFinishBtn =
            report?.challengeType == ChallengeType.CHALLENGE_GENERAL
            && Math.Abs(GameTime.GetServerTimestamp + LoadingSeconds - report.mBrrColDate) < BlockedSeconds;
        DelayEnableFinishBtnHandler(mbShowCountDownOnFinishBtn ? BlockedSeconds : 0, varStore: null);
        if (report is null)
            return;
        ShowSide(mPlayerName_Left, mAllianceObj_Left, mAllianceName_Left, mFormationName_Left, report.Own);
        ShowSide(mPlayerName_Right, mAllianceObj_Right, mAllianceName_Right, mFormationName_Right, report.ShownEnemy);
        mTeamMax_Left = report.Own.SoldiersBefore;
        mTeamMax_Right = report.Enemy.SoldiersBefore;
        ChangeTeamCount(mTeamMax_Left, mTeamMax_Right);
    }

    /// <summary>Plays the intro with both leaders, and then starts the battle.</summary>
    public void BeginFight(BattleReportUnit report, Action begin)
    {
        intro.Play(report, begin);
        Helper.Timer.DestroyTimer(FinishTimer);
        if (mbShowCountDownOnFinishBtn)
            Helper.Timer.CreateCountTimer(FinishTimer, BlockedSeconds, DelayEnableFinishBtnHandler);
    }

    /// <summary>Shows the seconds until the player can end the battle, and then enables the button.</summary>
    void DelayEnableFinishBtnHandler(int remainingSeconds, VarStore? varStore)
    {
        mBackBtn.Interactable = remainingSeconds < 1;
        mBackBtnTxt.text =
            API.Text.GetUIString("UIBattleReport_End") + (remainingSeconds < 1 ? "" : $" ({remainingSeconds})");
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(FinishTimer);
        base.OnDestroy();
    }

    static void ShowSide(CText name, SceneObject allianceRoot, CText alliance, CText formation, ReportSide side)
    {
        name.text = side.Name;
        alliance.text = side.Alliance;
        allianceRoot.SetActive(side.Alliance.Length > 0);
        formation.text = side.FormationName;
    }

    public void ChangeTeamCount(int left, int right)
    {
        Refresh(mPowerSlider_Left, mPowerText_Left, left, mTeamMax_Left);
        Refresh(mPowerSlider_Right, mPowerText_Right, right, mTeamMax_Right);
    }

    static void Refresh(Slider bar, CText text, int current, int max)
    {
        bar.Value = max == 0 ? 0 : Math.Max(0, current) / (float)max;
        text.text = $"{Wording.FullAmount(Math.Max(0, current))}/{Wording.FullAmount(max)}";
    }

    /// <summary>Shows how many seconds the battle has lasted.</summary>
    public void SetTimeCount(int time)
    {
        mTimerText.text = time.ToString("00", System.Globalization.CultureInfo.InvariantCulture);
        mTimerText.Color = API.Setting.BattlePause ? pausedColor : runningColor;
    }

    public void SetSpeed(float speed) => labSpeed.text = API.Text.GetUIString("FightMainPanel_Speed", speed);

    /// <summary>Hides the controls, because the fight is over.</summary>
    public void ShowResult()
    {
        mSubViewTrans.SetActive(false);
        mIntro.SetActive(false);
    }

    void ShowNameState() =>
        txtShowName.text = API.Text.GetUIString(
            API.Setting.ShowBattleNameState ? "UIBattleReport_HideName" : "UIBattleReport_ShowName"
        );

    void ShowPause() => mPauseSign.ChangeSprite(API.Setting.BattlePause ? GoOnSign : PauseSign);
}
