namespace Engine;

/// <summary>A component that lives on a canvas rectangle.</summary>
public abstract class CanvasPart : Component
{
    public CanvasRect Box => (CanvasRect)Transform;
    /// <summary>On this object or the nearest above it.</summary>
    public Canvas? Canvas => Box.NearestCanvas;

    /// <summary>First step of the next rebuild after <see cref="Box"/> changed its size.</summary>
    protected internal virtual void WhenResized() { }

    internal bool ResizeNoted;

    /// <summary>It runs or no longer runs: the canvas looks different now, and so may the layout.</summary>
    private protected override void WhenSwitched()
    {
        Box.Touch();
        if (Running && ResizeNoted) Canvases.NoteLate(this);
        if (this is ILayoutElement or ILayoutGroup) Canvases.MarkLayout(Box);
    }
}

/// <summary>Strength and touches of an object with all below it.</summary>
public class CanvasGroup : Component
{
    [Saved] float alpha = 1;
    [Saved] bool takesTouches = true;

    public float Alpha
    {
        get => alpha;
        set { if (alpha != value) { alpha = value; Touch(); } }
    }
    public bool TakesTouches
    {
        get => takesTouches;
        set { if (takesTouches != value) { takesTouches = value; Touch(); } }
    }

    private protected override void WhenSwitched() => Touch();
    void Touch() => (Owner?.Transform as CanvasRect)?.Touch();
}

/// <summary>
/// Below it left is left, also where windows stand as in a mirror: maps, battlefields, whatever else has sides of its own.
/// The rectangle's pivot lies in its middle. Beside a root canvas it holds for all of that.
/// </summary>
public class KeepsSides : CanvasPart
{
    private protected override void WhenSwitched()
    {
        base.WhenSwitched();
        Box.LocalScale = Box.LocalScale with { X = MathF.CopySign(Box.LocalScale.X, Running && Canvas is { Root.FromRight: true } ? -1 : 1) };
    }
}

/// <summary>Cuts all below it to its rectangle. The only mask: other shapes are a shader's work.</summary>
public class ClipRect : CanvasPart
{
    public void Refresh() => Box.Touch();
}
