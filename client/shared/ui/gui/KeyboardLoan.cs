namespace Ordovan.Core.UI;

/// <summary>
/// The transfer of the keyboard focus to a panel above the windows, such as a message dialog, and back to the previous
/// object afterwards.
/// </summary>
public sealed class KeyboardLoan
{
    SceneObject? previousFocus;

    /// <summary>Stores which object has the keyboard focus, and moves the focus to the panel.</summary>
    /// <param name="target">The object that gets the focus. With null, keys do nothing until <see
    /// cref="GiveBack"/>.</param>
    public void Take(SceneObject? target)
    {
        // Don't restore the focus to a button that was clicked with the mouse: Enter would press it again.
        if (Pointers.Selected is { } selected && (!Pointers.SelectedByPress || selected.Get<InputField>() is not null))
            previousFocus ??= selected;
        Pointers.Select(target);
    }

    public void GiveBack()
    {
        // Continue text input at the caret. Hidden text, such as a password, is selected as a whole, because the player
        // can't see where to continue.
        if (previousFocus is { Active: true } && previousFocus.Get<InputField>() is { } field)
            field.Focus(selectAll: field.Kind == TypedKind.Secret);
        else if (previousFocus is { Active: true })
            Pointers.Select(previousFocus);
        previousFocus = null;
    }
}
