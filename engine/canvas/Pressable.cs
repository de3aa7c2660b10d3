namespace Engine;

public enum PressLook { Normal, Highlighted, Pressed, Disabled }
/// <summary>How a control shows its state. The engine tints; swapping pictures is up to whoever overrides <see cref="Pressable.Show"/>.</summary>
public enum PressStyle { None, Tint, Swap }

/// <summary>A control that answers the pointer by its look.</summary>
public abstract class Pressable : CanvasPart, IPress, IRelease, IEnter, IExit, ISelect
{
    const float FadeSeconds = 0.08f;
    /// <summary>A little below white at rest, so that there is room to brighten.</summary>
    static readonly Color[] usualTints = [new(0.93f, 0.93f, 0.93f), new(1, 1, 1), new(0.74f, 0.74f, 0.74f), new(0.55f, 0.55f, 0.58f, 0.8f)];

    [Saved] bool interactable = true;
    [Saved] Graphic? target;
    [Saved] PressStyle style = PressStyle.Tint;
    bool inside, pressed, selected;
    PressLook? shown;

    /// <summary>Off: it still catches its touches, but does nothing with them.</summary>
    public bool Interactable
    {
        get => interactable;
        set { if (interactable != value) { interactable = value; Refresh(false); } }
    }
    /// <summary>Off whatever <see cref="Interactable"/> is set to meanwhile: what it began is not over yet.</summary>
    public bool Waits
    {
        get;
        set { if (field != value) { field = value; Refresh(false); } }
    }
    /// <summary>Something is missing for what it does: it looks as if it were off, but a tap still tells what.</summary>
    public bool Lacks
    {
        get;
        set { if (field != value) { field = value; Refresh(false); } }
    }
    /// <summary>What changes its look; the graphic on the same object when none is set.</summary>
    public Graphic? Target { get => target ?? Owner?.Get<Graphic>(); set { target = value; Refresh(true, true); } }
    public PressStyle Style { get => style; set { style = value; Refresh(true, true); } }
    /// <summary>Off for what a key of its own does as well, like the cross of a window.</summary>
    [Saved] public bool TabStop { get; set; } = true;
    /// <summary>One for each <see cref="PressLook"/>; the usual ones when empty.</summary>
    [Saved] public Color[] Tints { get; set; } = [];

    /// <summary>Called when the look changes while the object is active.</summary>
    protected virtual void Show(PressLook look, bool atOnce)
    {
        if (style != PressStyle.Tint || Target is not { } graphic) return;
        var tints = Tints.Length > (int)look ? Tints : usualTints;
        graphic.TintTo(tints[(int)look], atOnce ? 0 : FadeSeconds);
    }

    public virtual void OnPointerDown(PointerData e)
    {
        if (e.Button != PointerButton.Primary) return;
        pressed = true;
        Refresh(false);
    }
    public virtual void OnPointerUp(PointerData e)
    {
        if (e.Button != PointerButton.Primary) return;
        pressed = false;
        Refresh(false);
    }
    public virtual void OnPointerEnter(PointerData e)
    {
        inside = true;
        Refresh(false);
    }
    public virtual void OnPointerExit(PointerData e)
    {
        inside = false;
        Refresh(false);
    }
    public virtual void OnSelect()
    {
        // The mouse shows by itself where it is.
        selected = !Pointers.SelectedByPress;
        Refresh(false);
    }
    public virtual void OnDeselect()
    {
        selected = false;
        Refresh(false);
    }

    private protected override void WhenSwitched()
    {
        if (!Running) (inside, pressed, selected) = (false, false, false);
        base.WhenSwitched();
        Refresh(true, Running);
    }

    void Refresh(bool atOnce, bool always = false)
    {
        if (!Running) { shown = null; return; }
        var look = !interactable || Waits || Lacks ? PressLook.Disabled : pressed && inside ? PressLook.Pressed : inside
            || selected ? PressLook.Highlighted : PressLook.Normal;
        if (shown == look && !always) return;
        shown = look;
        Show(look, atOnce);
    }
}

public class Button : Pressable, IClick, ISubmit
{
    public Signal Clicked { get; } = new();

    /// <summary>Nobody can have seen yet what a tap on it does now.</summary>
    public virtual bool IsNew => false;

    public virtual void OnPointerClick(PointerData e) { if (e.Button == PointerButton.Primary && Running && Interactable && !Waits) Click(); }
    public virtual void OnSubmit() { if (Running && Interactable && !Waits) Click(); }

    /// <summary>A tap, or Enter while selected.</summary>
    protected virtual void Click() => Clicked.Raise();
}
