namespace Ordovan.GameLogic.UI;

/// <summary>The small message dialog. It grows with its text, and can offer "don't ask again".</summary>
[Layout("MessagePanel")]
public sealed class MessagePanel() : MessageDialog("MessagePanel")
{
    const float UsualHeight = 170;
    const float OneLine = 25;
    const float HeightStep = 0.25f;
    const float MostWindow = 2;
    const int UsualLetters = 20;
    const int LettersStep = 10;
    const float MostButton = 1.5f;
    const float ButtonPlace = 91;
    const float ButtonStep = 105;
    const float ButtonHeightStep = 65;
    const float Gap = 8;
    static readonly Vector2 rest = new(450, 250);
    static readonly Vector2 open = new(450, 350);
    static readonly Vector2 button = new(180, 70);

    [Child("hideNode/Bg/No/Text")]
    CText cancelTxt = null!;

    [Child("hideNode/Bg", Optional = true)]
    CanvasRect? bgRectTrans;

    [Child("hideNode/Bg/Yes")]
    CanvasRect ensureTrans = null!;

    [Child("hideNode/Bg/No")]
    CanvasRect cancelTrans = null!;

    [Child("hideNode/Bg/Close")]
    CanvasRect closeTrans = null!;

    [Child("hideNode/Bg/TipToggle", Optional = true)]
    CToggle? mToggleTip;

    bool mAwaysShow;

    /// <summary>
    /// With a single button, closing counts as "Cancel", because the caller has no other way to learn that the player
    /// declined.
    /// </summary>
    protected override bool CloseIsCancel => type != MessageBoxType.OK_CANCEL;

    public override void OnStart()
    {
        base.OnStart();
        mToggleTip?.onValueChanged.Add(OnToggleValueChange);
    }

    public override void UpdatePanel(VarStore varStore)
    {
        base.UpdatePanel(varStore);
        var showTipToggle = varStore.GetBool();
        mAwaysShow = varStore.GetBool();
        mbtnClose.Owner.SetActive(!mAwaysShow);
        Follow(varStore.GetObject() as Func<bool>);
        if (mToggleTip is not null)
        {
            mToggleTip.Owner.SetActive(showTipToggle);
            mToggleTip.Set(Prefs.Get(Content.text, 0) == 1);
        }
        // Reset the size first, so that the text is always measured at the same width.
        ReverseControls();
        ExpandControls();
    }

    public override void OnHide()
    {
        Follow(null);
        base.OnHide();
    }

    public override void OnDestroy()
    {
        Follow(null);
        base.OnDestroy();
    }

    /// <summary>
    /// Closes the dialog as soon as <paramref name="stands"/> returns false, because its question is no longer valid.
    /// </summary>
    void Follow(Func<bool>? stands)
    {
        API.UpdateFrame.Remove(this);
        if (stands is null)
            return;
        API.UpdateFrame.Add(this, _ =>
        {
            if (stands())
                return;
            // Only a question needs an explanation. A notice closes silently.
            if (type == MessageBoxType.OK_CANCEL)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UIQuestionVoid"));
            ClosePanel();
        });
    }

    protected override void ShowCancel(string key) => cancelTxt.text = GetTextOrDefault(key, "UICancel");

    protected override bool ClosePanel()
    {
        if (mAwaysShow)
            return false;
        ReverseControls();
        return base.ClosePanel();
    }

    public void ExpandControls()
    {
        var letters = new[] { okTxt, closeTxt, cancelTxt }.Max(static label => API.UITools.GetStrLength(label.text));
        var buttons = Math.Clamp(1 + (float)(letters - UsualLetters) / LettersStep, 1, MostButton);
        var height = Content.preferredHeight;
        var window = Math.Min(MostWindow, Math.Max(buttons, 1 + (height - UsualHeight) / UsualHeight * HeightStep));
        Content.alignment = height > OneLine ? TextAnchor.MiddleLeft : TextAnchor.MiddleCenter;
        if (bgRectTrans is not null)
            bgRectTrans.SizeDelta = open * window;
        SizeButtons(buttons);
    }

    public void ReverseControls()
    {
        if (bgRectTrans is not null)
            bgRectTrans.SizeDelta = rest;
        Content.alignment = TextAnchor.MiddleCenter;
        SizeButtons(1);
    }

    void SizeButtons(float scale)
    {
        var more = scale - 1;
        ensureTrans.SizeDelta = cancelTrans.SizeDelta = new(button.X * scale, button.Y + more * ButtonHeightStep);
        ensureTrans.AnchoredPosition = ensureTrans.AnchoredPosition with { X = -ButtonPlace - more * ButtonStep };
        cancelTrans.AnchoredPosition = cancelTrans.AnchoredPosition with { X = ButtonPlace + more * ButtonStep };
        closeTrans.SizeDelta = button with { X = button.X * scale };
        // Move the toggle and the text up, so that the taller buttons don't cover them.
        var above = ensureTrans.AnchoredPosition.Y + ensureTrans.SizeDelta.Y + Gap;
        if (mToggleTip is { } toggle)
        {
            toggle.Box.AnchoredPosition = toggle.Box.AnchoredPosition with { Y = above };
            if (toggle.Owner.Active)
                above += toggle.Box.SizeDelta.Y + Gap;
        }
        Content.Box.OffsetMin = Content.Box.OffsetMin with { Y = above };
    }

    /// <summary>
    /// Saves the choice. Features that use the toggle must check it themselves before they ask again.
    /// </summary>
    void OnToggleValueChange(CToggle? toggle)
    {
        if (toggle is null)
            return;
        Prefs.Set(Content.text, toggle.isOn ? 1 : 0);
        Prefs.Save();
    }
}
