using System.Numerics;

namespace Engine;

// Scroll bars, which no layout has yet, and the view's part in the layout.
public partial class ScrollView : IRebuild, ILayoutElement, ILayoutGroup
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
    bool isLaidOut;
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
    protected virtual float BarSize(int axis, float overshoot)
    {
        var (view, content) =
            axis == 0 ? (ViewBounds.Half.X, ContentBounds.Half.X) : (ViewBounds.Half.Y, ContentBounds.Half.Y);
        return content <= 0 ? 1 : Math.Clamp((view * 2 - Math.Abs(overshoot)) / (content * 2), 0, 1);
    }

    public virtual void Rebuild(RebuildPhase phase)
    {
        if (phase != RebuildPhase.PostLayout)
            return;
        UpdateBounds(false);
        UpdateBars(default);
        SaveState();
        isLaidOut = true;
    }

    public virtual void LayoutComplete() { }

    public virtual void GraphicUpdateComplete() { }

    /// <summary>Returns no preference, because the size of a view doesn't depend on its content.</summary>
    public virtual LayoutNeed Need(int axis) => new(-1, -1);

    public virtual int Priority => -1;

    public virtual void SetLayoutHorizontal() => FitViewport(0);

    public virtual void SetLayoutVertical() => FitViewport(1);

    private protected override void WhenSwitched()
    {
        if (Running)
            Canvases.Register(this);
        else
        {
            Canvases.Unregister(this);
            isLaidOut = false;
            Dragging = false;
            Velocity = default;
        }
        Bind(horizontalBar, FollowHorizontal);
        Bind(verticalBar, FollowVertical);
        base.WhenSwitched();
    }

    void EnsureLayout()
    {
        if (!isLaidOut && !Canvases.IsLayingOut)
            Canvases.ForceUpdate();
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
            SetNormalizedPosition(value, 0);
    }

    void FollowVertical(float value)
    {
        if (!isUpdatingBars)
            SetNormalizedPosition(value, 1);
    }

    void UpdateBars(Vector2 overshoot)
    {
        if (horizontalBar is null && verticalBar is null)
            return;
        isUpdatingBars = true;
        if (horizontalBar is { Alive: true })
            (horizontalBar.HandleSize, horizontalBar.Value) = (BarSize(0, overshoot.X), GetNormalizedPosition(0));
        if (verticalBar is { Alive: true })
            (verticalBar.HandleSize, verticalBar.Value) = (BarSize(1, overshoot.Y), GetNormalizedPosition(1));
        isUpdatingBars = false;
    }

    void ShowBars()
    {
        if (horizontalBar is { Alive: true } && HorizontalBarShows != ScrollbarVisibility.Permanent)
            horizontalBar.Owner.SetActive(IsBarNeeded(0));
        if (verticalBar is { Alive: true } && VerticalBarShows != ScrollbarVisibility.Permanent)
            verticalBar.Owner.SetActive(IsBarNeeded(1));
    }

    bool IsBarNeeded(int axis) => MeasureHidden(axis).Hidden > Tolerance;

    /// <summary>Fits the viewport to the view, minus the bars that take space from it.</summary>
    void FitViewport(int axis)
    {
        var verticalTakesSpace =
            verticalBar is { Alive: true } && VerticalBarShows == ScrollbarVisibility.AutoHideAndExpandViewport;
        var horizontalTakesSpace =
            horizontalBar is { Alive: true } && HorizontalBarShows == ScrollbarVisibility.AutoHideAndExpandViewport;
        if (viewport is null || !ReferenceEquals(viewport.Parent, Box) || !verticalTakesSpace && !horizontalTakesSpace)
            return;
        UpdateBounds(false);
        var min = viewport.OffsetMin;
        var max = viewport.OffsetMax;
        (viewport.AnchorMin, viewport.AnchorMax) = (Vector2.Zero, Vector2.One);
        if (axis == 0)
            (min.X, max.X) = (0, verticalTakesSpace && IsBarNeeded(1) ? -verticalBar!.Box.Size.X - VerticalBarGap : 0);
        else
            (min.Y, max.Y) = (
                horizontalTakesSpace && IsBarNeeded(0) ? horizontalBar!.Box.Size.Y + HorizontalBarGap : 0,
                0
            );
        (viewport.OffsetMin, viewport.OffsetMax) = (min, max);
    }
}
