namespace Ordovan.Launch.Guide;

/// <summary>The launcher's questions and errors.</summary>
public sealed partial class GuideUI
{
    const float Middle = -5, Left = -131, Right = 135, Line = -39;

    SceneObject? uiMessageBox;
    Action? mOkCallback, mCancelCallback;
    /// <summary>Parts of the start that run side by side may fail together: each question waits for the answer to the one before.</summary>
    readonly Queue<Action> waiting = [];

    [Layout("MessageBox")]
    sealed class Box
    {
        [Child("tip", Optional = true)] public Label? Tip;
        [Child("title", Optional = true)] public Label? Title;
        [Child("content", Optional = true)] public Label? Content;
        [Child("sure", Optional = true)] public Button? Sure;
        [Child("sure/Label", Optional = true)] public Label? SureText;
        [Child("cancel", Optional = true)] public Button? Cancel;
        [Child("cancel/Label", Optional = true)] public Label? CancelText;
    }

    /// <summary>The kinds of box: 1 sure, 2 sure and cancel, 3 again and exit, 4 download and exit.</summary>
    /// <returns>Null when there is nothing to say or no layout to say it with.</returns>
    public SceneObject? ShowMBox(int type, string? text, Action? ok = null, Action? cancel = null, string title = "") => type switch
    {
        1 => Show(text, ok, "SureBtn", null, null, title),
        2 => Show(text, ok, "SureBtn", cancel, "CancleBtn", title),
        3 => Show(text, ok, "ReTryBtn", cancel, "ExitBtn", title),
        4 => Show(text, ok, "DownLoadBtn", cancel, "ExitBtn", title),
        _ => Show(text, ok, null, cancel, null, title),
    };

    /// <summary>The start broke down: all that is left is to quit.</summary>
    public void ShowStartFailed()
    {
        waiting.Clear();
        Close(null);
        Show(LaunchInfo.GetUdpateLangage("StartFailed"), OnErrorQuit, "ExitBtn", null, null, "");
    }

    SceneObject? Show(string? text, Action? ok, string? okWord, Action? cancel, string? cancelWord, string title)
    {
        if (string.IsNullOrEmpty(text)) return null;
        if (uiMessageBox != null)
        {
            waiting.Enqueue(() => Show(text, ok, okWord, cancel, cancelWord, title));
            return uiMessageBox;
        }
        uiMessageBox = Copy(LocalDefine.MessageBox);
        if (uiMessageBox == null) return null;
        Scenes.Keep(uiMessageBox!);
        if (uiMessageBox!.Get<Canvas>() is { } canvas) canvas.SortingOrder = Above + 2;
        var box = new Box();
        Layouts.Bind(box, uiMessageBox!);
        if (box.Tip is { } tip) tip.Text = LaunchInfo.GetUdpateLangage("title");
        if (box.Title is { } head && title.Length > 0) head.Text = title;
        if (box.Content is { } content) content.Text = text.Replace("[n]", "\n");
        (mOkCallback, mCancelCallback) = (ok, cancel);
        if (okWord is not null && box.Sure is null) LogHelper.LogWarning("ShowMBox oBtnOk is null,maybe script not find");
        SetUp(box.Sure, box.SureText, okWord, cancelWord is null ? Middle : Left, OkEventHandler);
        SetUp(box.Cancel, box.CancelText, cancelWord, Right, CancelEventHandler);
        return uiMessageBox;
    }

    static void SetUp(Button? button, Label? label, string? word, float x, Action click)
    {
        if (button is null) return;
        button.Owner.SetActive(word is not null);
        if (word is null) return;
        button.Box.AnchoredPosition = new(x, Line);
        if (label is not null) label.Text = LaunchInfo.GetUdpateLangage(word);
        button.Clicked.Clear();
        button.Clicked.Add(click);
    }

    public void OkEventHandler() => Close(mOkCallback);
    public void CancelEventHandler() => Close(mCancelCallback);

    void Close(Action? answer)
    {
        (mOkCallback, mCancelCallback) = (null, null);
        // Gone before the answer runs: that may open the next box.
        DestroyNow(uiMessageBox);
        uiMessageBox = null;
        answer?.Invoke();
        if (uiMessageBox == null && waiting.TryDequeue(out var next)) next();
    }
}
