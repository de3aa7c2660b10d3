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

    Hint? at;
    float rested;

    protected override void WhenLate()
    {
        if (Plate is null)
            return;
        if (Hint.Under != at)
            (at, rested) = (Hint.Under, 0);
        if (Input.Down(0))
            rested = float.NegativeInfinity;
        var before = rested;
        rested += Engine.Time.Delta;
        if (at is not null && before < RestSeconds && rested >= RestSeconds)
            ShowBeside(at);
        var shown = at is not null && rested >= RestSeconds;
        if (Plate.Owner.ActiveSelf != shown)
            Plate.Owner.SetActive(shown);
    }

    /// <summary>
    /// Shows the tooltip below the icon, or above it at the bottom of the screen. It never extends beyond the screen's
    /// sides.
    /// </summary>
    void ShowBeside(Hint hint)
    {
        var text = Plate!.Find("Text")!.Owner.Get<CText>()!;
        text.text = hint.text ?? DelegateProxy.Instance.OnGetUIString(hint.key) ?? "";
        Plate.Size = Plate.Size with { X = text.PreferredWidth + 2 * Margin };
        var (low, high) = CoordinateHelp.AreaOn(Canvas!, hint.Box);
        var half = Plate.Size / 2;
        var room = Canvas!.Box.Size / 2;
        var below = low.Y - Gap - half.Y;
        var y = below - half.Y > -room.Y + Edge ? below : high.Y + Gap + half.Y;
        var side = Math.Max(0, room.X - half.X - Edge);
        Plate.LocalPosition = new(Math.Clamp((low.X + high.X) / 2, -side, side), y, 0);
    }
}
