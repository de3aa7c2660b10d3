namespace VexaEngine.UI.Extends;

/// <summary>
/// A golden frame around the control that the player has reached with the keyboard, and that Enter would press. Input
/// fields with a ring of their own don't get the frame.
/// </summary>
public sealed class FocusFrame() : TopPlate("FocusFrame")
{
    /// <summary>The distance between the control and its frame.</summary>
    const float Gap = 4;

    protected override void WhenLate()
    {
        if (Plate is null)
            return;
        var reached = Pointers.SelectedByKeyboard;
        var shown = reached is not null && reached.Get<InputField>() is not { Ring: not null };
        if (shown)
            Surround((CanvasRect)reached!.Transform);
        if (Plate.Owner.ActiveSelf != shown)
            Plate.Owner.SetActive(shown);
    }

    void Surround(CanvasRect control)
    {
        var (low, high) = CoordinateHelp.AreaOn(Canvas!, control);
        Plate!.LocalPosition = new((low + high) / 2, 0);
        Plate.Size = high - low + new Vector2(2 * Gap);
    }
}
