namespace Engine;

/// <summary>A component that lives on a canvas rectangle.</summary>
public abstract class CanvasPart : Component
{
    public CanvasRect Box => (CanvasRect)Transform;

    /// <summary>The canvas on this object or on the nearest one above it.</summary>
    public Canvas? Canvas => Box.NearestCanvas;

    /// <summary>Called at the start of the next rebuild after <see cref="Box"/> has changed its size.</summary>
    protected internal virtual void WhenResized() { }

    internal bool IsResizeQueued;

    /// <summary>Updates the canvas and the layout when the part starts or stops running.</summary>
    private protected override void WhenSwitched()
    {
        Box.MarkChanged();
        if (Running && IsResizeQueued)
            Canvases.QueueLateResize(this);
        if (this is ILayoutElement or ILayoutGroup)
            Canvases.MarkLayout(Box);
    }
}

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

/// <summary>
/// A marker for objects that must not be mirrored for right-to-left languages, such as maps and battlefields, with
/// everything below them. The rectangle's pivot must be in its middle. On the object of a root canvas it applies to the
/// whole canvas.
/// </summary>
public class KeepsSides : CanvasPart
{
    private protected override void WhenSwitched()
    {
        base.WhenSwitched();
        Box.LocalScale = Box.LocalScale with
        {
            X = MathF.CopySign(Box.LocalScale.X, Running && Canvas is { Root.IsRightToLeft: true } ? -1 : 1),
        };
    }
}

/// <summary>A rectangular mask for everything below it. Other mask shapes need a shader.</summary>
public class ClipRect : CanvasPart
{
    public void Refresh() => Box.MarkChanged();
}
