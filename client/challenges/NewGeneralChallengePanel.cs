/*
 * Shows the hero challenge from what its service passes in, and raises events for the attack,
 * reward and ranking buttons. FreshPanel draws the stage, RefreshUI sets the reward marks from
 * API.Role, and FlyRewardItems animates items that were found. SetUIControlsShowState clears the
 * battlefield for other windows and also ends a running animation. The slot for the next stage
 * reward works separately: OnStart creates it and OnDestroy ends it.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The hero challenge: the enemy hero on the battlefield, the reward for a victory, the rewards for certain stages, and
/// the idle rewards.
/// </summary>
[Layout("NewGeneralChallengePanel")]
public sealed class NewGeneralChallengePanel : IPanel
{
    /// <summary>Raised when the player starts the challenge.</summary>
    public const int Attack = 10001;

    /// <summary>Raised when the player opens the rewards for the hero challenge.</summary>
    public const int ClickReward = 10005;

    /// <summary>Raised when the player opens the ranking.</summary>
    public const int ClickRank = 10006;

    /// <summary>
    /// Columns of the grid in FlyRewardItems. The offset of one width there centres exactly three
    /// columns, so change both together.
    /// </summary>
    const int MaxCol = 3;
    const string Area = "UI/ChallengeArea/";
    const string Gift = "UI/Gift/";

    [Child("Frame/UpArea")]
    CRawImage mTerrain = null!;

    [Child("UI/Tile")]
    CText mTitle = null!;

    [Child("UI/btnClose")]
    CButton mClose = null!;

    [Child("UI/ChallengeArea")]
    TweenRectTransPosition mChallengeArea = null!;

    [Child(Area + "TopInfo/Process")]
    CText mProcess = null!;

    [Child(Area + "TopInfo/FormationName/FormationName")]
    CText mFormation = null!;

    [Child(Area + "TopInfo/ArmyCount/ArmyCount")]
    CText mSoldiers = null!;

    [Child(Area + "Tips")]
    CButton mTips = null!;

    [Child(Area + "Tips2")]
    CText mMessage = null!;

    [Child(Area + "Buttons/Attack")]
    CButton mAttack = null!;

    [Child(Area + "Buttons/Attack/Text")]
    CText mAttackText = null!;

    [Child(Area + "TopInfo/Head/stars")]
    SceneObject mStars = null!;

    [Child(Area + "TopInfo/Head/Items/Mask/General")]
    CRawImage mHero = null!;

    [Child(Area + "TopInfo/HeroName/Name")]
    CText mHeroName = null!;

    [Child(Area + "RewardScroll")]
    LoopHorizontalScrollRect mRewards = null!;

    [Child(Area + "Troggle")]
    CToggle mSkip = null!;

    [Child("UI/Gift")]
    TweenRectTransPosition mGiftArea = null!;

    [Child(Gift + "ReportButton")]
    CButton mReports = null!;

    [Child(Gift + "BtnRank")]
    CButton mRank = null!;

    [Child(Gift + "BtnCountRwd")]
    CButton mCountReward = null!;

    [Child(Gift + "BtnCountRwd/Effect")]
    SceneObject mCountRewardEffect = null!;

    [Child(Gift + "BtnCountItem")]
    SceneObject mCountItem = null!;

    [Child(Gift + "BtnFightReward")]
    CButton mIdleBox = null!;

    [Child(Gift + "BtnFightReward/Img")]
    CImage mIdleImage = null!;

    [Child(Gift + "BtnFightReward/Effect")]
    Transform mIdleEffects = null!;

    [Child("UI/FlyTarget")]
    SceneObject mFlyTarget = null!;

    [Child("UI/FlyItem")]
    SceneObject mFlyItem = null!;

    /// <summary>
    /// Owns the copies that FlyRewardItems makes; ClearFlying destroys them through this list.
    /// </summary>
    readonly List<RewardItem> mFlyRewardItemList = [];
    NextStageReward? mNextStageReward;

    public override void OnStart()
    {
        base.OnStart();
        mChallengeArea.Enabled = false;
        mGiftArea.Enabled = false;
        mClose.Clicked.Add(Close);
        mAttack.Clicked.Add(() => Raise(Attack));
        mRank.Clicked.Add(() => Raise(ClickRank));
        mCountReward.Clicked.Add(() => Raise(ClickReward));
        mTips.Clicked.Add(static () => API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_TipsOfHeroChallenge")));
        mIdleBox.Clicked.Add(static () => API.UIService.Open<GuaRewardPreviewPanelService>());
        mReports.Clicked.Add(static () =>
            API.UIService.Open<BattleReportPanelService>(
                new BattleReportPanelService.Arguments(ReportFrom.GeneralChallenge)
            )
        );
        mNextStageReward = new(mCountItem);
        mRewards.SetCellClass<ChallengeAwardItem>();
        // The stored choice is set before the handler is added, so that the handler only deals
        // with later changes.
        mSkip.Set(ChallengeDataService.IsSkipOn);
        mSkip.onValueChanged.Add(static toggle => ChallengeDataService.IsSkipOn = toggle.isOn);
    }

    /// <param name="obstacle">The text key of the reason why the stage can't be attacked now; null when it can.</param>
    public void FreshPanel(ChallengeStage stage, string? obstacle)
    {
        mTitle.text = API.Text.GetUIString("Challenge2_Name");
        mProcess.text = API.Text.GetUIString("UIchallenge005", stage.Stage); // "Stage {0}"
        mMessage.text = API.Text.GetUIString(stage.Message);
        mFormation.text = API.Text.GetUIString(stage.Army.Formation?.Name ?? "");
        mSoldiers.text = Wording.FullAmount(stage.Army.Soldiers);
        // The skip option is offered from SkipLevel on, that stage included.
        mSkip.Owner.SetActive(stage.Stage >= ChallengeDataService.SkipLevel);
        mAttack.Interactable = obstacle is null;
        // The obstacle doubles as the caption, so a disabled button tells the player why it is
        // disabled.
        mAttackText.text = API.Text.GetUIString(obstacle ?? "MainPanel_MarchStateFight");
        mRewards.Fill(RewardItems.CellsOf(stage.Reward));
        // For an army without heroes, both the leader and the terrain stay as they were, because
        // the terrain is set after this check.
        if (stage.Army.Heroes is not [var hero, ..])
            return;
        ChallengePanel.ShowLeader(hero, mHero, mStars, mHeroName);
        ChallengePanel.ShowField(mTerrain, stage.Ground);
    }

    /// <summary>
    /// Updates the marks of the rewards. The box for idle rewards looks fuller the longer they have been adding up.
    /// </summary>
    public void RefreshUI()
    {
        const int minute = 60;
        const int hour = 60 * minute;
        mCountRewardEffect.SetActive(API.Role.GeneralRewardStatus);
        (int Seconds, string Box)[] boxes =
        [
            (20 * hour, "UI_Welfare_Box5"),
            (3 * hour, "UI_Welfare_Box4"),
            (30 * minute, "UI_Welfare_Box3"),
            (5 * minute, "UI_Welfare_Box2"),
            (int.MinValue, "UI_Welfare_Box1"),
        ];
        // Takes the first limit that the time exceeds, so the boxes must stay sorted from the
        // longest time to the shortest. For 7200 seconds, 72000 and 10800 are too high and 1800
        // fits, which gives Box3. Exactly 300 seconds is still Box1. The last entry lets First
        // find a box even at zero.
        var currentBox = boxes.First(static box => API.Role.BattleField_TotalOnlineTime > box.Seconds).Box;
        mIdleImage.ChangeSprite(currentBox);
        // The names serve twice, for the sprite and for the child with the effect, so a new box
        // needs both. A single effect stays active.
        foreach (var (_, box) in boxes)
            mIdleEffects.Find(box)!.Owner.SetActive(box == currentBox);
    }

    /// <summary>
    /// Shows or hides the controls. Without them only the battlefield is visible, for example while the player chooses
    /// an army.
    /// </summary>
    public void SetUIControlsShowState(bool isVisible)
    {
        // The copies hang beside the two sliding areas, not inside them, so they would stay on the
        // bare battlefield.
        if (!isVisible)
            ClearFlying();
        // Play takes true to slide an area out, hence the negation.
        mChallengeArea.Play(!isVisible);
        mGiftArea.Play(!isVisible);
        mTitle.Owner.SetActive(isVisible);
        mClose.Owner.SetActive(isVisible);
    }

    // ---------- reward animation

    public void FlyRewardItems(List<AwardItemCellData> cells)
    {
        // A new batch replaces the one before, even in mid-flight, since both would use the same
        // places.
        ClearFlying();
        // Heroes and some other cards are revealed separately, and don't fly into the box.
        cells = API.CommonUI.RevealHeroes(cells);
        for (var i = 0; i < cells.Count; i++)
        {
            const int width = 170;
            const int height = 110;
            var item = EngineObject.Copy(mFlyItem);
            item.Transform.SetParent(mFlyItem.Transform.Parent, keepWorld: false);
            // Fills rows of three from the left, with x at -170, 0 and 170. Item 4 is in column 1
            // of row 1, at x = 170 - 170 = 0 and y = -110.
            item.Transform.LocalPosition = new(i % MaxCol * width - width, -(i / MaxCol) * height, 0);
            item.SetActive(true);
            mFlyRewardItemList.Add(new(item, cells[i]));
        }
        // Leaves the items in their grid for some frames before they fly. NextFly reads the list
        // only when it runs, so nothing flies if ClearFlying has emptied it meanwhile.
        const int frames = 8;
        if (cells.Count > 0)
            API.NextFrame.Add(frames, _ => NextFly());
    }

    void NextFly()
    {
        // A local position works as the target because the copies and mFlyTarget have the same
        // parent.
        foreach (var item in mFlyRewardItemList)
            item.FlyTo(mFlyTarget.Transform.LocalPosition);
    }

    void ClearFlying()
    {
        // Destroys the copies before the list is emptied, because the list is what still leads to
        // them.
        foreach (var item in mFlyRewardItemList)
            item.Destroy();
        mFlyRewardItemList.Clear();
    }

    public override void OnDestroy()
    {
        ClearFlying();
        // The slot is created by hand in OnStart, so it is ended by hand here; it is null if
        // OnStart never ran.
        mNextStageReward?.OnDestroy();
        base.OnDestroy();
    }
}
