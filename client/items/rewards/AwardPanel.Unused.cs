/*
 * Fills a scroll list with the reward entries passed as arguments; the mask and the close button
 * both close the window.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Not in use. A list of the items in a reward.</summary>
[Layout("AwardPanel")]
public sealed class AwardPanel : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("RewardArea/btnClose")]
    CButton mBtnClose = null!;

    [Child("RewardArea/Items/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<AwardItemCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Without arguments the list is empty, and FillToFit then hides its parent "Items" but
        // leaves the close button.
        mScroll.FillToFit(varStore?.Get<List<AwardItemCellData>>() ?? []);
    }
}
