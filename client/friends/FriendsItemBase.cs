namespace Ordovan.GameLogic.UI;

/// <summary>
/// A row that can be pulled aside to uncover what is below it. Pulling it up or down scrolls the list.
/// </summary>
public sealed class FriendsItemBase : CanvasPart, IDragBegin, IDrag, IDragEnd
{
    const float Opened = -96;
    const float HalfOpenOffset = -48;
    const float SlideSeconds = 0.15f;

    LoopVerticalScrollRect? list;
    bool sideways;
    float from;
    Vector2 start;

    public bool IsOpen => Box.AnchoredPosition.X < HalfOpenOffset;

    public void Slide(bool open) =>
        TweenPosition.Begin(
            Owner,
            SlideSeconds,
            Owner.Transform.LocalPosition with
            {
                X = Owner.Transform.LocalPosition.X + (open ? Opened : 0) - Box.AnchoredPosition.X,
            }
        );

    public void Rest()
    {
        if (Owner.Get<TweenPosition>() is { } slides)
            slides.Enabled = false;
        Box.AnchoredPosition = Box.AnchoredPosition with { X = 0 };
    }

    public void OnBeginDrag(PointerData e)
    {
        var way = e.Position - e.PressPosition;
        sideways = Math.Abs(way.X) > Math.Abs(way.Y);
        list = Above();
        // Close the other rows, because only one may be open. When the list scrolls, close all of them.
        foreach (var row in list?.GetAllScrollBase<FriendsItemBase>() ?? [])
            if (row.IsOpen && (row != this || !sideways))
                row.Slide(open: false);
        if (!sideways)
            list?.OnBeginDrag(e);
        else if (((CanvasRect)Box.Parent!).ScreenToLocal(e.Position, e.PressEye, out start))
            from = Box.AnchoredPosition.X;
    }

    public void OnDrag(PointerData e)
    {
        if (!sideways)
            list?.OnDrag(e);
        else if (((CanvasRect)Box.Parent!).ScreenToLocal(e.Position, e.PressEye, out var now))
            Box.AnchoredPosition = Box.AnchoredPosition with { X = Math.Clamp(from + now.X - start.X, Opened, 0) };
    }

    public void OnEndDrag(PointerData e)
    {
        if (sideways)
            Slide(IsOpen);
        else
            list?.OnEndDrag(e);
        list = null;
    }

    LoopVerticalScrollRect? Above()
    {
        for (var at = Owner.Transform.Parent; at is not null; at = at.Parent)
            if (at.Owner.Get<LoopVerticalScrollRect>() is { } found)
                return found;
        return null;
    }
}
