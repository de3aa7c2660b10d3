namespace VexaEngine.UI.Extends;

/// <summary>
/// The names of the sprites for a control's states. In its normal state, the control gets back the sprite that it had
/// before, or one that code has set in the meantime.
/// </summary>
public sealed class StateSprites
{
    public string Highlighted = "";
    public string Pressed = "";
    public string Disabled = "";

    /// <summary>
    /// Whether the control is a selected tab. Its sprite then doesn't change when the pointer is over it or presses it.
    /// </summary>
    public bool Chosen;

    string normalSprite = "";
    string stateSprite = "";

    public bool Any => Highlighted != "" || Pressed != "" || Disabled != "";

    public void Show(CImage image, PressLook look)
    {
        if (stateSprite == "" || image.CurSpriteName != stateSprite)
            normalSprite = image.CurSpriteName == image.SpriteName ? "" : image.CurSpriteName;
        var next = look switch
        {
            PressLook.Disabled => Disabled,
            _ when Chosen => "",
            PressLook.Highlighted => Highlighted,
            PressLook.Pressed => Pressed,
            _ => "",
        };
        if (next == "" && stateSprite == "")
            return;
        stateSprite = next;
        image.ChangeSprite(next != "" ? next : normalSprite);
    }
}

/// <summary>A button that can show its states with sprites from its image's atlas. The layout sets its sound.</summary>
public class CButton : Button
{
    /// <summary>The sound of a button whose action isn't possible yet.</summary>
    public const string Refused = "ui_fx_button_faild";

    /// <summary>How long a button ignores clicks after its <see cref="Meaning"/> has changed.</summary>
    const float NewSeconds = 0.3f;

    /// <summary>The time from which on clicks are ignored, for as long as <see cref="NewSeconds"/> says.</summary>
    protected float newSince = float.MinValue;

    [Saved]
    public StateSprites Sprites { get; set; } = new();

    [Saved]
    public string ClickSound { get; set; } = "";

    /// <summary>Sent on a click, with the button itself for handlers that serve several buttons.</summary>
    public Signal<CButton> OnCButtonClickEvent { get; } = new();

    /// <summary>
    /// What a click refers to, for buttons where this can change at any time. Clicks are ignored for a moment after a
    /// change, because the player must first see it.
    /// </summary>
    public object? Meaning
    {
        get;
        set
        {
            if (Equals(field, value))
                return;
            if (field is not null)
                newSince = Time.Now;
            field = value;
        }
    }

    public override bool IsNew => Time.Now - newSince < NewSeconds;

    public override void OnPointerClick(PointerData e)
    {
        if (!IsNew)
            base.OnPointerClick(e);
    }

    protected override void Show(PressLook look, bool atOnce)
    {
        if (Style == PressStyle.Swap && Target is CImage m_cImage)
            Sprites.Show(m_cImage, look);
        else
            base.Show(look, atOnce);
    }

    protected override void Click()
    {
        if (ClickSound != "")
            DelegateProxy.Instance.PlayUISound(LooksDisabled ? Refused : ClickSound);
        base.Click();
        OnCButtonClickEvent.Raise(this);
    }

    protected override void WhenDestroyed() => Clicked.Clear();
}

/// <summary>
/// A button that appears where the player has just clicked: behind a new window, or in the place of another button. It
/// ignores clicks for a moment, because the second half of a double-click isn't meant for it.
/// </summary>
public sealed class LateButton : CButton
{
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        newSince = Time.Now;
    }

    /// <summary>
    /// Handles a click. The button behind a window works like Escape if it has no other action, but not while there is
    /// text in an input field, which would be lost.
    /// </summary>
    protected override void Click()
    {
        base.Click();
        if (Clicked.HasListeners || Owner.Get<FormKey>() is null)
            return;
        var fields = new List<InputField>();
        Transform.Parent?.Owner.ListBelow(fields, inactiveToo: false);
        if (!fields.Exists(static field => field.Kind == TypedKind.Any && field.Text != ""))
            FormKey.TryPress("escape");
    }
}

/// <summary>A button for values that change in small steps. It repeats its click while it is held.</summary>
public sealed class RepeatButton : CButton
{
    /// <summary>How long the player must hold the button before it repeats its click.</summary>
    const float FirstSeconds = 0.35f;

    /// <summary>The time between two repeated clicks.</summary>
    const float NextSeconds = 0.06f;

    /// <summary>The time of the next repeated click.</summary>
    float next = float.MaxValue;

    /// <summary>Whether the button has repeated its click since the player pressed it.</summary>
    bool repeated;

    public override void OnPointerDown(PointerData e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Primary)
            return;
        next = Time.Now + FirstSeconds;
        repeated = false;
    }

    public override void OnPointerUp(PointerData e)
    {
        base.OnPointerUp(e);
        next = float.MaxValue;
    }

    public override void OnPointerExit(PointerData e)
    {
        base.OnPointerExit(e);
        next = float.MaxValue;
    }

    public override void OnPointerClick(PointerData e)
    {
        if (!repeated)
            base.OnPointerClick(e);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        next = float.MaxValue;
    }

    protected override void WhenFrame()
    {
        if (Time.Now < next || !Interactable || IsBusy)
            return;
        next = Time.Now + NextSeconds;
        repeated = true;
        Clicked.Raise();
    }
}

/// <summary>A button that reports when it is pressed and when it is released.</summary>
public sealed class CPressButton : CButton
{
    /// <summary>Sent with true when the button is pressed, and with false when it is released.</summary>
    public Signal<bool> onPress { get; } = new();

    public override void OnPointerDown(PointerData e)
    {
        base.OnPointerDown(e);
        onPress.Raise(true);
    }

    public override void OnPointerUp(PointerData e)
    {
        base.OnPointerUp(e);
        onPress.Raise(false);
    }
}

/// <summary>Not in use. A button that reports once when it has been held for a while.</summary>
public sealed class CPressTimeButton : CanvasPart, IPress, IRelease, IExit
{
    /// <summary>How many seconds the player must hold the button.</summary>
    [Saved]
    public float delay { get; set; } = 0.2f;

    bool isDown;
    bool doPressEvent;
    float lastIsDownTime;

    public Signal onClickDown { get; } = new();

    /// <summary>Sent once when the player has held the button for long enough.</summary>
    public Signal onPress { get; } = new();

    /// <summary>Sent when the player releases the button.</summary>
    public Signal onCUp { get; } = new();

    public void OnPointerDown(PointerData e)
    {
        isDown = true;
        lastIsDownTime = Time.Now;
        onClickDown.Raise();
    }

    public void OnPointerUp(PointerData e)
    {
        isDown = doPressEvent = false;
        onCUp.Raise();
    }

    public void OnPointerExit(PointerData e) => isDown = doPressEvent = false;

    protected override void WhenFrame()
    {
        if (!isDown || doPressEvent || Time.Now - lastIsDownTime <= delay)
            return;
        lastIsDownTime = Time.Now;
        doPressEvent = true;
        onPress.Raise();
    }
}
