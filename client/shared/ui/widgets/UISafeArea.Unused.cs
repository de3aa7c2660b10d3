namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. Moves its rectangle inwards on devices whose screen has rounded corners or a notch, according to a list
/// in the configuration.
/// </summary>
public sealed class UISafeArea : CanvasPart
{
    public void Refresh()
    {
        if (!Config.TryGetAdaptation(Host.Model, out var inset))
            return;
        var x = Box.AnchoredPosition.X;
        var y = Box.AnchoredPosition.Y;
        Box.AnchoredPosition = new(x > 0 ? x - inset.X : x + inset.X, y > 0 ? y - inset.Y : y + inset.Y);
    }

    protected override void WhenCreated() => Refresh();
}
