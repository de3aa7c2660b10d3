namespace VexaEngine.UI.Extends;

/// <summary>Not in use. A button that reports once when it has been held for a while.</summary>
public sealed class CPressTimeButton : CanvasPart, IPress, IRelease, IExit
{
    /// <summary>How many seconds the player must hold the button.</summary>
    [Saved]
    public float delay { get; set; } = 0.2f;

    bool isDown;
    bool doPressEvent;
    float lastIsDownTime;

    public Signal onClickDown { get; } = new();

    /// <summary>Sent once when the player has held the button for long enough.</summary>
    public Signal onPress { get; } = new();

    /// <summary>Sent when the player releases the button.</summary>
    public Signal onCUp { get; } = new();

    public void OnPointerDown(PointerData e)
    {
        isDown = true;
        lastIsDownTime = Time.Now;
        onClickDown.Raise();
    }

    public void OnPointerUp(PointerData e)
    {
        isDown = doPressEvent = false;
        onCUp.Raise();
    }

    public void OnPointerExit(PointerData e) => isDown = doPressEvent = false;

    protected override void WhenFrame()
    {
        if (!isDown || doPressEvent || Time.Now - lastIsDownTime <= delay)
            return;
        lastIsDownTime = Time.Now;
        doPressEvent = true;
        onPress.Raise();
    }
}
