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
    const float ScreenMargin = 8;

    Hint? hovered;

    /// <summary>Seconds since the mouse reached the icon. Minus infinity after a click.</summary>
    float hoverSeconds;

    protected override void WhenLate()
    {
        if (Plate is null)
            return;
        if (Hint.Hovered != hovered)
        {
            hovered = Hint.Hovered;
            hoverSeconds = 0;
        }
        if (Input.Down(Input.LeftButton))
            hoverSeconds = float.NegativeInfinity;
        var wasShown = hoverSeconds >= RestSeconds;
        hoverSeconds += Engine.Time.Delta;
        var isShown = hovered is not null && hoverSeconds >= RestSeconds;
        if (isShown && !wasShown)
            ShowBeside(hovered!);
        if (Plate.Owner.ActiveSelf != isShown)
            Plate.Owner.SetActive(isShown);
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
        var (min, max) = CoordinateHelp.GetAreaOn(Canvas!, hint.Box);
        var halfSize = Plate.Size / 2;
        var halfScreen = Canvas!.Box.Size / 2;
        var yBelow = min.Y - Gap - halfSize.Y;
        var fitsBelow = yBelow - halfSize.Y > -halfScreen.Y + ScreenMargin;
        var y = fitsBelow ? yBelow : max.Y + Gap + halfSize.Y;
        var maxX = Math.Max(0, halfScreen.X - halfSize.X - ScreenMargin);
        Plate.LocalPosition = new(Math.Clamp((min.X + max.X) / 2, -maxX, maxX), y, 0);
    }
}
