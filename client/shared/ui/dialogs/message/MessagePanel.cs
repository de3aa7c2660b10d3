namespace Ordovan.GameLogic.UI;

/// <summary>The small message dialog. It grows with its text, and can offer "don't ask again".</summary>
[Layout("MessagePanel")]
public sealed class MessagePanel : MessageDialog
{
    const float UsualTextHeight = 170;
    const float LineHeight = 25;

    /// <summary>The share by which the window grows when the text is twice as high as usual.</summary>
    const float HeightStep = 0.25f;

    const float MaxWindowScale = 2;
    const int UsualLetters = 20;

    /// <summary>
    /// The number of letters beyond the usual ones that would double the buttons' width if it had no maximum.
    /// </summary>
    const int LettersStep = 10;

    const float MaxButtonScale = 1.5f;
    const float ButtonX = 91;

    // How far the buttons would move apart and grow in height if their width doubled.
    const float ButtonXStep = 105;
    const float ButtonHeightStep = 65;

    const float Gap = 8;
    static readonly Vector2 smallestSize = new(450, 250);
    static readonly Vector2 openSize = new(450, 350);
    static readonly Vector2 buttonSize = new(180, 70);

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

    public override void UpdatePanel(MessageRequest request)
    {
        base.UpdatePanel(request);
        mAwaysShow = request.AlwaysShows;
        mbtnClose.Owner.SetActive(!mAwaysShow);
        CloseWhenInvalid(request.IsValid);
        if (mToggleTip is not null)
        {
            mToggleTip.Owner.SetActive(request.HasTipToggle);
            mToggleTip.Set(Prefs.Get(Content.text, fallback: false));
        }
        // Reset the size first, so that the text is always measured at the same width.
        ReverseControls();
        ExpandControls();
    }

    public override void OnHide()
    {
        CloseWhenInvalid(isValid: null);
        base.OnHide();
    }

    public override void OnDestroy()
    {
        CloseWhenInvalid(isValid: null);
        base.OnDestroy();
    }

    /// <summary>
    /// Checks in every frame whether the message is still valid, and closes the dialog when it isn't.
    /// </summary>
    /// <param name="isValid">Returns whether the message is still valid. Null ends the check.</param>
    void CloseWhenInvalid(Func<bool>? isValid)
    {
        API.UpdateFrame.Remove(this);
        if (isValid is null)
            return;
        API.UpdateFrame.Add(this, _ =>
        {
            if (isValid())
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

    /// <summary>Enlarges the window for a long text, and the buttons for long labels.</summary>
    public void ExpandControls()
    {
        var letters = new[] { okTxt, closeTxt, cancelTxt }.Max(static label => API.UITools.GetStrLength(label.text));
        var buttonScale = Math.Clamp(1 + (float)(letters - UsualLetters) / LettersStep, 1, MaxButtonScale);
        var textHeight = Content.preferredHeight;
        var scaleForText = 1 + (textHeight - UsualTextHeight) / UsualTextHeight * HeightStep;
        var windowScale = Math.Min(MaxWindowScale, Math.Max(buttonScale, scaleForText));
        Content.alignment = textHeight > LineHeight ? TextAnchor.MiddleLeft : TextAnchor.MiddleCenter;
        if (bgRectTrans is not null)
            bgRectTrans.SizeDelta = openSize * windowScale;
        SizeButtons(buttonScale);
    }

    /// <summary>Restores the smallest size of the window and the usual size of the buttons.</summary>
    public void ReverseControls()
    {
        if (bgRectTrans is not null)
            bgRectTrans.SizeDelta = smallestSize;
        Content.alignment = TextAnchor.MiddleCenter;
        SizeButtons(scale: 1);
    }

    void SizeButtons(float scale)
    {
        var growth = scale - 1;
        var size = new Vector2(buttonSize.X * scale, buttonSize.Y + growth * ButtonHeightStep);
        var x = ButtonX + growth * ButtonXStep;
        ensureTrans.SizeDelta = size;
        ensureTrans.AnchoredPosition = ensureTrans.AnchoredPosition with { X = -x };
        cancelTrans.SizeDelta = size;
        cancelTrans.AnchoredPosition = cancelTrans.AnchoredPosition with { X = x };
        closeTrans.SizeDelta = buttonSize with { X = buttonSize.X * scale };

        // Move the toggle and the text up, so that the taller buttons don't cover them.
        var bottom = ensureTrans.AnchoredPosition.Y + ensureTrans.SizeDelta.Y + Gap;
        if (mToggleTip is { } toggle)
        {
            toggle.Box.AnchoredPosition = toggle.Box.AnchoredPosition with { Y = bottom };
            if (toggle.Owner.Active)
                bottom += toggle.Box.SizeDelta.Y + Gap;
        }
        Content.Box.OffsetMin = Content.Box.OffsetMin with { Y = bottom };
    }

    /// <summary>
    /// Saves the choice "don't ask again". A feature that offers it must check it itself before it asks again.
    /// </summary>
    void OnToggleValueChange(CToggle? toggle)
    {
        if (toggle is null)
            return;
        Prefs.Set(Content.text, toggle.isOn);
        Prefs.Save();
    }
}
