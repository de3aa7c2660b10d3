namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with both armies of a battle. It shows for each hero what they did and how many soldiers they have left.
/// It can also show the course of the battle as text.
/// </summary>
[Layout("BattleReportOverView")]
public class BattleReporOverViewPanel : IPanel
{
    /// <summary>Raised when the player clicks the place of the battle, with its X and Y on the map.</summary>
    public const int GoThere = 1;

    /// <summary>
    /// Raised when the player keeps the report or removes it from the kept ones, with its
    /// <see cref="BattleReportUnit"/>.
    /// </summary>
    public const int Collect = 2;

    /// <summary>Raised when the player replays the battle, with its <see cref="BattleReportDetail"/>.</summary>
    public const int CLICK_MOVIE = 3;

    /// <summary>Raised when the player shares the report, with its <see cref="BattleReportUnit"/>.</summary>
    public const int Share = 4;

    [Child("Armies")]
    SceneObject mVictors = null!;

    [Child("Leaders/Left")]
    CRawImage mLeftLeader = null!;

    [Child("Leaders/Right")]
    CRawImage mRightLeader = null!;

    [Child("Loading")]
    CText mLoading = null!;

    [Child("ScrollRect/Content/Result")]
    CText mResult = null!;

    [Child("ScrollRect/Content/Gains")]
    SceneObject mGains = null!;

    [Child("ScrollRect/Content/Gains/Text")]
    CText mGainsText = null!;

    [Child("Signs")]
    SceneObject mSigns = null!;

    [Child("ScrollRect/Content/LeftArmy")]
    SceneObject mLeftArmyObj = null!;

    [Child("ScrollRect/Content/RightArmy")]
    SceneObject mRightArmyObj = null!;

    [Child("Story")]
    SceneObject mStory = null!;

    [Child("Story/Content/TextParent")]
    ImageText mTextParent = null!;

    [Child("BtnGroup/BtnPosition")]
    protected CButton mBtnPosition = null!;

    [Child("BtnGroup/BtnPosition/location")]
    CText mlbLocation = null!;

    [Child("BtnGroup/BtnStatics")]
    CButton mBtnStatics = null!;

    [Child("BtnGroup/BtnSwitch")]
    CButton mBtnSwitch = null!;

    [Child("BtnGroup/BtnSwitch/Text")]
    CText mTextSwitch = null!;

    [Child("BtnGroup/BtnReview")]
    CButton mBtnReview = null!;

    [Child("BtnGroup/BtnColloct")]
    protected CButton mbtnCollect = null!;

    [Child("BtnGroup/BtnColloct/Icon")]
    CImage mCollected = null!;

    [Child("BtnGroup/BtnColloct/Text")]
    CText mCollectText = null!;

    [Child("BtnGroup/BattleShare")]
    protected CButton mBattleShare = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    const string TimeoutTimer = "BattleReport_Patience";
    const float TimeoutSeconds = 5;

    static readonly Color winColor = new(0.96f, 0.89f, 0.69f);
    static readonly Color defeatColor = new(1, 0.6f, 0.5f);
    static readonly Color keptColor = new(0.965f, 0.89f, 0.69f);
    static readonly Color notKeptColor = new(0.45f, 0.5f, 0.58f);

    ArmyFrameUI mLeftArmyUI = null!;
    ArmyFrameUI mRightArmyUI = null!;
    BattleReportUnit? mSelectUnitdata;
    BattleReportDetail? mReportDetailData;
    bool showsStatistics;

    public override void OnStart()
    {
        base.OnStart();
        mLeftArmyUI = new(mLeftArmyObj);
        mRightArmyUI = new(mRightArmyObj);
        mbtnClose.Clicked.Add(Close);
        mBtnPosition.Clicked.Add(() =>
            Raise(GoThere, mSelectUnitdata?.mBrrColPosX ?? 0, mSelectUnitdata?.mBrrColPosY ?? 0)
        );
        mBtnReview.Clicked.Add(() => Raise(CLICK_MOVIE, mReportDetailData));
        // Guards against a double-click, which would keep the report and then remove it again.
        mbtnCollect.Clicked.Add(() =>
            SingleRequest.Send(mbtnCollect.Owner, () => mSelectUnitdata?.IsKept, () => Raise(Collect, mSelectUnitdata))
        );
        mBattleShare.Clicked.Add(() => Raise(Share, mSelectUnitdata));
        mBtnStatics.Clicked.Add(() =>
        {
            showsStatistics = !showsStatistics;
            ShowStory(false);
        });
        mBtnSwitch.Clicked.Add(() => ShowStory(!mStory.ActiveSelf));
        mTextParent.onHrefClick.Add(
            static (talent, _) =>
            {
                if (Tables.Get<DFreeTalentItemSer>()?.GetByID(talent) is { } row)
                    API.UIService.Open<ItemDetailPanelService>(new ItemDetailPanelService.Arguments(row));
            }
        );
        // Hero pictures look to the left. Mirror the left one, so that the two face each other.
        mLeftLeader.Transform.LocalScale = new(-1, 1, 1);
        ShowStory(false);
        // The server deletes old battles. The window doesn't receive its refusal, so show a message after some seconds.
        Helper.Timer.DestroyTimer(TimeoutTimer);
        Helper.Timer.CreateNormalTimer(TimeoutTimer, TimeoutSeconds, _ =>
            mLoading.text = API.Text.GetSysString(ReportLists.Unknown)
        );
    }

    public override void OnDestroy()
    {
        Helper.Timer?.DestroyTimer(TimeoutTimer);
        base.OnDestroy();
    }

    /// <summary>Shows what the report itself contains. The details with both armies arrive later.</summary>
    public virtual void Fill(BattleReportUnit report)
    {
        mSelectUnitdata = report;
        var hadFight = report.mBrrColResult != FightResultType.NoFight;
        mVictors.SetActive(report.mBrrColResult == FightResultType.Win);
        mGains.SetActive(false);
        mResult.text = report.GetResultText();
        mResult.Color =
            report.mBrrColResult == FightResultType.Win || !hadFight && report.mBrrColSubType == ShowAttack.Attack
                ? winColor
                : defeatColor;
        mlbLocation.text = report.GetPlaceText();
        mBtnPosition.Owner.SetActive(report.HasPlace);
        mBtnPosition.Interactable = !report.IsPlaceHidden;
        ShowLeader(mLeftLeader, report.Own.Leader);
        ShowLeader(mRightLeader, report.Enemy.Leader);
        mLeftArmyUI.Show(report.Own);
        mRightArmyUI.Show(report.ShownEnemy);
        foreach (var button in new CButton[] { mBtnReview, mBtnStatics })
            button.Owner.SetActive(hadFight);
        mbtnCollect.Owner.SetActive(hadFight && report.Source != ReportSource.Chat);
        // Without a fight there is little to say about the armies, so begin with the text about the place.
        ShowStory(!hadFight || mStory.ActiveSelf);
        mBattleShare.Owner.SetActive(report.Own.Name.Length > 0 && ChatPanelService.IsOpen);
        ShowCollectText(report.IsKept);
        foreach (var button in new CButton[] { mBtnReview, mBattleShare, mBtnStatics, mBtnSwitch })
            button.Interactable = false;
    }

    /// <summary>Shows whether the player has kept this report.</summary>
    public void ShowCollectText(bool isCollect)
    {
        mbtnCollect.Meaning = isCollect;
        mCollected.Color = isCollect ? keptColor : notKeptColor;
        mCollectText.text = API.Text.GetUIString(isCollect ? "UIBattleReport_collected" : "UIBattleReport_doCollect");
    }

    public void ShowDetail(BattleReportDetail detail)
    {
        if (mSelectUnitdata is not { } summary)
            return;
        mReportDetailData = detail;
        mLoading.Owner.SetActive(false);
        Helper.Timer.DestroyTimer(TimeoutTimer);
        var report = BattleReport.Read(detail, summary);
        mLeftArmyUI.ShowTeams(report.LeftTeams, report.LeftArmy, report.mLeftCampList);
        mRightArmyUI.ShowTeams(report.RightTeams, report.RightArmy, report.mRightCampList);
        mTextParent.text = string.Join('\n', BattleReportStory.CreateLines(report, summary));
        mGainsText.text = string.Join(
            "     ",
            BattleReportStory.DescribeGains(report.LeftArmy).Concat(BattleReportStory.DescribeWallDamage(summary))
        );
        mGains.SetActive(mGainsText.text.Length > 0);
        foreach (var button in new CButton[] { mBtnReview, mBattleShare, mBtnStatics, mBtnSwitch })
            button.Interactable = true;
    }

    /// <summary>Switches between the armies and the course of the battle as text.</summary>
    void ShowStory(bool show)
    {
        mStory.SetActive(show);
        mLeftArmyObj.SetActive(!show && HadArmy(ShowAttack.Attack));
        mRightArmyObj.SetActive(!show && HadArmy(ShowAttack.Defend));
        mSigns.SetActive(showsStatistics && !show);
        mLeftArmyUI.ActiveAllResultText(showsStatistics);
        mRightArmyUI.ActiveAllResultText(showsStatistics);
        mTextSwitch.text = API.Text.GetUIString(show ? "BattleReport_Armies" : "UIBattleReport_Detail");
    }

    /// <summary>
    /// Returns whether one side had an army. Without a fight only the attacker had one, because nobody defended the
    /// place.
    /// </summary>
    bool HadArmy(ShowAttack attacker) =>
        mSelectUnitdata is not { mBrrColResult: FightResultType.NoFight } report || report.mBrrColSubType == attacker;

    static void ShowLeader(CRawImage picture, string hero)
    {
        picture.Owner.SetActive(hero.Length > 0);
        if (hero.Length > 0)
            API.UITools.SetRawImage(picture, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero));
    }
}
