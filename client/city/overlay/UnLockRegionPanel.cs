namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that shows who holds a region of the city, how strong they are, and what the land brings.
/// </summary>
[Layout("UnLockRegionPanel")]
public sealed class UnLockRegionPanel : IPanel
{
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
    string about = "";
    string? obstacle;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mAttackBtn.Clicked.Add(() => Raise(CLICK_ATTACK, nPower, mLevel));
        loopHorizontal.SetCellClass<UnLockAwardItem>();
    }

    /// <summary>Shows a region. Arguments: its guard, the guard's army, and the rewards.</summary>
    public override void OnShow(VarStore? list)
    {
        base.OnShow(list);
        if (list is null)
            return;
        if (list.GetObject(0) is AreaUnlockArmyInfo guard && list.GetObject(1) is npc_army_confInfo army)
            SetCreepInfo(guard, army);
        ShowAwards(list.GetObject(2) as List<AwardItemCellData> ?? []);
    }

    /// <param name="obstacle">The reason why the region can't be attacked now, or null if it can.</param>
    public void ShowObstacle(string? obstacle)
    {
        this.obstacle = obstacle;
        mNpcDesc.text = obstacle ?? about;
        mAttackBtn.LooksDisabled = obstacle is not null;
    }

    void SetCreepInfo(AreaUnlockArmyInfo guard, npc_army_confInfo army)
    {
        nPower = army.Soliders;
        mLevel = army.Level;
        about = API.Text.GetUIString(guard.UIdesc);
        mNpcDesc.text = obstacle ?? about;
        mCreepIcon.ChangeSprite(guard.ArmyIcon);
        mCreepName.text = API.Text.GetNameString(guard.ArmyName);
        mCreepLevel.text = API.Text.GetUIString("UIUnLockRegion001", mLevel);
        mCreepPower.Num = nPower;
    }

    /// <summary>
    /// Shows the rewards. A few of them are centred. If there are more than fit, the player can scroll them.
    /// </summary>
    void ShowAwards(List<AwardItemCellData> awards)
    {
        loopHorizontal.ClearCells();
        var width = ((CanvasRect)loopHorizontal.Transform).Size.X;
        var fitting = (int)width / CellWidth;
        mMaskImage.TouchTarget = awards.Count >= fitting;
        layoutGroup.Left = (int)(width / 2 - Math.Min(awards.Count, fitting) * (CellWidth / 2));
        loopHorizontal.SetObjectsToFill(awards);
        loopHorizontal.RefillCells();
    }
}
