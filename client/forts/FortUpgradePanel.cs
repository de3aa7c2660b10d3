using Condition = Ordovan.GameLogic.UI.BuildingWorkPanel.ResLoopScrollItemData;

namespace Ordovan.GameLogic.UI;

/// <summary>The window for the upgrade of an alliance's building, with its conditions.</summary>
[Layout("FortUpgradePanel")]
public sealed class FortUpgradePanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player starts the upgrade of the building.</summary>
    public const int CLICK_UPGRADE = 1001;

    /// <summary>Raised when the player confirms that the upgrade is cancelled.</summary>
    public const int CLICK_CANCELUPGRADE = 1002;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton mClose = null!;

    [Child("NameLevel")]
    CText mNameLevel = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("Tile")]
    CText mTile = null!;

    [Child("Left/Icon")]
    CRawImage mLeftIcon = null!;

    [Child("Left/Land/View")]
    CRawImage mLand = null!;

    [Child("CanLevel")]
    SceneObject mCanLevel = null!;

    [Child("CanLevel/UpgradeEffect")]
    LoopVerticalScrollRect UpgradeEffect = null!;

    [Child("CanLevel/Needs")]
    SceneObject mNeeds = null!;

    [Child("CanLevel/LoopScrollRect")]
    LoopVerticalScrollRect mLoopScrollRect = null!;

    [Child("CanLevel/CButton")]
    CButton mCButton = null!;

    [Child("CanLevel/CButton/Text")]
    CText mCButtonText = null!;

    [Child("CanLevel/CButton/Timer")]
    CText mNeedTimer = null!;

    [Child("MaxLevel")]
    SceneObject mMaxLevel = null!;

    List<Condition> mList = [];

    /// <summary>The state of the building and the alliance, or null before the server has sent it.</summary>
    FortWork? work;

    string name = "";

    /// <summary>
    /// Whether building work is in progress. It stays true until the server confirms the end, because the next price
    /// isn't known before.
    /// </summary>
    bool UpGrading => work?.Fort.WorkEnd > 0;

    public SceneObject Button => mCButton.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        UpgradeEffect.SetCellClass<BuildLevelUpEffectCell>();
        mLoopScrollRect.SetCellClass<BuildingWorkPanel.ResLoopScroll>();
        mCButton.Clicked.Add(() =>
            FortWork.StartOrStop(
                () => work?.Fort.WorkEnd ?? 0,
                // If anything else is missing, the server says so.
                FortConditions.FindObstacle(mList),
                start: () => Raise(CLICK_UPGRADE),
                stop: () => Raise(CLICK_CANCELUPGRADE)
            )
        );
    }

    public override void OnShow(VarStore? varStore)
    {
        name = varStore?.Get<FortUpgradePanelService.Arguments>()?.Name ?? "";
        base.OnShow(varStore);
    }

    public void Show(FortWork newWork)
    {
        work = newWork;
        Refresh();
    }

    public void Refresh()
    {
        if (work is not { Kind: { } kind, Fort: { Level: var level } fort })
            return;
        mTile.text = API.Text.GetUIString(kind.Name);
        mDes.text = AllianceCityTexts.GetFortDescription(kind.Type, level);
        mNameLevel.text = Wording.Level(name, level);
        FortPicture.Show(kind, mLeftIcon, mLand);
        mCanLevel.SetActive(work.NextLevel is not null);
        mMaxLevel.SetActive(work.NextLevel is null);
        if (work.NextLevel is not { } next)
            return;
        UpgradeEffect.Fill(FortEffects.List(work.CurrentLevel, next));
        // Work in progress has already been paid for, so it has no conditions.
        mList = UpGrading ? [] : [.. FortConditions.List(work)];
        mNeeds.SetActive(!UpGrading);
        mLoopScrollRect.Fill(mList);
        // "Upgrade"
        mCButtonText.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mNeedTimer.text = "";
        mCButton.LooksDisabled = mList.Exists(static condition => !condition.IsMet);
        if (UpGrading)
            Countdown.Start(mNeedTimer, fort.WorkEnd);
        else
            Countdown.End(mNeedTimer);
    }
}
