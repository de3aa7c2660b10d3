namespace Ordovan.GameLogic.UI;

/// <summary>
/// The buttons of a message dialog. Only OK_CANCEL has two; the other types have a single button, which acts as "OK".
/// </summary>
public enum MessageBoxType
{
    OK,
    OK_CANCEL,
    OK1_OK2_CANCEL,
}

/// <summary>
/// Base of the two message dialogs. An open dialog takes the keyboard focus: Enter chooses the answer that changes
/// nothing, Tab moves to the other buttons, and Escape cancels. The previous focus is restored afterwards.
/// </summary>
public abstract class MessageDialog(string layout) : IPanel(layout)
{
    public delegate void MsgOkCallBack(VarStore? varStore);

    [Child("hideNode/Bg/content")]
    protected CText Content = null!;

    [Child("hideNode/Bg/Title")]
    protected CText titleTxt = null!;

    [Child("hideNode/Bg/Yes/Text")]
    protected CText okTxt = null!;

    [Child("hideNode/Bg/Close/Text")]
    protected CText closeTxt = null!;

    [Child("hideNode/Bg/Yes")]
    protected CButton Ensure = null!;

    [Child("hideNode/Bg/No")]
    protected CButton Cancel = null!;

    [Child("hideNode/Bg/Close")]
    protected CButton Single = null!;

    [Child("hideNode/Bg/CloseBtn")]
    protected CButton mbtnClose = null!;

    [Child("hideNode/shade")]
    protected CButton mMaskBtn = null!;

    [Child("hideNode/Bg")]
    protected PopIn mPopIn = null!;

    protected MessageBoxType type { get; private set; }
    protected VarStore? OkParams { get; private set; }
    protected VarStore? CancelParams { get; private set; }
    MsgOkCallBack? OkCallBack;
    MsgOkCallBack? CancelCallBack;
    readonly KeyboardLoan mKeys = new();
    string mUsualTitle = "";

    /// <summary>Whether closing the dialog without an answer counts as "Cancel".</summary>
    protected abstract bool CloseIsCancel { get; }

    bool HasCancel => type == MessageBoxType.OK_CANCEL;

    public override void OnStart()
    {
        mUsualTitle = titleTxt.text;
        foreach (var button in (CButton[])[Ensure, Cancel, Single])
            button.Owner.SetActive(false);
        Ensure.Clicked.Add(OnClickEnsure);
        Single.Clicked.Add(OnClickEnsure);
        Cancel.Clicked.Add(OnClickCancel);
        mbtnClose.Clicked.Add(OnClickClose);
        mMaskBtn.Clicked.Add(OnClickClose);
        base.OnStart();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is not null)
            UpdatePanel(varStore);
    }

    /// <param name="varStore">The message, the type, the "OK" callback with its arguments, the "Cancel" callback with
    /// its arguments, and the text keys of "OK", "Cancel" and the title.</param>
    public virtual void UpdatePanel(VarStore varStore)
    {
        // Ignore a touch that began on the previous question, otherwise its release would answer this one.
        if (UIPrefab is { } whole)
            Pointers.Forget(whole);
        varStore.Position = 0;
        Content.text = varStore.GetString();
        type = (MessageBoxType)varStore.GetInt();
        (OkCallBack, OkParams) = (varStore.GetDelegate() as MsgOkCallBack, varStore.GetObject() as VarStore);
        (CancelCallBack, CancelParams) = (varStore.GetDelegate() as MsgOkCallBack, varStore.GetObject() as VarStore);
        Ensure.Owner.SetActive(HasCancel);
        Cancel.Owner.SetActive(HasCancel);
        Single.Owner.SetActive(!HasCancel);
        (HasCancel ? okTxt : closeTxt).text = GetTextOrDefault(
            varStore.GetString(),
            HasCancel ? "UIEnsure" : "UIClose"
        );
        ShowCancel(varStore.GetString());
        titleTxt.text = varStore.GetString() is { Length: > 0 } title ? API.Text.GetUIString(title) : mUsualTitle;
        mPopIn.Play();
        mKeys.Take((HasCancel ? Cancel : Single).Owner);
    }

    protected abstract void ShowCancel(string key);

    protected static string GetTextOrDefault(string key, string usual) =>
        API.Text.GetUIString(key.Length > 0 ? key : usual);

    public void OnClickEnsure()
    {
        ClosePanel();
        OkCallBack?.Invoke(OkParams);
    }

    public void OnClickCancel()
    {
        ClosePanel();
        CancelCallBack?.Invoke(CancelParams);
    }

    public void OnClickClose()
    {
        if (ClosePanel() && CloseIsCancel)
            CancelCallBack?.Invoke(CancelParams);
    }

    /// <summary>
    /// Closes the dialog. This happens before the answer's callback runs, because that may show the next dialog.
    /// </summary>
    /// <returns>False when the dialog stays open.</returns>
    protected virtual bool ClosePanel()
    {
        Close();
        return true;
    }

    /// <summary>Handles Escape like a click on the "Cancel" or close button.</summary>
    public void Back() => (HasCancel ? Cancel : mbtnClose).OnSubmit();

    public override void OnHide()
    {
        base.OnHide();
        mKeys.GiveBack();
    }

    public override void OnDestroy()
    {
        OkParams?.Destroy();
        CancelParams?.Destroy();
        OkCallBack = null;
        OkParams = null;
        CancelCallBack = null;
        CancelParams = null;
        base.OnDestroy();
    }
}
