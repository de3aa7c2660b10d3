/*
 * Resizes its rectangle, per axis, to what the content prefers. Changing a switch only queues a
 * layout, which later calls the two layout methods.
 */
namespace Engine;

/// <summary>A component that resizes its rectangle to the preferred size of the content.</summary>
public class FitSize : CanvasPart, ILayoutGroup
{
    [Saved]
    bool width,
        height;
    public bool Width
    {
        get => width;
        set
        {
            width = value;
            Mark();
        }
    }
    public bool Height
    {
        get => height;
        set
        {
            height = value;
            Mark();
        }
    }

    public virtual void SetLayoutHorizontal()
    {
        // Content without a preference gives 0, so the width becomes 0.
        if (width)
            Box.Size = Box.Size with { X = Canvases.Preferred(Box, Axis.Horizontal) };
    }

    public virtual void SetLayoutVertical()
    {
        if (height)
            Box.Size = Box.Size with { Y = Canvases.Preferred(Box, Axis.Vertical) };
    }

    void Mark()
    {
        // Lets the switches be set before the part has an owner.
        if (Owner is not null)
            Canvases.MarkLayout(Box);
    }
}
