/*
 * Shows every row it is given in a vertical list, using the same cells as the ruins tab.
 * RuinsBattlefieldPanelService supplies the rows when the window appears and again when the era
 * changes.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>All ruins, including those that only a later era opens.</summary>
[Layout("RuinsBattlefieldPanel")]
public sealed class RuinsBattlefieldPanel : IPanel
{
    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Frame/Hours")]
    CText mHours = null!;

    [Child("Frame/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mMask.Clicked.Add(Close);
        mLoopVerticalScrollRect.SetCellClass<RuinsBattleScrollItem>();
        mLoopVerticalScrollRect.On<DEraRegionInfo>(
            RuinsBattleScrollItem.RuinsBattleScrollItemBtnClick,
            Ruins.ShowOnMap
        );
    }

    /// <summary>
    /// Needs the cell class set in OnStart. Refilling also refreshes each cell's lock, which
    /// depends on the current era.
    /// </summary>
    public void Fill(List<DEraRegionInfo> ruins)
    {
        mHours.text = Ruins.OpeningHours;
        mLoopVerticalScrollRect.Fill(ruins);
    }
}
