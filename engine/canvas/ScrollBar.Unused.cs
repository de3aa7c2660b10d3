using System.Numerics;

namespace Engine;

/// <summary>
/// Not in use, because no list has a scroll bar: a slider whose handle shows the visible share of the content by its
/// size.
/// </summary>
public class ScrollBar : Slider
{
    const float MinHandleSize = 0.08f;

    [Saved]
    float handleSize = 1;
    float grabOffset;

    public float HandleSize
    {
        get => handleSize;
        set
        {
            if (handleSize != value)
            {
                handleSize = Math.Clamp(value, 0, 1);
                ShowValue();
            }
        }
    }

    private protected override float HandleShare => Math.Max(MinHandleSize, handleSize);

    private protected override void ShowValue()
    {
        if (Handle is { Alive: true } handle)
        {
            var length = HandleShare * Length(Box.Size);
            handle.Size = Axis == Axis.Horizontal ? handle.Size with { X = length } : handle.Size with { Y = length };
        }
        base.ShowValue();
    }

    /// <summary>Moves the handle with the pointer. A press beside the handle first centres it there.</summary>
    private protected override void FollowPointer(PointerData e)
    {
        if (
            !Interactable
            || e.Button != PointerButton.Primary
            || !Box.ScreenToLocal(e.Position, e.PressCamera, out var position)
        )
            return;
        var rect = Box.Rect;
        var pointer = Length(position - new Vector2(rect.X, rect.Y)) / Math.Max(1, Length(Box.Size));
        if (IsReversed)
            pointer = 1 - pointer;
        var freeLength = Math.Max(0.001f, 1 - HandleShare);
        if (e.Dragged is null)
        {
            grabOffset = pointer - Share * freeLength;
            if (grabOffset < 0 || grabOffset > HandleShare)
                grabOffset = HandleShare / 2;
        }
        Share = Math.Clamp((pointer - grabOffset) / freeLength, 0, 1);
    }
}
