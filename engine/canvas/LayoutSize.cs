using System.Numerics;

namespace Engine;

/// <summary>
/// The size that an element asks for, whatever its other components say. <see cref="LayoutNeed.NoPreference"/> leaves a
/// value to them.
/// </summary>
public class LayoutSize : CanvasPart, ILayoutElement
{
    static readonly Vector2 none = new(LayoutNeed.NoPreference);

    [Saved]
    Vector2 min = none,
        preferred = none,
        flexible = none;

    [Saved]
    bool ignore;

    public Vector2 Min
    {
        get => min;
        set
        {
            min = value;
            Mark();
        }
    }
    public Vector2 Preferred
    {
        get => preferred;
        set
        {
            preferred = value;
            Mark();
        }
    }
    public Vector2 Flexible
    {
        get => flexible;
        set
        {
            flexible = value;
            Mark();
        }
    }

    /// <summary>Whether the layout group above leaves this element where it is.</summary>
    public bool Ignore
    {
        get => ignore;
        set
        {
            ignore = value;
            Mark();
        }
    }

    public virtual LayoutNeed Need(Axis axis) =>
        axis == Axis.Horizontal ? new(min.X, preferred.X, flexible.X) : new(min.Y, preferred.Y, flexible.Y);

    public virtual int Priority => 1;

    void Mark()
    {
        if (Owner is not null)
            Canvases.MarkLayout(Box);
    }
}
