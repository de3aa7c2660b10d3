namespace Ordovan.Launch.Guide;

// The launcher's message box for questions and errors.
public sealed partial class GuideUI
{
    const float MiddleButtonX = -5;
    const float LeftButtonX = -131;
    const float RightButtonX = 135;
    const float ButtonY = -39;

    SceneObject? uiMessageBox;
    Action? mOkCallback;
    Action? mCancelCallback;

    /// <summary>
    /// Message boxes that wait until the current one is answered. Parts of the start run in parallel and can fail at
    /// the same time.
    /// </summary>
    readonly Queue<Action> waitingBoxes = [];

    /// <summary>The parts of the message box.</summary>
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
            OkBox => Show(text, ok, "SureBtn", cancel: null, cancelTextKey: null, title),
            OkCancelBox => Show(text, ok, "SureBtn", cancel, "CancleBtn", title),
            RetryExitBox => Show(text, ok, "ReTryBtn", cancel, "ExitBtn", title),
            DownloadExitBox => Show(text, ok, "DownLoadBtn", cancel, "ExitBtn", title),
            _ => Show(text, ok, okTextKey: null, cancel, cancelTextKey: null, title),
        };

    /// <summary>Tells the player that the game couldn't start. The only button quits.</summary>
    public void ShowStartFailed()
    {
        waitingBoxes.Clear();
        Close(onAnswered: null);
        Show(
            LaunchInfo.GetUdpateLangage("StartFailed"),
            OnErrorQuit,
            "ExitBtn",
            cancel: null,
            cancelTextKey: null,
            title: ""
        );
    }

    /// <summary>
    /// Shows a message box, if necessary after the current one is answered. A button without a text key is hidden.
    /// </summary>
    SceneObject? Show(string? text, Action? ok, string? okTextKey, Action? cancel, string? cancelTextKey, string title)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        if (uiMessageBox != null)
        {
            waitingBoxes.Enqueue(() => Show(text, ok, okTextKey, cancel, cancelTextKey, title));
            return uiMessageBox;
        }
        uiMessageBox = Copy(LocalDefine.MessageBox);
        if (uiMessageBox == null)
            return null;
        Scenes.Keep(uiMessageBox!);
        if (uiMessageBox!.Get<Canvas>() is { } canvas)
            canvas.SortingOrder = BackgroundOrder + 2;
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
        if (okTextKey is not null && box.Sure is null)
            LogHelper.LogWarning("ShowMBox oBtnOk is null,maybe script not find");
        SetUpButton(
            box.Sure,
            box.SureText,
            okTextKey,
            cancelTextKey is null ? MiddleButtonX : LeftButtonX,
            OkEventHandler
        );
        SetUpButton(box.Cancel, box.CancelText, cancelTextKey, RightButtonX, CancelEventHandler);
        return uiMessageBox;
    }

    static void SetUpButton(Button? button, Label? label, string? textKey, float x, Action onClick)
    {
        if (button is null)
            return;
        button.Owner.SetActive(textKey is not null);
        if (textKey is null)
            return;
        button.Box.AnchoredPosition = new(x, ButtonY);
        if (label is not null)
            label.Text = LaunchInfo.GetUdpateLangage(textKey);
        button.Clicked.Clear();
        button.Clicked.Add(onClick);
    }

    public void OkEventHandler() => Close(mOkCallback);

    public void CancelEventHandler() => Close(mCancelCallback);

    void Close(Action? onAnswered)
    {
        mOkCallback = null;
        mCancelCallback = null;
        // Destroy the box before calling back, because the callback may open the next one.
        DestroyNow(uiMessageBox);
        uiMessageBox = null;
        onAnswered?.Invoke();
        if (uiMessageBox == null && waitingBoxes.TryDequeue(out var next))
            next();
    }
}
