namespace Engine;

/// <summary>Escape presses the button beside it, while a click could reach that: the way out of a form.</summary>
public sealed class CancelKey : CanvasPart
{
    static readonly List<CancelKey> shown = [];

    protected internal override void WhenEnabled() => shown.Add(this);
    protected internal override void WhenDisabled() => shown.Remove(this);

    /// <summary>False when no such button can be reached.</summary>
    internal static bool Pressed()
    {
        foreach (var key in shown)
        {
            if (key.Owner.Get<Button>() is not { Interactable: true } button || Pointers.Above<IClick>(Pointers.At(HitTest.MiddleOf(key.Owner))) != key.Owner) continue;
            button.OnSubmit();
            return true;
        }
        return false;
    }
}
