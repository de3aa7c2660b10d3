namespace Engine;

/// <summary>
/// This key presses the button beside it, while nothing lies over its form: Enter for the usual answer, Escape for the way out.
/// The form is whatever the button lies in.
/// </summary>
public sealed class FormKey : CanvasPart
{
    static readonly List<FormKey> shown = [];

    /// <summary>"enter" or "escape".</summary>
    [Saved] public string on { get; set; } = "enter";

    protected internal override void WhenEnabled() => shown.Add(this);
    protected internal override void WhenDisabled() => shown.Remove(this);

    /// <summary>False when the key has no button now.</summary>
    internal static bool Pressed(string key)
    {
        foreach (var one in shown)
        {
            if (one.on != key || one.Owner.Get<Button>() is not { Interactable: true } button || !one.OnTop) continue;
            button.OnSubmit();
            return true;
        }
        return false;
    }

    bool OnTop
    {
        get
        {
            for (var at = Pointers.At(HitTest.MiddleOf(Owner))?.Transform; at is not null; at = at.Parent)
                if (ReferenceEquals(at, Transform.Parent)) return true;
            return false;
        }
    }
}
