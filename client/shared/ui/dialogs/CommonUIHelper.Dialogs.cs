namespace Ordovan.GameLogic.UI;

// Functions that show questions, tips, waiting screens and loading screens.
public sealed partial class CommonUIHelper
{
    /// <summary>
    /// Shows a message or a question. It replaces the one on screen, whose callbacks never run, unless that one must be
    /// read.
    /// </summary>
    /// <param name="text">The text itself, not its key.</param>
    /// <param name="cancelCall">In a dialog with a single button, it runs when the player closes the dialog without
    /// using that button.</param>
    /// <param name="confrContent">The key of the confirm button's text, or empty for the usual text.</param>
    /// <param name="cancelContent">The key of the cancel button's text, or empty for the usual text.</param>
    /// <param name="titleContent">The key of the title, or empty for the usual title.</param>
    /// <param name="showTipToggle">Not in use: whether to offer "don't ask again". The choice is saved as a preference
    /// whose key is the text of the message.</param>
    /// <param name="alwaysShow">Whether the player can't close the dialog, not even with an answer.</param>
    /// <param name="isValid">Returns whether the message is still valid. The dialog closes by itself when it
    /// isn't.</param>
    /// <param name="mustBeRead">Whether only another message of this kind can replace this one. This is for errors after
    /// which the player can't go on, and would otherwise not know why.</param>
    /// <returns>False if the player must read another message first, so that this one was dropped.</returns>
    public bool ShowMsgBox(
        string text,
        MessageBoxType type = MessageBoxType.OK,
        MessageDialog.MsgOkCallBack? okCall = null,
        VarStore? okParams = null,
        MessageDialog.MsgOkCallBack? cancelCall = null,
        VarStore? cancelParams = null,
        string confrContent = "",
        string cancelContent = "",
        string titleContent = "",
        bool showTipToggle = false,
        bool alwaysShow = false,
        Func<bool>? isValid = null,
        bool mustBeRead = false
    ) =>
        !string.IsNullOrEmpty(text)
        && EnsureRunning(MessageBox)
        && MessageBox.ShowMsgPanel(
            new(
                text,
                type,
                okCall,
                okParams,
                cancelCall,
                cancelParams,
                confrContent,
                cancelContent,
                titleContent,
                showTipToggle,
                alwaysShow,
                isValid,
                mustBeRead
            )
        );

    /// <summary>Shows a dialog for long texts. Closing it without an answer counts as "Cancel".</summary>
    public void ShowBigMsgBox(
        string text,
        MessageBoxType type = MessageBoxType.OK,
        MessageDialog.MsgOkCallBack? okCall = null,
        VarStore? okParams = null,
        MessageDialog.MsgOkCallBack? cancelCall = null,
        VarStore? cancelParams = null,
        string confrContent = "",
        string cancelContent = "",
        string titleContent = ""
    )
    {
        if (!string.IsNullOrEmpty(text) && EnsureRunning(BigMessageBox))
            BigMessageBox.ShowMsgPanel(
                new(text, type, okCall, okParams, cancelCall, cancelParams, confrContent, cancelContent, titleContent)
            );
    }

    /// <summary>Closes the dialog for long texts without an answer, if it is open.</summary>
    public void CloseBigMsgBox()
    {
        if (CommonUIService.StateRunning<BigMessagePanelService>())
            CommonUIService.Stop<BigMessagePanelService>();
    }

    /// <summary>Shows a line of text that floats up and fades out.</summary>
    /// <param name="type">Ignored: the line is always a text.</param>
    /// <param name="ServerMsg">Whether the server sent the text. Such texts are shown again even if they are still on
    /// screen.</param>
    public void ShowSystemText(string strContext, SystemType type = SystemType.Text, bool ServerMsg = false)
    {
        if (EnsureRunning(SystemTips))
            SystemTips.ShowSystemText(strContext, SystemType.Text, ServerMsg);
    }

    /// <summary>
    /// Blocks all input until the panel is closed. Most types of panel also close after the given time.
    /// </summary>
    /// <param name="iTime">The time in seconds.</param>
    public void OpenWaitPanel(
        int iTime,
        SystemWaitPanel.PANEL_TYPE ePanelType,
        string strTips = "",
        Action? fnTimeOut = null
    )
    {
        if (EnsureRunning(SystemWait))
            SystemWait.SetWaitPanel(iTime, ePanelType, strTips, fnTimeOut);
    }

    /// <summary>
    /// Restarts the timeout after a sign of progress, so that a slow server isn't mistaken for a silent one.
    /// </summary>
    public void RestartWaitTimeout() => SystemWait?.RestartTimeout();

    public void CloseWaitPanel()
    {
        // The panel may already be closed, because code that waits for several answers calls this after each of them.
        if (SystemWait?.Status != ServiceBaseManager.Stoped)
            SystemWait?.Stop();
    }

    /// <summary>Covers the scene with the loading screen.</summary>
    public void StartLoading()
    {
        if (EnsureRunning(Loading))
            Loading.ActiveLoading();
    }

    /// <summary>Updates the progress on the loading screen, if that is open.</summary>
    public void LoadProgress(float cur, float total)
    {
        if (Loading?.Status == ServiceBaseManager.Running)
            Loading.Progress(cur, total);
    }

    /// <summary>Hides the loading screen as soon as the scene below it can be drawn.</summary>
    public void StopLoading()
    {
        if (Loading?.Status == ServiceBaseManager.Running)
            Loading.UnActiveLoading();
    }

    // ---------- selection dialogs with two to four choices

    public void ShowSelUI(
        string title1,
        Action? u1,
        bool bRedPoint1,
        string title2,
        Action? u2,
        bool bRedPoint2,
        string? title3 = null,
        Action? u3 = null,
        bool bRedPoint3 = false,
        string? title4 = null,
        Action? u4 = null,
        bool bRedPoint4 = false
    )
    {
        if (string.IsNullOrEmpty(title1) || u1 is null || string.IsNullOrEmpty(title2) || u2 is null)
            return;
        ShowChoices(
            new(title1, u1, bRedPoint1),
            new(title2, u2, bRedPoint2),
            ChoiceOf(title3, u3, bRedPoint3),
            ChoiceOf(title4, u4, bRedPoint4)
        );

        static UISelCellData? ChoiceOf(string? title, Action? act, bool hasRedPoint) =>
            title is null || act is null ? null : new(title, act, hasRedPoint);
    }

    void ShowChoices(params ReadOnlySpan<UISelCellData?> choices)
    {
        if (EnsureRunning(UISelPanelSvr))
            UISelPanelSvr.ShowSelPanel(choices.ToArray().OfType<UISelCellData>());
    }
}
