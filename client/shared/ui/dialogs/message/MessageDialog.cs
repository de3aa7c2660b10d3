namespace Ordovan.GameLogic.UI;

/// <summary>
/// Base of the two message dialogs. An open dialog takes the keyboard focus: Enter presses "Cancel" or, if there is
/// only one button, that one. Tab moves to the other buttons, and Escape cancels or closes the dialog.
/// </summary>
public abstract class MessageDialog : IPanel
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
        foreach (var button in new CButton[] { Ensure, Cancel, Single })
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
        if (varStore?.Get<MessageRequest>() is { } request)
            UpdatePanel(request);
    }

    /// <summary>Shows a message in place of the previous one.</summary>
    public virtual void UpdatePanel(MessageRequest request)
    {
        // Ignore a touch that began on the previous question, otherwise its release would answer this one.
        if (UIPrefab is { } root)
            Pointers.CancelTaps(root);
        Content.text = request.Text;
        type = request.Type;
        OkCallBack = request.OkCall;
        OkParams = request.OkParams;
        CancelCallBack = request.CancelCall;
        CancelParams = request.CancelParams;
        Ensure.Owner.SetActive(HasCancel);
        Cancel.Owner.SetActive(HasCancel);
        Single.Owner.SetActive(!HasCancel);
        if (HasCancel)
            okTxt.text = GetTextOrDefault(request.OkText, "UIEnsure");
        else
            closeTxt.text = GetTextOrDefault(request.OkText, "UIClose");
        ShowCancel(request.CancelText);
        titleTxt.text = request.Title.Length > 0 ? API.Text.GetUIString(request.Title) : mUsualTitle;
        mPopIn.Play();
        mKeys.Take((HasCancel ? Cancel : Single).Owner);
    }

    /// <summary>Sets the text of the "Cancel" button.</summary>
    /// <param name="key">The key of the text, or empty for the usual text.</param>
    protected abstract void ShowCancel(string key);

    protected static string GetTextOrDefault(string key, string defaultKey) =>
        API.Text.GetUIString(key.Length > 0 ? key : defaultKey);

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

    /// <summary>Closes the dialog without an answer. Some dialogs treat this like "Cancel".</summary>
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
