namespace VexaEngine.UI.Extends;

/// <summary>A button for values that change in small steps. It repeats its click while it is held.</summary>
public sealed class RepeatButton : CButton
{
    /// <summary>How long the player must hold the button before it repeats its click.</summary>
    const float FirstRepeatSeconds = 0.35f;

    /// <summary>The time between two repeated clicks.</summary>
    const float RepeatSeconds = 0.06f;

    /// <summary>The time of the next repeated click.</summary>
    float nextRepeatTime = float.MaxValue;

    /// <summary>Whether the button has repeated its click since the player pressed it.</summary>
    bool hasRepeated;

    public override void OnPointerDown(PointerData e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Primary)
            return;
        nextRepeatTime = Time.Now + FirstRepeatSeconds;
        hasRepeated = false;
    }

    public override void OnPointerUp(PointerData e)
    {
        base.OnPointerUp(e);
        nextRepeatTime = float.MaxValue;
    }

    public override void OnPointerExit(PointerData e)
    {
        base.OnPointerExit(e);
        nextRepeatTime = float.MaxValue;
    }

    public override void OnPointerClick(PointerData e)
    {
        if (!hasRepeated)
            base.OnPointerClick(e);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        nextRepeatTime = float.MaxValue;
    }

    protected override void WhenFrame()
    {
        if (Time.Now < nextRepeatTime || !Interactable || IsBusy)
            return;
        nextRepeatTime = Time.Now + RepeatSeconds;
        hasRepeated = true;
        Clicked.Raise();
    }
}
