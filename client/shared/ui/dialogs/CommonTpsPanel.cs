/*
 * Fills a dialog from the MessageRequest in its VarStore and reports the player's choice as an
 * event, which CommonTpsPanelService answers by running the matching callback and closing the
 * window.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A dialog with a scrolling text and one or two buttons.</summary>
[Layout("CommonTpsPanel")]
public sealed class CommonTpsPanel : IPanel
{
    /// <summary>Raised when the player confirms the dialog.</summary>
    public const int ONSURE = 10001;

    /// <summary>Raised when the player cancels the dialog.</summary>
    public const int ONCANCEL = 10002;

    [Child("Root/Title")]
    CText mTitle = null!;

    [Child("Root/LoopVerticalScrollRect/Content/content")]
    CText mcontent = null!;

    [Child("Root/Sure")]
    CButton mSureBtn = null!;

    [Child("Root/Cancel")]
    CButton mCancleBtn = null!;

    [Child("Root/CloseBtn")]
    CButton mCloseBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mSureBtn.Clicked.Add(() => Raise(ONSURE));
        mCancleBtn.Clicked.Add(() => Raise(ONCANCEL));
        // Doesn't raise ONCANCEL, so this button doesn't trigger the request's cancel callback.
        mCloseBtn.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<MessageRequest>() is not { } request)
            return;
        // The title is a text key, but the text is shown as it stands, so the caller must
        // translate it first.
        mTitle.text = API.Text.GetUIString(request.Title);
        mcontent.text = request.Text;
        var hasCancel = request.Type == MessageBoxType.OK_CANCEL;
        mCancleBtn.Owner.SetActive(hasCancel);
        // Mirrors Cancel's X: with Cancel at -120, Sure goes to 120. Without Cancel it goes to 0.
        mSureBtn.Box.AnchoredPosition = mSureBtn.Box.AnchoredPosition with
        {
            X = hasCancel ? -mCancleBtn.Box.AnchoredPosition.X : 0,
        };
        Pointers.Select((hasCancel ? mCancleBtn : mSureBtn).Owner);
    }
}
