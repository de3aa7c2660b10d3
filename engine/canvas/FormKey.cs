namespace Engine;

/// <summary>
/// A key that presses the button on the same object, unless something covers its form: Enter for the default button,
/// Escape for the close button. The form is the parent object of the button. If a part that opened inside a window has
/// its own Escape button, that one is pressed first.
/// </summary>
public sealed class FormKey : CanvasPart
{
    static readonly List<FormKey> enabledKeys = [];

    /// <summary>
    /// The key: "enter", "escape", "enter,escape" for both, or "back". "back" is Escape too, but the first press only
    /// leaves a text field of the form that isn't empty.
    /// </summary>
    [Saved]
    public string on { get; set; } = "enter";

    protected internal override void WhenEnabled() => enabledKeys.Add(this);

    protected internal override void WhenDisabled() => enabledKeys.Remove(this);

    /// <summary>
    /// Presses the button for a key, and returns whether there was one. A button without listeners isn't pressed, but
    /// still covers those behind it.
    /// </summary>
    /// <param name="field">The text field in which the key was pressed, to press only a button of the same form. Null
    /// for any form.</param>
    public static bool TryPress(string key, SceneObject? field = null)
    {
        // Forms that opened last lie on top, so check them first.
        for (var i = enabledKeys.Count - 1; i >= 0; i--)
        {
            var formKey = enabledKeys[i];
            var leavesFieldFirst = key == "escape" && formKey.on == "back";
            if (!leavesFieldFirst && !formKey.on.Contains(key))
                continue;
            if (formKey.Owner.Get<Button>() is not { Interactable: true } button || !button.Clicked.HasListeners)
                continue;
            if (!formKey.IsOnTop || field is not null && !formKey.IsInForm(field))
                continue;
            if (
                leavesFieldFirst
                && TextInput.Field is { Text: not "" } typedField
                && formKey.IsInForm(typedField.Owner)
            )
                return false;
            button.OnSubmit();
            return true;
        }
        return false;
    }

    bool IsOnTop => IsInForm(Pointers.At(HitTest.MiddleOf(Owner)));

    /// <summary>Returns whether an object lies in the form of this button.</summary>
    bool IsInForm(SceneObject? sceneObject)
    {
        for (var ancestor = sceneObject?.Transform; ancestor is not null; ancestor = ancestor.Parent)
            if (ReferenceEquals(ancestor, Transform.Parent))
                return true;
        return false;
    }
}
