namespace Engine;

/// <summary>
/// This key presses the button beside it, while nothing lies over its form: Enter for the usual answer, Escape for the way out.
/// The form is whatever the button lies in. A part that opens within a window has its own way out, which comes first.
/// </summary>
public sealed class FormKey : CanvasPart
{
    static readonly List<FormKey> shown = [];

    /// <summary>
    /// "enter", "escape", both as "enter,escape", or "back": Escape too, but it first leaves the field of the form
    /// that holds what the player typed.
    /// </summary>
    [Saved] public string on { get; set; } = "enter";

    protected internal override void WhenEnabled() => shown.Add(this);
    protected internal override void WhenDisabled() => shown.Remove(this);

    /// <summary>False when the key has no button now. One that nobody listens to only covers what lies behind it.</summary>
    /// <param name="field">It was pressed in this field, and answers for its form alone.</param>
    public static bool Pressed(string key, SceneObject? field = null)
    {
        // What opened last lies on top.
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            var one = shown[i];
            var back = key == "escape" && one.on == "back";
            if (!back && !one.on.Contains(key) || one.Owner.Get<Button>() is not { Interactable: true } button || !button.Clicked.HasListeners || !one.OnTop
                || field is not null && !one.Holds(field)) continue;
            if (back && TextInput.Field is { Text: not "" } typed && one.Holds(typed.Owner)) return false;
            button.OnSubmit();
            return true;
        }
        return false;
    }

    bool OnTop => Holds(Pointers.At(HitTest.MiddleOf(Owner)));

    /// <summary>Whether it lies in the form.</summary>
    bool Holds(SceneObject? o)
    {
        for (var at = o?.Transform; at is not null; at = at.Parent)
            if (ReferenceEquals(at, Transform.Parent)) return true;
        return false;
    }
}
