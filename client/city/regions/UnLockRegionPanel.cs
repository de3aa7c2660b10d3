namespace Ordovan.GameLogic.UI;

/// <summary>A region that is held by guards.</summary>
/// <param name="Army">The guards' army, or null if the table of armies doesn't have it.</param>
public sealed record GuardedRegion(AreaUnlockArmyInfo Guard, npc_army_confInfo? Army, List<AwardItemCellData> Awards);

/// <summary>
/// The window that shows who holds a region of the city, how strong they are, and what the land brings.
/// </summary>
[Layout("UnLockRegionPanel")]
public sealed class UnLockRegionPanel : IPanel
{
    /// <summary>
    /// Raised when the player clicks the button to attack, with the number of the guards' soldiers and their level.
    /// </summary>
    public const int CLICK_ATTACK = 1001;

    const int CellWidth = 120;

    [Child("Area/Close")]
    CButton mCloseBtn = null!;

    [Child("Area/HeadInfo/NpcDesc")]
    CText mNpcDesc = null!;

    [Child("Area/HeadInfo/Frame/HeadIcon")]
    CImage mCreepIcon = null!;

    [Child("Area/HeadInfo/Name")]
    CText mCreepName = null!;

    [Child("Area/HeadInfo/Level")]
    CText mCreepLevel = null!;

    [Child("Area/HeadInfo/Power/Power")]
    NumText mCreepPower = null!;

    [Child("Area/Attack")]
    CButton mAttackBtn = null!;

    [Child("Area/AwardInfo/LoopHorizontalScrollRect")]
    LoopHorizontalScrollRect loopHorizontal = null!;

    [Child("Area/AwardInfo/LoopHorizontalScrollRect")]
    CImage mMaskImage = null!;

    [Child("Area/AwardInfo/LoopHorizontalScrollRect/Content")]
    LayoutGroup layoutGroup = null!;

    int nPower;
    int mLevel;
    string description = "";
    string? obstacle;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mAttackBtn.Clicked.Add(() => Raise(CLICK_ATTACK, nPower, mLevel));
        loopHorizontal.SetCellClass<UnLockAwardItem>();
    }

    public override void OnShow(VarStore? list)
    {
        base.OnShow(list);
        if (list?.Get<GuardedRegion>() is not { } region)
            return;
        if (region.Army is not null)
            SetCreepInfo(region.Guard, region.Army);
        ShowAwards(region.Awards);
    }

    /// <param name="obstacle">The reason why the region can't be attacked now, or null if it can.</param>
    public void ShowObstacle(string? obstacle)
    {
        this.obstacle = obstacle;
        mNpcDesc.text = obstacle ?? description;
        mAttackBtn.LooksDisabled = obstacle is not null;
    }

    /// <summary>Shows the guards of the region.</summary>
    void SetCreepInfo(AreaUnlockArmyInfo guard, npc_army_confInfo army)
    {
        nPower = army.Soliders;
        mLevel = army.Level;
        description = API.Text.GetUIString(guard.UIdesc);
        mNpcDesc.text = obstacle ?? description;
        mCreepIcon.ChangeSprite(guard.ArmyIcon);
        mCreepName.text = API.Text.GetNameString(guard.ArmyName);
        mCreepLevel.text = API.Text.GetUIString("UIUnLockRegion001", mLevel); // "Level {0}"
        mCreepPower.Num = nPower;
    }

    /// <summary>
    /// Shows the rewards. A few of them are centred. If there are more than fit, the player can scroll them.
    /// </summary>
    void ShowAwards(List<AwardItemCellData> awards)
    {
        loopHorizontal.ClearCells();
        var width = ((CanvasRect)loopHorizontal.Transform).Size.X;
        var visibleCells = (int)width / CellWidth;
        mMaskImage.TouchTarget = awards.Count >= visibleCells;
        layoutGroup.Left = (int)(width / 2 - Math.Min(awards.Count, visibleCells) * (CellWidth / 2));
        loopHorizontal.Fill(awards);
    }
}
