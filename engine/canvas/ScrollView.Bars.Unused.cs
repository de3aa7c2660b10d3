using System.Numerics;

namespace Engine;

// Scroll bars, which no layout has yet.
public partial class ScrollView
{
    /// <summary>
    /// Whether a scroll bar disappears when there is nothing to scroll, and whether the view then grows.
    /// </summary>
    public enum ScrollbarVisibility
    {
        /// <summary>The bar is always visible.</summary>
        Permanent,

        /// <summary>The bar is only visible if the content is larger than the view.</summary>
        AutoHide,

        /// <summary>As AutoHide, but the visible bar also takes space from the view.</summary>
        AutoHideAndExpandViewport,
    }

    [Saved]
    ScrollBar? horizontalBar,
        verticalBar;
    bool isUpdatingBars;

    public ScrollBar? HorizontalBar
    {
        get => horizontalBar;
        set => SetBar(ref horizontalBar, value, FollowHorizontal);
    }
    public ScrollBar? VerticalBar
    {
        get => verticalBar;
        set => SetBar(ref verticalBar, value, FollowVertical);
    }

    [Saved]
    public ScrollbarVisibility HorizontalBarShows { get; set; }

    [Saved]
    public ScrollbarVisibility VerticalBarShows { get; set; }

    /// <summary>The gap between the viewport and a bar that takes space from it.</summary>
    [Saved]
    public float HorizontalBarGap { get; set; }

    [Saved]
    public float VerticalBarGap { get; set; }

    /// <summary>
    /// Returns the visible share of the content. It shrinks while the content is pulled beyond its edge.
    /// </summary>
    protected virtual float BarSize(Axis axis, float overshoot)
    {
        var (view, content) =
            axis == Axis.Horizontal
                ? (ViewBounds.Half.X, ContentBounds.Half.X)
                : (ViewBounds.Half.Y, ContentBounds.Half.Y);
        return content <= 0 ? 1 : Math.Clamp((view * 2 - Math.Abs(overshoot)) / (content * 2), 0, 1);
    }

    partial void ListenToBars()
    {
        Bind(horizontalBar, FollowHorizontal);
        Bind(verticalBar, FollowVertical);
    }

    void SetBar(ref ScrollBar? bar, ScrollBar? newBar, Action<float> follow)
    {
        bar?.Changed.Remove(follow);
        bar = newBar;
        Bind(bar, follow);
        if (Running)
            Canvases.Register(this);
    }

    void Bind(ScrollBar? bar, Action<float> follow)
    {
        if (bar is null)
            return;
        bar.Changed.Remove(follow);
        if (Running)
            bar.Changed.Add(follow);
    }

    void FollowHorizontal(float value)
    {
        if (!isUpdatingBars)
            SetNormalizedPosition(value, Axis.Horizontal);
    }

    void FollowVertical(float value)
    {
        if (!isUpdatingBars)
            SetNormalizedPosition(value, Axis.Vertical);
    }

    partial void UpdateBars(Vector2 overshoot)
    {
        if (horizontalBar is null && verticalBar is null)
            return;
        isUpdatingBars = true;
        if (horizontalBar is { Alive: true })
            (horizontalBar.HandleSize, horizontalBar.Value) = (
                BarSize(Axis.Horizontal, overshoot.X),
                GetNormalizedPosition(Axis.Horizontal)
            );
        if (verticalBar is { Alive: true })
            (verticalBar.HandleSize, verticalBar.Value) = (
                BarSize(Axis.Vertical, overshoot.Y),
                GetNormalizedPosition(Axis.Vertical)
            );
        isUpdatingBars = false;
    }

    partial void ShowBars()
    {
        if (horizontalBar is { Alive: true } && HorizontalBarShows != ScrollbarVisibility.Permanent)
            horizontalBar.Owner.SetActive(IsBarNeeded(Axis.Horizontal));
        if (verticalBar is { Alive: true } && VerticalBarShows != ScrollbarVisibility.Permanent)
            verticalBar.Owner.SetActive(IsBarNeeded(Axis.Vertical));
    }

    bool IsBarNeeded(Axis axis) => MeasureHidden(axis).Hidden > Tolerance;

    /// <summary>Fits the viewport to the view, minus the bars that take space from it.</summary>
    partial void FitViewport(Axis axis)
    {
        var verticalTakesSpace =
            verticalBar is { Alive: true } && VerticalBarShows == ScrollbarVisibility.AutoHideAndExpandViewport;
        var horizontalTakesSpace =
            horizontalBar is { Alive: true } && HorizontalBarShows == ScrollbarVisibility.AutoHideAndExpandViewport;
        if (viewport is null || !ReferenceEquals(viewport.Parent, Box) || !verticalTakesSpace && !horizontalTakesSpace)
            return;
        UpdateBounds(updateItems: false);
        var min = viewport.OffsetMin;
        var max = viewport.OffsetMax;
        (viewport.AnchorMin, viewport.AnchorMax) = (Vector2.Zero, Vector2.One);
        if (axis == Axis.Horizontal)
            (min.X, max.X) = (
                0,
                verticalTakesSpace && IsBarNeeded(Axis.Vertical) ? -verticalBar!.Box.Size.X - VerticalBarGap : 0
            );
        else
            (min.Y, max.Y) = (
                horizontalTakesSpace && IsBarNeeded(Axis.Horizontal) ? horizontalBar!.Box.Size.Y + HorizontalBarGap : 0,
                0
            );
        (viewport.OffsetMin, viewport.OffsetMax) = (min, max);
    }
}
