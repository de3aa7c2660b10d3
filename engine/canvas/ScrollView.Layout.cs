using System.Numerics;

namespace Engine;

// The view's part in the layout of its canvas.
public partial class ScrollView : IRebuild, ILayoutElement, ILayoutGroup
{
    bool isLaidOut;

    public virtual void Rebuild(RebuildPhase phase)
    {
        if (phase != RebuildPhase.PostLayout)
            return;
        UpdateBounds(updateItems: false);
        UpdateBars(overshoot: default);
        SaveState();
        isLaidOut = true;
    }

    public virtual void LayoutComplete() { }

    public virtual void GraphicUpdateComplete() { }

    /// <summary>Returns no preference, because the size of a view doesn't depend on its content.</summary>
    public virtual LayoutNeed Need(Axis axis) => LayoutNeed.None;

    public virtual int Priority => -1;

    public virtual void SetLayoutHorizontal() => FitViewport(Axis.Horizontal);

    public virtual void SetLayoutVertical() => FitViewport(Axis.Vertical);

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
        ListenToBars();
        base.WhenSwitched();
    }

    void EnsureLayout()
    {
        if (!isLaidOut && !Canvases.IsLayingOut)
            Canvases.ForceUpdate();
    }

    // ---------- not in use: scroll bars, which no layout has yet

    partial void ListenToBars();

    partial void UpdateBars(Vector2 overshoot);

    partial void ShowBars();

    partial void FitViewport(Axis axis);
}
