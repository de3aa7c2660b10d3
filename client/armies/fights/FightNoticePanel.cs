namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that lists the player's fighting armies, except for fights that the player has already looked at.
/// </summary>
[Layout("FightNoticePanel")]
public sealed class FightNoticePanel : IPanel
{
    /// <summary>Raised when the player clicks an army, with its <see cref="FightArmyItemData"/>.</summary>
    public const int CLICK_SELECTEARMY = 1001;

    [Child("UI/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("UI/ArmyList")]
    LoopVerticalScrollRect mScrollArmy = null!;

    [Child("UI/Tip")]
    SceneObject mTip = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mScrollArmy.SetCellClass<FightArmyLoopScrollItem>();
        Forward(mScrollArmy, FightArmyLoopScrollItem.FightArmy_Selected, CLICK_SELECTEARMY);
    }

    public void Fill(List<FightArmyItemData> armies)
    {
        mTip.SetActive(armies.Count == 0);
        mScrollArmy.Fill(armies);
    }
}
