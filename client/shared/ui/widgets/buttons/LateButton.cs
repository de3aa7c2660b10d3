namespace VexaEngine.UI.Extends;

/// <summary>
/// A button that appears where the player has just clicked: behind a new window, or in the place of another button. It
/// ignores clicks for a moment, because the second half of a double-click isn't meant for it.
/// </summary>
public sealed class LateButton : CButton
{
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        ignoringSince = Time.Now;
    }

    /// <summary>
    /// Handles a click. The button behind a window works like Escape if it has no other action, but not while there is
    /// text in an input field, which would be lost.
    /// </summary>
    protected override void Click()
    {
        base.Click();
        if (Clicked.HasListeners || Owner.Get<FormKey>() is null)
            return;
        var fields = new List<InputField>();
        Transform.Parent?.Owner.ListBelow(fields, inactiveToo: false);
        if (!fields.Exists(static field => field.Kind == TypedKind.Any && field.Text != ""))
            FormKey.TryPress("escape");
    }
}
