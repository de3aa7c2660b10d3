namespace VexaEngine.UI.Extends;

// Where the list stands. Only a part of it exists, so its length is reckoned from the cells that do.
public abstract partial class LoopScrollRect
{
    const float LeastMove = 0.01f, ShortestEase = 0.05f, Hairline = 1;

    Routine? easing;

    public Signal OnBeginDragEvent { get; } = new();
    /// <summary>Carries the entry after the last one that has a cell.</summary>
    public Signal<int> OnEndDragEvent { get; } = new();

    /// <summary>Shows the end of the list, or where it stands so many entries before its end.</summary>
    /// <param name="offsetAnc">As <see cref="GetTopCell"/> told it, to come back to the very same place.</param>
    public void RefillCellsFromEnd(int offset = 0, Vector2? offsetAnc = null)
    {
        if (Content is null) return;
        awaited = null;
        StopEasing();
        Content.AnchoredPosition = FillFromEnd(offset) + Along(offsetAnc ?? default);
    }

    /// <summary>The same, and the content glides there.</summary>
    public void TweenRefillCellsFromEnd(int offset, float sec)
    {
        if (Content is null) return;
        StopEasing();
        var mTweenTargetPos = FillFromEnd(offset);
        if (sec < ShortestEase || !Owner.Active) Content.AnchoredPosition = mTweenTargetPos;
        else
        {
            Held = true;
            easing = Run(Ease(mTweenTargetPos - Along(mTweenTargetPos), mTweenTargetPos, sec));
        }
    }

    /// <summary>Fast at first, slow at the end.</summary>
    public static Vector2 EaseVector(float t, Vector2 start, Vector2 change, float duration) => start + change * MathF.Sin(t / duration * MathF.PI / 2);

    /// <summary>The first cell within the window's leading edge, and how far it is from there.</summary>
    public ScrollCellBase? GetTopCell(out Vector2 offsetAnc)
    {
        offsetAnc = default;
        if (Content is null) return null;
        var view = ViewRect.Rect;
        for (var i = 0; i < LiveCells; i++)
        {
            var cell = (CanvasRect)Content[i];
            var corner = ViewRect.PointToLocal(cell.PointToWorld(new(cell.Rect.X, cell.Rect.Y + cell.Rect.Height, 0)));
            if (!IsTop(corner, view)) continue;
            offsetAnc = Axis == 1 ? new(0, corner.Y - view.Y - view.Height) : new(corner.X - view.X, 0);
            return cell.Owner.Get<ScrollCellBase>();
        }
        return null;
    }

    public object? GetTopObjectData(out Vector2 offsetAnc) => GetTopCell(out offsetAnc)?.GetData();

    bool IsTop(Vector3 corner, Rect view) => Axis == 1 ? corner.Y <= view.Y + view.Height + 5 : corner.X > view.X;

    /// <summary>Takes all cells away, makes those that cover the window, and answers where the content belongs.</summary>
    Vector2 FillFromEnd(int offset)
    {
        StopMovement();
        var first = Math.Clamp(reverseDirection ? offset : totalCount - offset, 0, totalCount);
        // In a grid the last line may not be full; those before it begin where they always do.
        var rest = first % contentConstraintCount;
        itemTypeStart = itemTypeEnd = first - rest;
        for (var i = LiveCells - 1; i >= 0; i--) Return(Content![i], false);
        var (toFill, filled) = (GetDimension(ViewRect.Size), rest > 0 && !reverseDirection ? NewItemAtEnd() : 0);
        while (filled < toFill)
        {
            var size = reverseDirection ? NewItemAtEnd() : NewItemAtStart();
            if (!Added(size)) break;
            filled += size;
        }
        // Else the next frame would take the content for as long as it was, and pull it back.
        Canvases.LayOutNow(Content!);
        var over = Math.Max(0, filled - contentSpacing + Edges - toFill) * (reverseDirection ? -1 : 1);
        var now = Content!.AnchoredPosition;
        return now - Along(now) + GetVector(over);
    }

    /// <summary>Far away the cells in between are never made.</summary>
    void JumpTo(float place, float entrySize)
    {
        StopMovement();
        var first = Math.Clamp((int)(place / entrySize), 0, totalCount - 1);
        itemTypeStart = itemTypeEnd = first - first % contentConstraintCount;
        for (var i = LiveCells - 1; i >= 0; i--) Return(Content![i], false);
        var over = place - itemTypeStart * entrySize;
        var (toFill, filled) = (GetDimension(ViewRect.Size) + over, 0f);
        while (filled < toFill)
        {
            var size = NewItemAtEnd();
            if (!Added(size)) break;
            filled += size;
        }
        if (filled < toFill) RefillCellsFromEnd();
        else Content!.AnchoredPosition = Content.AnchoredPosition - Along(Content.AnchoredPosition) + GetVector(over);
    }

    IEnumerator<Wait?> Ease(Vector2 start, Vector2 target, float seconds)
    {
        for (var passed = Time.Delta; passed < seconds; passed += Time.Delta)
        {
            Content!.AnchoredPosition = EaseVector(passed, start, target - start, seconds);
            yield return null;
        }
        Content!.AnchoredPosition = target;
        Held = false;
    }

    void StopEasing()
    {
        Stop(easing);
        Held = false;
    }

    protected override void WhenDisabled() => StopEasing();

    // ---------- position: 0 is the start of the list, 1 its end

    public float horizontalNormalizedPosition { get => GetNormalizedPosition(0); set => SetNormalizedPosition(value, 0); }
    public float verticalNormalizedPosition { get => GetNormalizedPosition(1); set => SetNormalizedPosition(value, 1); }

    /// <summary>The last entry shows whole. So it does in a list that is shorter than its window, whose position is 0.</summary>
    public bool IsAtEnd
    {
        get
        {
            UpdateBounds(true);
            if (itemTypeEnd < totalCount) return false;
            var (view, all) = (ViewBounds, ContentBounds);
            return Axis == 1
                ? all.Center.Y - all.Half.Y >= view.Center.Y - view.Half.Y - Hairline
                : all.Center.X + all.Half.X <= view.Center.X + view.Half.X + Hairline;
        }
    }

    protected override float GetNormalizedPosition(int axis)
    {
        UpdateBounds(true);
        if (totalCount <= 0 || itemTypeEnd <= itemTypeStart) return 0.5f;
        var (before, hidden) = Reckon(axis);
        return hidden <= 0 ? before > 0 ? 1 : 0 : before / hidden;
    }

    protected override void SetNormalizedPosition(float value, int axis)
    {
        if (totalCount <= 0 || itemTypeEnd <= itemTypeStart || Content is null) return;
        if (!Canvases.LayingOut) Canvases.ForceUpdate();
        UpdateBounds(true);
        var (before, hidden) = Reckon(axis);
        var by = value * hidden - before;
        if (Math.Abs(by) <= LeastMove) return;
        if (axis == Axis && Math.Abs(by) > GetDimension(ViewRect.Size) && !reverseDirection)
        {
            JumpTo(value * hidden, (hidden + GetDimension(ViewRect.Size)) / totalCount);
            return;
        }
        Content.AnchoredPosition += axis == 1 ? new(0, by) : new Vector2(-by, 0);
        Velocity = axis == 1 ? Velocity with { Y = 0 } : Velocity with { X = 0 };
        UpdateBounds(true);
    }

    protected override float BarSize(int axis, float over)
    {
        var (view, all) = axis == 0 ? (ViewBounds.Half.X, ContentBounds.Half.X) : (ViewBounds.Half.Y, ContentBounds.Half.Y);
        return all <= 0 || totalCount < 1 ? 1 : Math.Clamp((view * 2 - Math.Abs(over)) / (all * 2) * (itemTypeEnd - itemTypeStart) / totalCount, 0, 1);
    }

    /// <summary>How much of the list lies before the window, and how much longer than the window it is.</summary>
    (float Before, float Hidden) Reckon(int axis)
    {
        var (view, all) = (ViewBounds, ContentBounds);
        var start = axis == 1 ? all.Center.Y + all.Half.Y - view.Center.Y - view.Half.Y : view.Center.X - view.Half.X - all.Center.X + all.Half.X;
        var (viewSize, size) = axis == 1 ? (view.Half.Y * 2, all.Half.Y * 2) : (view.Half.X * 2, all.Half.X * 2);
        var entry = size / (itemTypeEnd - itemTypeStart);
        return (start + entry * itemTypeStart, entry * totalCount - viewSize);
    }

    // ---------- pointer: whoever owns the list hears of each step first, also of those that do not move it

    /// <summary>A list in the cell of another one leaves it what does not go its own way: this drag is the outer list's.</summary>
    ScrollView? outer;

    public override void OnBeginDrag(PointerData e)
    {
        Tell(DispatchEventDefine.ON_BEGIN_DRAG_EVENTID, e);
        outer = OuterFor(e.Position - e.PressPosition);
        if (outer is not null)
        {
            outer.OnBeginDrag(e);
            return;
        }
        if (e.Button == PointerButton.Primary && Content is not null) OnBeginDragEvent.Raise();
        base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerData e)
    {
        Tell(DispatchEventDefine.ON_DRAG_EVENTID, e);
        if (outer is not null) outer.OnDrag(e);
        else base.OnDrag(e);
    }

    public override void OnEndDrag(PointerData e)
    {
        Tell(DispatchEventDefine.ON_END_DRAG_EVENTID, e);
        if (outer is not null)
        {
            outer.OnEndDrag(e);
            outer = null;
            return;
        }
        if (e.Button == PointerButton.Primary) OnEndDragEvent.Raise(itemTypeEnd);
        base.OnEndDrag(e);
    }

    public override void OnScroll(PointerData e)
    {
        Tell(DispatchEventDefine.ON_SCROLL_EVENTID, e);
        if (OuterFor(e.Wheel) is { } around) around.OnScroll(e);
        else base.OnScroll(e);
    }

    ScrollView? OuterFor(Vector2 way) =>
        Axis == 1 == Math.Abs(way.X) > Math.Abs(way.Y) ? Transform.Parent?.Owner.GetAbove<ScrollView>() : null;

    /// <summary>An event is made only for listeners, so that a list that nobody follows scrolls without garbage.</summary>
    void Tell(int type, PointerData e)
    {
        if (!HasEventListener(type)) return;
        var store = VarStore.CreateVarStore();
        store.AddObject(e);
        DispatchEvent(new BubbleEvent(type, store));
    }
}
