namespace Ordovan.GameLogic.UI;

/// <summary>An army that the player may sign up.</summary>
public sealed class ArenaArmyItemCellData(ArmyItemCellData details)
{
    public ArmyItemCellData Details { get; } = details;
    public string UID => Details.army!.strUID;
    public bool BChoosed { get; set; }

    /// <summary>Whether the army is full. The copy of its leader has the soldiers of the whole army.</summary>
    public bool IsFull => Details.mGeneral is { } leader && leader.nCurSoldiers >= leader.nMaxSoldiers;
}

/// <summary>The window where the player chooses the armies for the arena.</summary>
[Layout("BattleArenaSignUpPanel")]
public sealed class BattleArenaSignUpPanel : IPanel
{
    /// <summary>Raised when the player signs up with the chosen armies.</summary>
    public const int CONFIRM_SIGN_UP = 10001;

    [Child("Close")]
    CButton mClose = null!;

    [Child("TopInfo/imgStage")]
    CImage mStage = null!;

    [Child("TopInfo/txtStage")]
    CText mStageText = null!;

    [Child("TopInfo/txtRank")]
    CText mRank = null!;

    [Child("TopInfo/txtScore")]
    CText mScore = null!;

    [Child("BtnAdjust")]
    CButton mAdjust = null!;

    [Child("BtnSure")]
    CButton mSure = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mArmies = null!;

    [Child("None")]
    SceneObject mNone = null!;

    List<ArenaArmyItemCellData> shownArmies = [];

    public SceneObject SureButton => mSure.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mSure.Clicked.Add(() => Raise(CONFIRM_SIGN_UP));
        mAdjust.Clicked.Add(static () => API.UIService.Open<ArmyPanelService>());
        mArmies.SetCellClass<ArenaSignArmyItemCell>();
        mArmies.On<ArenaArmyItemCellData>(ArenaSignArmyItemCell.ARMYCLICKEVENT, army =>
        {
            army.BChoosed = !army.BChoosed;
            mArmies.RefreshCells();
            RefreshSureButton();
        });
    }

    public void ShowStanding(int grade, int rank, int score)
    {
        mStage.ChangeSprite(ArenaGrade.GetEmblem(grade));
        mStageText.text = API.Text.GetUIString("UI_BattleArena_35", ArenaGrade.GetName(grade)); // "Grade: {0}"
        mRank.text =
            rank > 0
                ? API.Text.GetUIString("UI_BattleArena_36", rank) // "Rank {0}"
                : API.Text.GetUIString("BattleArenaPanel003"); // "No rank yet"
        mScore.text = API.Text.GetUIString("UI_BattleArena_37", score); // "Points {0}"
    }

    /// <summary>
    /// Greys out the button unless at least one army is chosen and all chosen armies have their full number of
    /// soldiers.
    /// </summary>
    void RefreshSureButton()
    {
        var chosen = shownArmies.FindAll(static army => army.BChoosed);
        mSure.LooksDisabled = chosen.Count == 0 || chosen.Exists(static army => !army.IsFull);
    }

    public void RefreshArmyData(List<ArenaArmyItemCellData> armies)
    {
        shownArmies = armies;
        RefreshSureButton();
        mNone.SetActive(armies.Count == 0);
        mArmies.SetObjectsToFill(armies);
        mArmies.RefreshCells();
    }
}

/// <summary>A row with an army's leader, home and soldiers.</summary>
[Layout("ArenaSignArmyItemCell")]
public sealed class ArenaSignArmyItemCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the army, with its <see cref="ArenaArmyItemCellData"/>.</summary>
    public const int ARMYCLICKEVENT = 2001;

    [Child(".")]
    CButton mButton = null!;

    [Child("BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("SelectedState")]
    SceneObject mSelectedState = null!;

    [Child("txtName")]
    CText mName = null!;

    [Child("txtCityName")]
    CText mCityName = null!;

    [Child("ImgCityIconBg")]
    CImage mImgCityIconBg = null!;

    [Child("ImgCityIconBg/ImgCityIcon")]
    CImage mImgCityIcon = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mNum = null!;

    HeroItem? hero;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(Choose);
    }

    void Choose() => Raise(ARMYCLICKEVENT, m_data);

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArenaArmyItemCellData { Details: { mGeneral: { } leader } details } army)
            return;
        hero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        hero?.Init(Choose);
        hero?.SetData(leader, showPhotoByGained: false);
        mName.text = API.Text.GetNameString(leader.strID);
        mCityName.text = details.mCityName;
        ArmyItemCell.ShowHome(details, mImgCityIconBg, mImgCityIcon);
        PhyPowerItem.Fill(mSliderTroops, mNum, leader.nCurSoldiers, leader.nMaxSoldiers);
        mSelectedState.SetActive(army.BChoosed);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(hero);
        hero = null;
        base.Destroy();
    }
}
