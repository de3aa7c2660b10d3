namespace VexaEngine.UI.Extends;

/// <summary>
/// The panel with the tooltip of the icon on which the mouse rests. A click hides it until the mouse returns to the
/// icon.
/// </summary>
public sealed class HintPlate() : TopPlate("HintPlate")
{
    const float RestSeconds = 0.45f;
    const float Margin = 14;
    const float Gap = 6;
    const float Edge = 8;

    Hint? hovered;

    /// <summary>Seconds since the mouse reached the icon. Minus infinity after a click.</summary>
    float hoverSeconds;

    protected override void WhenLate()
    {
        if (Plate is null)
            return;
        if (Hint.Under != hovered)
        {
            hovered = Hint.Under;
            hoverSeconds = 0;
        }
        if (Input.Down(0))
            hoverSeconds = float.NegativeInfinity;
        var wasShown = hoverSeconds >= RestSeconds;
        hoverSeconds += Engine.Time.Delta;
        var shown = hovered is not null && hoverSeconds >= RestSeconds;
        if (shown && !wasShown)
            ShowBeside(hovered!);
        if (Plate.Owner.ActiveSelf != shown)
            Plate.Owner.SetActive(shown);
    }

    /// <summary>
    /// Shows the tooltip below the icon, or above it at the bottom of the screen. Near the left or right edge of the
    /// screen, it is moved inwards.
    /// </summary>
    void ShowBeside(Hint hint)
    {
        var text = Plate!.Find("Text")!.Owner.Get<CText>()!;
        text.text = hint.text ?? DelegateProxy.Instance.OnGetUIString(hint.key) ?? "";
        Plate.Size = Plate.Size with { X = text.PreferredWidth + 2 * Margin };
        var (low, high) = CoordinateHelp.AreaOn(Canvas!, hint.Box);
        var half = Plate.Size / 2;
        var halfScreen = Canvas!.Box.Size / 2;
        var below = low.Y - Gap - half.Y;
        var fitsBelow = below - half.Y > -halfScreen.Y + Edge;
        var y = fitsBelow ? below : high.Y + Gap + half.Y;
        var maxX = Math.Max(0, halfScreen.X - half.X - Edge);
        Plate.LocalPosition = new(Math.Clamp((low.X + high.X) / 2, -maxX, maxX), y, 0);
    }
}
