namespace Engine;

/// <summary>A common opacity for an object and everything below it, and a switch for their touches.</summary>
public class CanvasGroup : Component
{
    [Saved]
    float alpha = 1;

    [Saved]
    bool takesTouches = true;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha != value)
            {
                alpha = value;
                MarkCanvas();
            }
        }
    }
    public bool TakesTouches
    {
        get => takesTouches;
        set
        {
            if (takesTouches != value)
            {
                takesTouches = value;
                MarkCanvas();
            }
        }
    }

    private protected override void WhenSwitched() => MarkCanvas();

    void MarkCanvas() => (Owner?.Transform as CanvasRect)?.MarkChanged();
}
