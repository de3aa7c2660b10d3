namespace VexaEngine.UI.Extends;

/// <summary>A golden frame round what the keyboard has reached: Enter presses that. Fields have a ring of their own, and the mouse needs none.</summary>
public sealed class FocusFrame() : TopPlate("FocusFrame")
{
    /// <summary>Between the control and its frame.</summary>
    const float Gap = 4;

    protected override void WhenLate()
    {
        if (Plate is null) return;
        var reached = Pointers.Reached;
        var shown = reached is not null && reached.Get<InputField>() is not { Ring: not null };
        if (shown) Surround((CanvasRect)reached!.Transform);
        if (Plate.Owner.ActiveSelf != shown) Plate.Owner.SetActive(shown);
    }

    void Surround(CanvasRect control)
    {
        var (low, high) = CoordinateHelp.AreaOn(Canvas!, control);
        Plate!.LocalPosition = new((low + high) / 2, 0);
        Plate.Size = high - low + new Vector2(2 * Gap);
    }
}
