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
        var focusedControl = Pointers.SelectedByKeyboard;
        var isShown = focusedControl is not null && focusedControl.Get<InputField>() is not { Ring: not null };
        if (isShown)
            Surround((CanvasRect)focusedControl!.Transform);
        if (Plate.Owner.ActiveSelf != isShown)
            Plate.Owner.SetActive(isShown);
    }

    void Surround(CanvasRect control)
    {
        var (min, max) = CoordinateHelp.GetAreaOn(Canvas!, control);
        Plate!.LocalPosition = new((min + max) / 2, 0);
        Plate.Size = max - min + new Vector2(2 * Gap);
    }
}
