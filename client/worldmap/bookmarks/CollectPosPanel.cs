namespace Ordovan.GameLogic.UI;

/// <summary>The window with the player's bookmarks, the latest first.</summary>
[Layout("CollectPosPanel")]
public sealed class CollectPosPanel : IPanel
{
    /// <summary>Raised with the bookmark whose place the player wants to see.</summary>
    public const int CLICK_GOTO = 1001;

    /// <summary>Raised with the bookmark that the player wants to share.</summary>
    public const int CLICK_SHARE = 1002;

    /// <summary>Raised with the bookmark that the player deletes.</summary>
    public const int CLICK_DELETE = 1003;

    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/PositionScroll")]
    LoopVerticalScrollRect mRect = null!;

    [Child("UIFrame/None")]
    SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mRect.SetCellClass<CollectPosCell>();
        Forward(mRect, CLICK_GOTO);
        Forward(mRect, CLICK_SHARE);
        Forward(mRect, CLICK_DELETE);
    }

    public void ShowBookmarks(List<CollectPos> bookmarks)
    {
        // "My places"
        mTitle.text = $"{API.Text.GetUIString("UICollect0")} ({bookmarks.Count}/{Bookmarks.MaxCount})";
        mNone.SetActive(bookmarks.Count == 0);
        mRect.SetObjectsToFill(Enumerable.Reverse(bookmarks).ToList());
        // Keep the scroll position, unless the list has become too short for it.
        if (mRect.itemTypeStart < bookmarks.Count)
            mRect.RefreshCells();
        else
            mRect.RefillCells();
    }
}
