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
