namespace Ordovan.GameLogic.UI;

/// <summary>
/// A row that can be pulled aside to uncover what is below it. Pulling it up or down scrolls the list.
/// </summary>
public sealed class FriendsItemBase : CanvasPart, IDragBegin, IDrag, IDragEnd
{
    /// <summary>The horizontal position of a row that is pulled aside completely.</summary>
    const float OpenPosition = -96;

    const float HalfOpenPosition = -48;
    const float SlideSeconds = 0.15f;

    /// <summary>The list that is scrolled while the player drags, or null.</summary>
    LoopVerticalScrollRect? list;

    /// <summary>Whether the player pulls the row aside, and doesn't scroll the list.</summary>
    bool isPulledAside;

    // The position of the row and of the pointer at the beginning of the pull.
    float rowStart;
    Vector2 pointerStart;

    public bool IsOpen => Box.AnchoredPosition.X < HalfOpenPosition;

    /// <summary>Pulls the row aside, or back to its place, with an animation.</summary>
    public void Slide(bool open) =>
        TweenPosition.Begin(
            Owner,
            SlideSeconds,
            Owner.Transform.LocalPosition with
            {
                X = Owner.Transform.LocalPosition.X + (open ? OpenPosition : 0) - Box.AnchoredPosition.X,
            }
        );

    /// <summary>Closes the row immediately, without an animation.</summary>
    public void CloseImmediately()
    {
        if (Owner.Get<TweenPosition>() is { } animation)
            animation.Enabled = false;
        Box.AnchoredPosition = Box.AnchoredPosition with { X = 0 };
    }

    public void OnBeginDrag(PointerData e)
    {
        var movement = e.Position - e.PressPosition;
        isPulledAside = Math.Abs(movement.X) > Math.Abs(movement.Y);
        list = FindList();
        // Close the other rows, because only one may be open. When the list scrolls, close all of them.
        foreach (var row in list?.GetAllScrollBase<FriendsItemBase>() ?? [])
            if (row.IsOpen && (row != this || !isPulledAside))
                row.Slide(open: false);
        if (!isPulledAside)
            list?.OnBeginDrag(e);
        else if (((CanvasRect)Box.Parent!).ScreenToLocal(e.Position, e.PressCamera, out pointerStart))
            rowStart = Box.AnchoredPosition.X;
    }

    public void OnDrag(PointerData e)
    {
        if (!isPulledAside)
            list?.OnDrag(e);
        else if (((CanvasRect)Box.Parent!).ScreenToLocal(e.Position, e.PressCamera, out var pointer))
            Box.AnchoredPosition = Box.AnchoredPosition with
            {
                X = Math.Clamp(rowStart + pointer.X - pointerStart.X, OpenPosition, 0),
            };
    }

    public void OnEndDrag(PointerData e)
    {
        if (isPulledAside)
            Slide(IsOpen);
        else
            list?.OnEndDrag(e);
        list = null;
    }

    LoopVerticalScrollRect? FindList()
    {
        for (var parent = Owner.Transform.Parent; parent is not null; parent = parent.Parent)
            if (parent.Owner.Get<LoopVerticalScrollRect>() is { } scroll)
                return scroll;
        return null;
    }
}
