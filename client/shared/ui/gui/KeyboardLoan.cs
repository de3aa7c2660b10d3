namespace Ordovan.Core.UI;

/// <summary>Takes the keyboard for what lies over everything, and gives it back to the form that had it.</summary>
public sealed class KeyboardLoan
{
    SceneObject? lender;

    /// <param name="to">Null: keys do nothing meanwhile.</param>
    public void Take(SceneObject? to)
    {
        // A button that the mouse pressed gets nothing back: Enter would press it again.
        if (Pointers.Selected is { } selected && (!Pointers.SelectedByPress || selected.Get<InputField>() is not null)) lender ??= selected;
        Pointers.Select(to);
    }

    public void GiveBack()
    {
        // Whoever was writing goes on where he was; what he can't read he writes anew.
        if (lender is { Active: true } && lender.Get<InputField>() is { } field) field.Focus(selectAll: field.Kind == TypedKind.Secret);
        else if (lender is { Active: true }) Pointers.Select(lender);
        lender = null;
    }
}
