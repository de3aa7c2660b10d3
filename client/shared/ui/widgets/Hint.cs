namespace VexaEngine.UI.Extends;

/// <summary>
/// The tooltip of an icon without text. <see cref="HintPlate"/> shows it while the mouse rests on the icon.
/// </summary>
public sealed class Hint : CanvasPart, IEnter, IExit
{
    /// <summary>The key of the tooltip's text.</summary>
    [Saved]
    public string key { get; set; } = "";

    /// <summary>The tooltip's text if there is no key for it, such as a player's name.</summary>
    public string? text { get; set; }

    /// <summary>The tooltip of the icon below the mouse, or null.</summary>
    public static Hint? Hovered { get; private set; }

    static Hint() => StaticState.OnReset(static () => Hovered = null);

    public void OnPointerEnter(PointerData e) => Hovered = this;

    public void OnPointerExit(PointerData e) => Leave();

    protected override void WhenDisabled() => Leave();

    void Leave()
    {
        if (Hovered == this)
            Hovered = null;
    }
}
