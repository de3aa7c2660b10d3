namespace Ordovan.GameLogic.UI;

/// <summary>The panel about a building of the alliance, such as a fort, with its armies and stores.</summary>
[Layout("AllianceFortMain")]
public sealed class AllianceFortMain : IPanel, IFollowsRights
{
    /// <summary>Raised when the player opens the building's log.</summary>
    public const int OPEN_LOG = 1004;

    /// <summary>Raised when the player opens the window for the building's upgrade.</summary>
    public const int CLICK_UPGRADE = 1005;

    /// <summary>Raised when the player confirms that the work on the building is cancelled.</summary>
    public const int CLICK_CANCELUPGRADE = 1007;

    /// <summary>Raised when the time of the work on the building is up.</summary>
    public const int WORK_ENDS = 1008;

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

    /// <summary>
    /// The time at which the current work on the building ends, in seconds since 1970; 0 if there is none.
    /// </summary>
    long workEnd;
    int level;

    public CityType Kind { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mBtnLog.Clicked.Add(() => Raise(OPEN_LOG));
        mBtnUpgrade.Clicked.Add(() =>
            FortWork.StartOrStop(
                () => UpGrading ? workEnd : 0,
                obstacle: null,
                start: () => Raise(CLICK_UPGRADE),
                stop: () => Raise(CLICK_CANCELUPGRADE)
            )
        );
        mArmies = new(mArmy);
    }

    public override void OnShow(VarStore? varStore)
    {
        // Show what the map knows until the server has answered.
        var (x, y) = varStore?.Get<IntVector2>() ?? default;
        if (WorldMapManager.Instance.WorldBuild.GetBuildInfo(x, y) is { } build)
        {
            mTextFortName.text = build.Name;
            ShowLevelInfo(build.UpgradeTime, build.Level, build.CityType);
        }
        base.OnShow(varStore);
    }

    /// <summary>Shows the building's level, what it is for, and the work on it.</summary>
    /// <param name="time">The time at which the work ends, in seconds since 1970. 0 if there is none.</param>
    public void ShowLevelInfo(long time, int nLevel, CityType kind)
    {
        Kind = kind;
        var type = (int)kind;
        workEnd = time;
        level = nLevel;
        var row = Tables.Get<DAllianceBuildSer>()?.GetByType(type);
        mTextLevel.text = Wording.Level(API.Text.GetUIString(row?.Name ?? ""), nLevel);
        var description = AllianceCityTexts.GetFortDescription(type, nLevel);
        mTextBuildDesc.text = description;
        mTextUse.text = description;
        FortPicture.Show(row, mIcon, mLand);
        // For buildings without armies, show what the building is for in place of the list of armies.
        var hasRoomForArmies = row?.TransSoldier == TableFlag.Yes;
        mArmy.SetActive(hasRoomForArmies);
        mTextBuildDesc.Owner.SetActive(hasRoomForArmies);
        mTextUse.Owner.SetActive(!hasRoomForArmies);
        ShowRights();
        ShowWork();
    }

    public void ShowRights() =>
        mBtnUpgrade.Owner.SetActive(
            level < Tables.Get<DGuidBuildLevelConfSer>()?.GetMaxLevel((int)Kind)
                && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
        );

    bool UpGrading => workEnd > GameTime.GetServerTimestamp;

    void ShowWork()
    {
        // "Upgrade"
        mTextUpgrade.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mTextTime.text = "";
        if (UpGrading)
            Countdown.Start(
                mTextTime,
                workEnd,
                () =>
                {
                    ShowWork();
                    Raise(WORK_ENDS);
                },
                remainingSeconds =>
                    // "Under construction"
                    mTextTime.text = API.Text.GetUIString("BuildDetail004") + "  " + Countdown.Write(remainingSeconds)
            );
        else
            Countdown.End(mTextTime);
    }

    /// <summary>Shows what the building stores.</summary>
    /// <param name="stock">The stores by the numbers of <see cref="Goods.Kinds"/>.</param>
    public void ShowResList(Dictionary<int, (long Amount, long Capacity)> stock)
    {
        CText[] texts = [mTextCrop, mTextWood, mTextMetal, mTextStone, mTextInfantry, mTextCavalryman, mTextArcher];
        foreach (var (kind, text) in Goods.Kinds.Zip(texts))
        {
            // Hide goods that this building doesn't store.
            text.Transform.Parent!.Owner.SetActive(stock.ContainsKey(kind));
            var (amount, capacity) = stock.GetValueOrDefault(kind);
            text.text = API.Text.GetUIString("UIFacility3", Wording.Amount(amount), Wording.Amount(capacity));
        }
    }

    /// <summary>Shows the building's name, its founder and the armies in it.</summary>
    /// <param name="nSum">How many armies the building can hold.</param>
    /// <param name="guards">How many armies from elsewhere help to defend it.</param>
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
