namespace Ordovan.GameLogic.UI;

/// <summary>
/// A question with the buttons OK and Cancel, and an optional third one that confirms for all cities.
/// </summary>
[Layout("AvoidWarTpsPanel")]
public sealed class AvoidWarTpsPanel : IPanel
{
    /// <summary>Raised when the player agrees.</summary>
    public const int ONSURE = 10001;

    /// <summary>Raised when the player cancels.</summary>
    public const int ONCANCEL = 10002;

    /// <summary>Raised when the player agrees for all their cities.</summary>
    public const int ALLSURE = 10003;

    [Child("Root/Title")]
    CText mTitle = null!;

    [Child("Root/LoopVerticalScrollRect/Content/content")]
    CText mContent = null!;

    [Child("Root/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("Root/Layout/Sure")]
    CButton mSureBtn = null!;

    [Child("Root/Layout/AllSure")]
    CButton mAllSureBtn = null!;

    [Child("Root/Layout/Cancel")]
    CButton mCancelBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mSureBtn.Clicked.Add(() => Raise(ONSURE));
        mAllSureBtn.Clicked.Add(() => Raise(ALLSURE));
        mCancelBtn.Clicked.Add(() => Raise(ONCANCEL));
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<AvoidWarTpsPanelService.Arguments>() is { } question)
        {
            mTitle.text = API.Text.GetUIString(question.Title);
            mContent.text = question.Text;
            mAllSureBtn.Owner.SetActive(question.ConfirmForAll is not null);
        }
        base.OnShow(varStore);
    }
}
