namespace Ordovan.Launch.Guide;

// The launcher's message box for questions and errors.
public sealed partial class GuideUI
{
    const float Middle = -5;
    const float Left = -131;
    const float Right = 135;
    const float Line = -39;

    SceneObject? uiMessageBox;
    Action? mOkCallback;
    Action? mCancelCallback;

    /// <summary>
    /// Message boxes that wait until the current one is answered. Parts of the start run in parallel and can fail at
    /// the same time.
    /// </summary>
    readonly Queue<Action> waiting = [];

    [Layout("MessageBox")]
    sealed class Box
    {
        [Child("tip", Optional = true)]
        public Label? Tip;

        [Child("title", Optional = true)]
        public Label? Title;

        [Child("content", Optional = true)]
        public Label? Content;

        [Child("sure", Optional = true)]
        public Button? Sure;

        [Child("sure/Label", Optional = true)]
        public Label? SureText;

        [Child("cancel", Optional = true)]
        public Button? Cancel;

        [Child("cancel/Label", Optional = true)]
        public Label? CancelText;
    }

    // The types of message box, by their buttons.
    public const int OkBox = 1;
    public const int OkCancelBox = 2;
    public const int RetryExitBox = 3;
    public const int DownloadExitBox = 4;

    /// <summary>
    /// Shows a message box with the buttons of this type. If another one is open, the new one waits until that is
    /// answered.
    /// </summary>
    /// <returns>The message box that is open now, or null if the text is empty or the layout is missing.</returns>
    public SceneObject? ShowMBox(int type, string? text, Action? ok = null, Action? cancel = null, string title = "") =>
        type switch
        {
            OkBox => Show(text, ok, "SureBtn", null, null, title),
            OkCancelBox => Show(text, ok, "SureBtn", cancel, "CancleBtn", title),
            RetryExitBox => Show(text, ok, "ReTryBtn", cancel, "ExitBtn", title),
            DownloadExitBox => Show(text, ok, "DownLoadBtn", cancel, "ExitBtn", title),
            _ => Show(text, ok, null, cancel, null, title),
        };

    /// <summary>Tells the player that the game couldn't start. The only button quits.</summary>
    public void ShowStartFailed()
    {
        waiting.Clear();
        Close(null);
        Show(LaunchInfo.GetUdpateLangage("StartFailed"), OnErrorQuit, "ExitBtn", null, null, "");
    }

    SceneObject? Show(string? text, Action? ok, string? okWord, Action? cancel, string? cancelWord, string title)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        if (uiMessageBox != null)
        {
            waiting.Enqueue(() => Show(text, ok, okWord, cancel, cancelWord, title));
            return uiMessageBox;
        }
        uiMessageBox = Copy(LocalDefine.MessageBox);
        if (uiMessageBox == null)
            return null;
        Scenes.Keep(uiMessageBox!);
        if (uiMessageBox!.Get<Canvas>() is { } canvas)
            canvas.SortingOrder = Above + 2;
        var box = new Box();
        Layouts.Bind(box, uiMessageBox!);
        if (box.Tip is { } tip)
            tip.Text = LaunchInfo.GetUdpateLangage("title");
        if (box.Title is { } head && title.Length > 0)
            head.Text = title;
        if (box.Content is { } content)
            content.Text = text.Replace("[n]", "\n");
        mOkCallback = ok;
        mCancelCallback = cancel;
        if (okWord is not null && box.Sure is null)
            LogHelper.LogWarning("ShowMBox oBtnOk is null,maybe script not find");
        SetUp(box.Sure, box.SureText, okWord, cancelWord is null ? Middle : Left, OkEventHandler);
        SetUp(box.Cancel, box.CancelText, cancelWord, Right, CancelEventHandler);
        return uiMessageBox;
    }

    static void SetUp(Button? button, Label? label, string? word, float x, Action click)
    {
        if (button is null)
            return;
        button.Owner.SetActive(word is not null);
        if (word is null)
            return;
        button.Box.AnchoredPosition = new(x, Line);
        if (label is not null)
            label.Text = LaunchInfo.GetUdpateLangage(word);
        button.Clicked.Clear();
        button.Clicked.Add(click);
    }

    public void OkEventHandler() => Close(mOkCallback);

    public void CancelEventHandler() => Close(mCancelCallback);

    void Close(Action? answer)
    {
        mOkCallback = null;
        mCancelCallback = null;
        // Destroy the box before calling back, because the callback may open the next one.
        DestroyNow(uiMessageBox);
        uiMessageBox = null;
        answer?.Invoke();
        if (uiMessageBox == null && waiting.TryDequeue(out var next))
            next();
    }
}
