namespace VexaEngine.UI.Extends;

/// <summary>A button that reports when it is pressed and when it is released.</summary>
public sealed class CPressButton : CButton
{
    /// <summary>Sent with true when the button is pressed, and with false when it is released.</summary>
    public Signal<bool> onPress { get; } = new();

    public override void OnPointerDown(PointerData e)
    {
        base.OnPointerDown(e);
        onPress.Raise(true);
    }

    public override void OnPointerUp(PointerData e)
    {
        base.OnPointerUp(e);
        onPress.Raise(false);
    }
}
