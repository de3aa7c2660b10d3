namespace Engine;

/// <summary>The state of a control, which decides its look.</summary>
public enum PressLook
{
    Normal,
    Highlighted,
    Pressed,
    Disabled,
}

/// <summary>
/// How a control shows its state. The base class handles only tints. To swap pictures, override <see
/// cref="Pressable.Show"/>.
/// </summary>
public enum PressStyle
{
    /// <summary>The control always looks the same.</summary>
    None,

    /// <summary>The colour of the control changes.</summary>
    Tint,

    /// <summary>The picture of the control changes.</summary>
    Swap,
}

/// <summary>Base class of controls that change their look when they are hovered over, pressed or selected.</summary>
public abstract class Pressable : CanvasPart, IPress, IRelease, IEnter, IExit, ISelect
{
    const float FadeSeconds = 0.08f;

    /// <summary>
    /// The default tints. The normal one is slightly darker than white, so that a highlight can brighten it.
    /// </summary>
    static readonly Color[] defaultTints =
    [
        new(0.93f, 0.93f, 0.93f),
        Colors.White,
        new(0.74f, 0.74f, 0.74f),
        new(0.55f, 0.55f, 0.58f, 0.8f),
    ];

    [Saved]
    bool interactable = true;

    [Saved]
    Graphic? target;

    [Saved]
    PressStyle style = PressStyle.Tint;
    bool isHovered;
    bool isPressed;
    bool isSelected;
    PressLook? shownLook;

    /// <summary>Whether the control reacts to touches. If not, it still catches them.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable != value)
            {
                interactable = value;
                Refresh(atOnce: false);
            }
        }
    }

    /// <summary>
    /// Whether the control is disabled, regardless of <see cref="Interactable"/>, because the action that it started is
    /// still running.
    /// </summary>
    public bool IsBusy
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh(atOnce: false);
            }
        }
    }

    /// <summary>
    /// Whether something is missing for the action. The control looks disabled then, but a tap still tells the player
    /// what is missing.
    /// </summary>
    public bool LooksDisabled
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh(atOnce: false);
            }
        }
    }

    /// <summary>The graphic that shows the state. If none is set, the one on the same object.</summary>
    public Graphic? Target
    {
        get => target ?? Owner?.Get<Graphic>();
        set
        {
            target = value;
            Refresh(atOnce: true, always: true);
        }
    }

    public PressStyle Style
    {
        get => style;
        set
        {
            style = value;
            Refresh(atOnce: true, always: true);
        }
    }

    /// <summary>
    /// Whether Tab selects the control. Turn it off if another key does the same, as for the close button of a window.
    /// </summary>
    [Saved]
    public bool TabStop { get; set; } = true;

    /// <summary>One tint for each <see cref="PressLook"/>. The default tints are used if this is empty.</summary>
    [Saved]
    public Color[] Tints { get; set; } = [];

    /// <summary>
    /// Shows a state of the control. Called when the control is enabled, and when its state, style or target has
    /// changed.
    /// </summary>
    protected virtual void Show(PressLook look, bool atOnce)
    {
        if (style != PressStyle.Tint || Target is not { } graphic)
            return;
        var tints = Tints.Length > (int)look ? Tints : defaultTints;
        graphic.TintTo(tints[(int)look], atOnce ? 0 : FadeSeconds);
    }

    public virtual void OnPointerDown(PointerData e)
    {
        if (e.Button != PointerButton.Primary)
            return;
        isPressed = true;
        Refresh(atOnce: false);
    }

    public virtual void OnPointerUp(PointerData e)
    {
        if (e.Button != PointerButton.Primary)
            return;
        isPressed = false;
        Refresh(atOnce: false);
    }

    public virtual void OnPointerEnter(PointerData e)
    {
        isHovered = true;
        Refresh(atOnce: false);
    }

    public virtual void OnPointerExit(PointerData e)
    {
        isHovered = false;
        Refresh(atOnce: false);
    }

    public virtual void OnSelect()
    {
        // With the mouse no highlight is needed, because the cursor already shows the place.
        isSelected = !Pointers.SelectedByPress;
        Refresh(atOnce: false);
    }

    public virtual void OnDeselect()
    {
        isSelected = false;
        Refresh(atOnce: false);
    }

    private protected override void WhenSwitched()
    {
        if (!Running)
        {
            isHovered = false;
            isPressed = false;
            isSelected = false;
        }
        base.WhenSwitched();
        Refresh(atOnce: true, Running);
    }

    void Refresh(bool atOnce, bool always = false)
    {
        if (!Running)
        {
            shownLook = null;
            return;
        }
        var look = GetLook();
        if (shownLook == look && !always)
            return;
        shownLook = look;
        Show(look, atOnce);
    }

    PressLook GetLook()
    {
        if (!interactable || IsBusy || LooksDisabled)
            return PressLook.Disabled;
        if (isPressed && isHovered)
            return PressLook.Pressed;
        return isHovered || isSelected ? PressLook.Highlighted : PressLook.Normal;
    }
}
