/*
 * Shows the text and the entries of one FullRewardClass; the mask and the confirm button both
 * close the window.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Not in use. A text, and the received items below it.</summary>
[Layout("CommonRewardPanel")]
public sealed class CommonRewardPanel : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("RewardArea/BtnSure")]
    CButton mBtnSure = null!;

    [Child("RewardArea/Content")]
    CText mContent = null!;

    [Child("RewardArea/Items/RewardScroll")]
    LoopVerticalScrollRect mRewardScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
        mRewardScroll.SetCellClass<PropItemCellClass2>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Without arguments an empty reward is used, so FillToFit hides the "Items" area.
        var reward = varStore?.Get<FullRewardClass>() ?? new();
        // The text is set unchanged, with no lookup here, so the caller must pass it ready to
        // read.
        mContent.text = reward.strItemRewardContent;
        mRewardScroll.FillToFit(reward.Entries);
    }
}
