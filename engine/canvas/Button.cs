namespace Engine;

/// <summary>A control that can be clicked.</summary>
public class Button : Pressable, IClick, ISubmit
{
    public Signal Clicked { get; } = new();

    /// <summary>
    /// Whether the button's action has changed so recently that the player can't have noticed it yet.
    /// </summary>
    public virtual bool IsNew => false;

    public virtual void OnPointerClick(PointerData e)
    {
        if (e.Button == PointerButton.Primary && Running && Interactable && !IsBusy)
            Click();
    }

    public virtual void OnSubmit()
    {
        if (Running && Interactable && !IsBusy)
            Click();
    }

    /// <summary>Called when the button is pressed by pointer or keyboard.</summary>
    protected virtual void Click() => Clicked.Raise();
}
