namespace Engine;

/// <summary>
/// This key presses the button beside it, while a click could reach that: Enter for the usual answer of a form, Escape for the
/// way out of it.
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
            if (one.on != key || one.Owner.Get<Button>() is not { Interactable: true } button || Pointers.Above<IClick>(Pointers.At(HitTest.MiddleOf(one.Owner))) != one.Owner) continue;
            button.OnSubmit();
            return true;
        }
        return false;
    }
}
