namespace Ordovan.GameLogic.UI;

/// <summary>
/// A pop-up that lists the possible contents of a box, an offer or a field of a wheel of fortune, and what each item is
/// for. Clicking outside closes it.
/// </summary>
public sealed class RewardReview
{
    readonly SceneObject root;

    [Child("Bg")]
    CButton mCloseBg = null!;

    [Child("Frame/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("Frame/btnClose")]
    CButton mCloseBtn = null!;

    public RewardReview(SceneObject root)
    {
        Layouts.Bind(this, this.root = root);
        mScroll.SetCellClass<RewardReviewItem>();
        mCloseBtn.Clicked.Add(Close);
        mCloseBg.Clicked.Add(Close);
    }

    public void Open(List<AwardItemData> items)
    {
        root.SetActive(true);
        mScroll.Fill(items);
    }

    public void Close() => root.SetActive(false);

    public void Destroy() => mScroll.ClearCells(true);
}
