using System.Numerics;

namespace Engine;

/// <summary>A picture or text of the map, drawn by the nearest panel above it.</summary>
public abstract class Widget : UIRect
{
    int width = 100;
    int height = 100;
    int depth;
    Color color = Colors.White;
    Vector2 pivot = new(0.5f);
    Transform? observedTransform;

    [Saved]
    public int Width
    {
        get => width;
        set
        {
            width = value;
            MarkChanged();
        }
    }

    [Saved]
    public int Height
    {
        get => height;
        set
        {
            height = value;
            MarkChanged();
        }
    }

    /// <summary>The drawing order within the panel. Higher values are drawn on top.</summary>
    [Saved]
    public int Depth
    {
        get => depth;
        set
        {
            if (depth != value)
            {
                depth = value;
                MarkChanged();
            }
        }
    }

    [Saved]
    public Color Color
    {
        get => color;
        set
        {
            color = value;
            MarkChanged();
        }
    }

    /// <summary>
    /// The point of the rectangle that lies at the object's position, from (0, 0) at the lower left to (1, 1).
    /// </summary>
    [Saved]
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            MarkChanged();
        }
    }

    public UIPanel? Panel { get; private set; }

    /// <summary>
    /// Removes the widget from its panel. It stays hidden until <see cref="FourceUpdate"/> adds it again.
    /// </summary>
    public void LeavePanel()
    {
        Panel?.RemoveWidget(this);
        Panel = null;
    }

    public void MarkChanged() => Panel?.MarkChanged();

    /// <summary>Finds the panel again and marks it to be redrawn.</summary>
    public override void FourceUpdate()
    {
        if (!Running)
            return;
        var panel = Owner.GetAbove<UIPanel>();
        if (panel is not { Running: true })
            panel = null;
        if (!ReferenceEquals(panel, Panel))
        {
            LeavePanel();
            Panel = panel;
            panel?.AddWidget(this);
        }
        else
            MarkChanged();
    }

    /// <summary>The rectangle in local units, with the pivot at (0, 0).</summary>
    protected Rect LocalRect => new(-pivot.X * width, -pivot.Y * height, width, height);

    /// <summary>The id of the texture that the widget shows, or 0.</summary>
    protected internal abstract int TextureId { get; }

    /// <summary>Writes the widget's mesh. Returns false if there is nothing to show.</summary>
    protected internal abstract bool Fill(MeshBuilder mesh, out Material material, out Texture? texture);

    protected internal override void WhenEnabled()
    {
        observedTransform = Transform;
        observedTransform.MovedInWorld += MarkChanged;
        FourceUpdate();
    }

    protected internal override void WhenDisabled()
    {
        if (observedTransform is not null)
            observedTransform.MovedInWorld -= MarkChanged;
        LeavePanel();
    }

    protected internal override void WhenParentChanged() => FourceUpdate();
}
