namespace Ordovan.GameLogic.UI;

/// <summary>The panel with the armies and the stores of a fort.</summary>
[Layout("AllianceFortMain")]
public sealed class AllianceFortMain : IPanel, IFollowsRights
{
    /// <summary>Raised when the player opens the fort's log.</summary>
    public const int OPEN_LOG = 1004;

    /// <summary>Raised when the player opens the window for the fort's upgrade.</summary>
    public const int CLICK_UPGRADE = 1005;

    /// <summary>Raised when the player confirms that the work on the fort is cancelled.</summary>
    public const int CLICK_CANCELUPGRADE = 1007;

    /// <summary>Raised when the time of the work on the fort is up.</summary>
    public const int WORK_ENDS = 1008;

    const int Yes = 1;

    [Child("UIFrame/Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/Title")]
    CText mTextFortName = null!;

    [Child("UIFrame/Level")]
    CText mTextLevel = null!;

    [Child("UIFrame/Founder")]
    CText mTextFounder = null!;

    [Child("UIFrame/Icon")]
    CRawImage mIcon = null!;

    [Child("UIFrame/View/Land")]
    CRawImage mLand = null!;

    [Child("TopInfo/Corp/NumText")]
    CText mTextCrop = null!;

    [Child("TopInfo/Wood/NumText")]
    CText mTextWood = null!;

    [Child("TopInfo/Metal/NumText")]
    CText mTextMetal = null!;

    [Child("TopInfo/Stone/NumText")]
    CText mTextStone = null!;

    [Child("TopInfo/Infantry/NumText")]
    CText mTextInfantry = null!;

    [Child("TopInfo/Cavalryman/NumText")]
    CText mTextCavalryman = null!;

    [Child("TopInfo/Archer/NumText")]
    CText mTextArcher = null!;

    [Child("Army")]
    SceneObject mArmy = null!;

    [Child("BtnLog")]
    CButton mBtnLog = null!;

    [Child("BtnUpgrade")]
    CButton mBtnUpgrade = null!;

    [Child("BtnUpgrade/txtArmyCount")]
    CText mTextUpgrade = null!;

    [Child("Timer")]
    CText mTextTime = null!;

    [Child("FortDecs/Desc/Desc")]
    CText mTextBuildDesc = null!;

    [Child("Use")]
    CText mTextUse = null!;

    ArmyUI mArmies = null!;
    long end;
    int level;

    public int Kind { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mBtnLog.Clicked.Add(() => Raise(OPEN_LOG));
        mBtnUpgrade.Clicked.Add(OnClickUpgrade);
        mArmies = new(mArmy);
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<AllianceFortMainPanelService.Arguments>()?.Fort is { } build)
        {
            mTextFortName.text = build.Name;
            ShowLevelInfo(build.UpgradeTime, build.Level, (int)build.CityType);
        }
        base.OnShow(varStore);
    }

    public void ShowLevelInfo(long time, int nLevel, int type)
    {
        Kind = type;
        end = time;
        level = nLevel;
        var row = Tables.Get<DAllianceBuildSer>()?.GetByType(type);
        mTextLevel.text = Wording.Level(API.Text.GetUIString(row?.Name ?? ""), nLevel);
        mTextBuildDesc.text = mTextUse.text = AllianceCityTexts.FortLevel(type, nLevel);
        AllianceBuildPanelService.Show(row, mIcon, mLand);
        // For buildings without armies, show what the building is for in place of the list of armies.
        var hasRoomForArmies = row?.TransSoldier == Yes;
        foreach (var part in (ReadOnlySpan<SceneObject>)[mArmy, mTextBuildDesc.Owner])
            part.SetActive(hasRoomForArmies);
        mTextUse.Owner.SetActive(!hasRoomForArmies);
        ShowRights();
        ShowWork();
    }

    public void ShowRights() =>
        mBtnUpgrade.Owner.SetActive(
            level < Tables.Get<DGuidBuildLevelConfSer>()?.GetMaxLevel(Kind)
                && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
        );

    bool UpGrading => end > GameTime.GetServerTimestamp;

    void ShowWork()
    {
        mTextUpgrade.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mTextTime.text = "";
        if (UpGrading)
            Countdown.Start(
                mTextTime,
                end,
                () =>
                {
                    ShowWork();
                    Raise(WORK_ENDS);
                },
                left => mTextTime.text = API.Text.GetUIString("BuildDetail004") + "  " + Countdown.Write(left)
            );
        else
            Countdown.End(mTextTime);
    }

    void OnClickUpgrade()
    {
        if (UpGrading)
            Spending.Ask(API.Text.GetUIString("AllianceFortInfoPanel9"), () => end, () => Raise(CLICK_CANCELUPGRADE));
        else
            Raise(CLICK_UPGRADE);
    }

    public void ShowResList(Dictionary<int, (long Held, long Most)> stock)
    {
        foreach (
            var (kind, text) in new (int, CText)[]
            {
                (1, mTextCrop),
                (2, mTextWood),
                (3, mTextMetal),
                (4, mTextStone),
                (101, mTextInfantry),
                (102, mTextCavalryman),
                (103, mTextArcher),
            }
        )
        {
            // Hide resources that this building doesn't store.
            text.Transform.Parent!.Owner.SetActive(stock.ContainsKey(kind));
            var (held, most) = stock.GetValueOrDefault(kind);
            text.text = API.Text.GetUIString("UIFacility3", Wording.Amount(held), Wording.Amount(most));
        }
    }

    public void ShowArmyList(string strName, int nSum, List<RepatriateArmyData> list, int guards, string founder)
    {
        mTextFortName.text = strName;
        mTextFounder.text = founder.Length > 0 ? API.Text.GetUIString("Fort_Founder", founder) : "";
        mArmies.OnArmyList(list, nSum, guards);
    }

    public override void OnDestroy()
    {
        mArmies.OnDestroy();
        base.OnDestroy();
    }
}

/// <summary>An army stationed in a fort: its hero, its owner, and its number of soldiers.</summary>
[Layout("AllianceFortArmyLoopScrollItem")]
public sealed class AllianceFortArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the army, with its <see cref="RepatriateArmyData"/>.</summary>
    public const int ChooseArmy = 2001;

    [Child("btnGeneral")]
    CButton btnGeneral = null!;

    [Child("Head/mIcon")]
    CPhotoImage mIcon = null!;

    [Child("mName")]
    CText mName = null!;

    [Child("mSuit")]
    CText mSuit = null!;

    [Child("mKind")]
    CImage mKind = null!;

    [Child("Stars")]
    Transform mStars = null!;

    [Child("mOwner")]
    CText mOwner = null!;

    [Child("mLvl")]
    CText mLvl = null!;

    [Child("mTextState")]
    CText mTextState = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mNum = null!;

    public override void Init()
    {
        base.Init();
        btnGeneral.Clicked.Add(() => Raise(ChooseArmy, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RepatriateArmyData army)
            return;
        mIcon.SetTexture(API.UITools.GetHeroPath(army.strGeneralID));
        mName.text = API.Text.GetNameString(army.strGeneralID);
        // Leave out the second name of a hero if it is the same as the first one.
        var suitName = API.Text.GetNameString("HeroSuit_" + army.nSuitID);
        mSuit.text = suitName == mName.text ? "" : suitName;
        mKind.ChangeSprite("UI_Fight_Kind" + army.nSoldierType);
        HeroManager.Instance.SetHereStar(mStars, army.nStar, army.nStage, Card_Type.HeroCard);
        mOwner.text = army.strPlayerName;
        mLvl.text = API.Text.GetUIString("UILevelUp", army.nGeneralLevel);
        ShowState(army);
        PhyPowerItem.Fill(mSliderTroops, mNum, army.nSoldier, army.nSoldierMax);
    }

    /// <summary>Shows what the army is doing or, if it is at home, why it can't march and for how long.</summary>
    void ShowState(RepatriateArmyData army)
    {
        const string hurt = "ArmyStaticStatus3";
        const string tired = "ArmyStaticStatus2";
        const string empty = "ArmyDynamicStatus_IncongruentSoldierAmount";
        Countdown.End(mTextState);
        var now = GameTime.GetServerTimestamp;
        var isHome = army.nMoveStatus == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
        var isResting = Math.Max(army.lHurtTime, army.lTiredToTime) > now;
        mIcon.SetGray(!isHome || isResting || army.nSoldier == 0);
        if (isHome && isResting)
        {
            var (state, end) = army.lHurtTime > now ? (hurt, army.lHurtTime) : (tired, army.lTiredToTime);
            Countdown.Start(
                mTextState,
                end,
                () => ShowState(army),
                left => mTextState.text = Red($"{API.Text.GetUIString(state)} {Countdown.Write(left)}")
            );
        }
        else if (!isHome)
            mTextState.text = ArmyInfo.MoveTextOf(army.nMoveStatus, army.lPredictTime);
        else if (army.nSoldier == 0)
            mTextState.text = Red(API.Text.GetUIString(empty));
        else
            mTextState.text = API.Text.GetUIString("Fort_Ready");

        static string Red(string text) => API.Text.GetUIString("StaticsFontColorRed2", text);
    }
}
