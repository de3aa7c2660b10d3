namespace VexaEngine.UI.Extends;

/// <summary>A button that can show its states with sprites from its image's atlas. The layout sets its sound.</summary>
public class CButton : Button
{
    /// <summary>The sound of a button whose action isn't possible yet.</summary>
    public const string RefusedSound = "ui_fx_button_faild";

    /// <summary>How long a button ignores clicks, for example after its <see cref="Meaning"/> has changed.</summary>
    const float IgnoreSeconds = 0.3f;

    /// <summary>The time since which clicks are ignored. This lasts for <see cref="IgnoreSeconds"/>.</summary>
    protected float ignoringSince = float.MinValue;

    [Saved]
    public StateSprites Sprites { get; set; } = new();

    /// <summary>The id of the sound for a click; empty for no sound.</summary>
    [Saved]
    public string ClickSound { get; set; } = "";

    /// <summary>Sent on a click, with the button itself for handlers that serve several buttons.</summary>
    public Signal<CButton> OnCButtonClickEvent { get; } = new();

    /// <summary>
    /// The subject of a click, such as a task, for buttons whose subject can change at any time. Clicks are ignored for
    /// a moment after a change, because the player must first see it.
    /// </summary>
    public object? Meaning
    {
        get;
        set
        {
            if (Equals(field, value))
                return;
            if (field is not null)
                ignoringSince = Time.Now;
            field = value;
        }
    }

    public override bool IsNew => Time.Now - ignoringSince < IgnoreSeconds;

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
            DelegateProxy.Instance.PlayUISound(LooksDisabled ? RefusedSound : ClickSound);
        base.Click();
        OnCButtonClickEvent.Raise(this);
    }

    protected override void WhenDestroyed() => Clicked.Clear();
}
