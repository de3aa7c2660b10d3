namespace Ordovan.GameLogic.UI;

/// <summary>Whether the window is for a new building or for an upgrade.</summary>
public enum BuildUpGrade
{
    /// <summary>The window is about a new building.</summary>
    Build,
    Upgrade,
}

/// <summary>
/// The window for the next level of a building: what it brings, what it requires, and the button that starts the work.
/// </summary>
[Layout("UpgradeBuildPanel")]
public sealed class UpgradeBuildPanel : FFBasePanel
{
    /// <summary>Raised when the player builds or upgrades the building that the window shows.</summary>
    public const int ClickUpgradeBuild_Self = 1001;

    /// <summary>
    /// Raised when the player speeds up another building that this upgrade waits for, with its
    /// <see cref="BuildingOnPlot"/>.
    /// </summary>
    public const int DoSpeedUp_Other = 1002;

    /// <summary>
    /// Raised when the player clicks another building that must be upgraded first, with its
    /// <see cref="BuildingOnPlot"/>.
    /// </summary>
    public const int DoUpgrade_Other = 1003;

    [Child("Close")]
    CButton mClose = null!;

    [Child("NameLevel")]
    CText mNameLevel = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("Tile")]
    CText mTile = null!;

    [Child("Left/Icon")]
    CRawImage mModel = null!;

    [Child("FF/CanLevel")]
    SceneObject mCanLevel = null!;

    [Child("FF/MaxLevel")]
    SceneObject mMaxLevel = null!;

    [Child("FF/CanLevel/NextLevel")]
    CText mNextLevel = null!;

    [Child("FF/CanLevel/UpgradeEffect")]
    LoopVerticalScrollRect mEffects = null!;

    [Child("FF/CanLevel/LoopScrollRect")]
    LoopVerticalScrollRect mConditions = null!;

    [Child("FF/CanLevel/CButton")]
    CButton mButton = null!;

    [Child("FF/CanLevel/CButton/Text")]
    CText mButtonText = null!;

    [Child("FF/CanLevel/CButton/Timer")]
    CText mTimer = null!;

    const int MaxEffects = 4;
    const int EffectHeight = 36;

    InnercityLevelupInfo? nextLevel;
    Vector2 textPosition;
    Vector2 conditionsPosition;
    Vector2 conditionsSize;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        textPosition = mButtonText.Box.AnchoredPosition;
        conditionsPosition = ConditionsBox.AnchoredPosition;
        conditionsSize = ConditionsBox.SizeDelta;
        mEffects.SetCellClass<BuildLevelUpEffectCell>();
        mConditions.SetCellClass<UpgradeItemCell>();
        mConditions.On<UpgradeItemCellData>(UpgradeItemCell.UpgradeItemClick, OnCondition);
        mButton.Clicked.Add(() => Raise(ClickUpgradeBuild_Self));
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<UpgradeBuildPanelService.Arguments>() is { } arguments)
            Fill(arguments.Building, arguments.Work);
        base.OnShow(varStore);
    }

    public void Fill(BuildingOnPlot building, BuildUpGrade work)
    {
        if (BuildingWindows.Data is { } data && data.GetBuildInfo(building.Kind) is { } kind)
            ShowBuilding(kind, work == BuildUpGrade.Build, data.GetSBuildingInfo(building.Plot)?.mBuildLevel ?? 0);
    }

    CanvasRect ConditionsBox => (CanvasRect)mConditions.Transform;

    public void SetEffect(List<BuildLevelUpEffect>? effects)
    {
        mEffects.Fill(effects ?? []);
        // The conditions begin right below the effects. Otherwise a building with few effects would leave a gap between
        // the lists.
        var missingEffects = Math.Max(0, MaxEffects - (effects?.Count ?? 0));
        var freeSpace = new Vector2(0, EffectHeight * missingEffects);
        ConditionsBox.AnchoredPosition = conditionsPosition + freeSpace;
        ConditionsBox.SizeDelta = conditionsSize + freeSpace;
        mConditions.RefillCells();
    }

    /// <summary>
    /// Updates the conditions after the player's resources or the era have changed. The list keeps its scroll position.
    /// </summary>
    public void FreshConditions()
    {
        if (nextLevel is null)
            return;
        ShowConditions(nextLevel);
        mConditions.RefreshCells();
    }

    void ShowBuilding(InnerCityBuildInfo info, bool isNew, int level)
    {
        var next = BuildingWindows.Data!.GetInnercityLevelupInfo(info.BuildType, level + 1);
        // "Build" / "Upgrade"
        mTile.text = mButtonText.text = API.Text.GetUIString(isNew ? "UIUnLockRegion008" : "UIUnLockRegion015");
        mNameLevel.text = Wording.Level(API.Text.GetUIString(info.BuildName), Math.Max(1, level));
        mDes.text = BuildingWindows.Data!.Describe(info);
        // Show the building as it will look after the upgrade.
        BuildingWindows.ShowPicture(mModel, info, next is null ? level : level + 1);
        mMaxLevel.SetActive(next is null);
        mCanLevel.SetActive(next is not null);
        mButton.Interactable = next is not null;
        nextLevel = next;
        if (next is not null)
        {
            mNextLevel.text = API.Text.GetUIString("UIBuildUpGrade1", level + 1); // "Level {0}"
            mTimer.text = Wording.PreciseDuration(BuildingWindows.Data?.WorkTime(next.Time) ?? next.Time);
            // If the work takes no time, centre the text on the button.
            mButtonText.Box.AnchoredPosition = next.Time > 0 ? textPosition : default;
        }
        ShowConditions(next);
        mConditions.RefillCells();
    }

    void ShowConditions(InnercityLevelupInfo? next)
    {
        mConditions.SetObjectsToFill(next is null ? [] : UpgradeConditions.ListConditions(next));
        // The era can also block the upgrade, and is not among the listed conditions.
        mButton.LooksDisabled =
            next is not null && UpgradeConditions.FindObstacle(next.BuildType, next.Level - 1) is not null;
    }

    void OnCondition(UpgradeItemCellData? condition)
    {
        switch (condition?.State)
        {
            case UPGRADEITEM_STATE.SPEED_UP:
                Raise(DoSpeedUp_Other, new BuildingOnPlot(condition.BuildType, condition.BuildID));
                BuildingWindows.JumpToBuild(condition.BuildID);
                break;
            case UPGRADEITEM_STATE.PRE_BUILD when BuildingWindows.JumpToBuild(condition.BuildID):
                Raise(DoUpgrade_Other, new BuildingOnPlot(condition.BuildType, condition.BuildID));
                break;
            case UPGRADEITEM_STATE.PRE_BUILD:
                API.CommonUI.ShowSystemText(
                    API.Text.GetSysString("UpgradeBeforeBuild", API.Text.GetUIString(condition.strName))
                );
                break;
        }
    }
}
