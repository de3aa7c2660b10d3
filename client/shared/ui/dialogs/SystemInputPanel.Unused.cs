/*
 * Asks for one line of text and passes it to a callback, in the same VarStore that brought the
 * title and that callback. An answer only counts after OnShow has stored these arguments. The
 * other two buttons close the dialog without running the callback.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Not in use. A dialog that asks for one line of text.</summary>
[Layout("SystemInputPanel")]
public sealed class SystemInputPanel : IPanel
{
    const int MaxTextWidth = 60;

    [Child("Bg/Title")]
    CText mTitle = null!;

    [Child("Bg/Yes")]
    CButton mYes = null!;

    [Child("Bg/No")]
    CButton mNo = null!;

    [Child("Bg/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("Bg/InputField")]
    CInputField mInputField = null!;

    VarStore? mVarStore;
    OnResultVarStoreDelegate? mCallFunc;

    public override void OnStart()
    {
        base.OnStart();
        mInputField.MaxWidth = MaxTextWidth;
        mYes.Clicked.Add(OnClickYesHandler);
        mInputField.Submitted.Add(OnClickYesHandler);
        mNo.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
    }

    /// <param name="varStore">The title and the callback for the text.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mVarStore = varStore;
        if (varStore is null)
            return;
        mTitle.text = varStore.GetString(0);
        mCallFunc = varStore.GetDelegate(1) as OnResultVarStoreDelegate;
        mInputField.Focus();
    }

    void OnClickYesHandler()
    {
        if (mCallFunc is null || mVarStore is null)
            return;
        // The answer replaces the title and the callback, so the receiver finds the text as the
        // only entry.
        mVarStore.Clear();
        mVarStore.AddString(mInputField.Text);
        mCallFunc(mVarStore);
        // Without the store, another click or submission does nothing until the next OnShow.
        mVarStore = null;
        Close();
    }
}
