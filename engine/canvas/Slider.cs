/*
 * Keeps a number within a range and draws it as a bar, a handle or both. Code and pointer input
 * end in the same method, which rounds, clamps and stores the number, redraws, and then notifies
 * listeners. A pointer position is first turned into a share from 0 to 1 of the range, and drawing
 * goes the opposite way, from number to share to layout. A resize, or a new bar, handle or side,
 * only redraws.
 */
using System.Numerics;

namespace Engine;

/// <summary>A control for a value, shown by the length of a bar, the position of a handle, or both.</summary>
public class Slider : Pressable, IDragReady, IDrag
{
    [Saved]
    float min,
        max = 1,
        value;

    [Saved]
    bool wholeNumbers;

    [Saved]
    Side from;

    [Saved]
    CanvasRect? bar,
        handle;

    public float Min
    {
        get => min;
        set
        {
            // The current value is fitted to the new range, so this can raise Changed. Set the
            // range before the value: with the default range, a Value of 50 becomes 1 and stays 1
            // when Max is raised to 100 later.
            min = value;
            SetValue(this.value);
        }
    }
    public float Max
    {
        get => max;
        set
        {
            max = value;
            SetValue(this.value);
        }
    }

    /// <summary>Whether the value is rounded to whole numbers.</summary>
    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            SetValue(this.value);
        }
    }

    public float Value
    {
        get => value;
        set => SetValue(value);
    }

    /// <summary>
    /// Raised when the value changes, by the player or by code. The value is always within the range.
    /// </summary>
    public Signal<float> Changed { get; } = new();

    /// <summary>The bar whose length shows the value. Its margin at the start is also kept at the other end.</summary>
    public CanvasRect? Bar
    {
        get => bar;
        set
        {
            bar = value;
            ShowValue();
        }
    }

    public CanvasRect? Handle
    {
        get => handle;
        set
        {
            handle = value;
            ShowValue();
        }
    }

    /// <summary>The side with the lowest value.</summary>
    public Side From
    {
        get => from;
        set
        {
            from = value;
            ShowValue();
        }
    }

    public virtual void OnInitializePotentialDrag(PointerData e) => e.DragsAtOnce = true;

    public override void OnPointerDown(PointerData e)
    {
        base.OnPointerDown(e);
        FollowPointer(e);
    }

    public virtual void OnDrag(PointerData e) => FollowPointer(e);

    protected internal override void WhenResized() => ShowValue();

    private protected override void WhenSwitched()
    {
        base.WhenSwitched();
        if (Running)
            ShowValue();
    }

    private protected float Share
    {
        // An empty or inverted range counts as 0, which avoids a division by zero.
        get => max > min ? (value - min) / (max - min) : 0;
        // Goes through Value, so rounding applies and the share read back can differ from the one
        // set.
        set => Value = min + (max - min) * value;
    }
    private protected Axis Axis => from is Side.Left or Side.Right ? Axis.Horizontal : Axis.Vertical;
    private protected bool IsReversed => from is Side.Right or Side.Top;

    /// <summary>The share of the slider's length that the handle covers.</summary>
    private protected virtual float HandleShare =>
        handle is null ? 0 : Math.Min(1, Length(handle.Size) / Math.Max(1, Length(Box.Size)));

    private protected virtual void ShowValue()
    {
        if (Owner is null)
            return;
        if (bar is { Alive: true })
            ShowBar(bar);
        if (handle is not { Alive: true })
            return;
        // Layout coordinates grow to the right and upwards, so the share is flipped when the
        // lowest value is at the right or top.
        var position = IsReversed ? 1 - Share : Share;
        // Keeps the whole handle inside the slider: with a length of 200 and a handle of 20, the
        // middle runs from 0.05 to 0.95.
        var middle = HandleShare / 2 + position * (1 - HandleShare);
        var anchorMin = handle.AnchorMin;
        var anchorMax = handle.AnchorMax;
        var anchored = handle.AnchoredPosition;
        if (Axis == Axis.Horizontal)
        {
            anchorMin.X = middle;
            anchorMax.X = middle;
            // Centres the handle on its anchor whatever its pivot is: a pivot of 0 and a size of
            // 20 give -10.
            anchored.X = (handle.Pivot.X - 0.5f) * handle.Size.X;
        }
        else
        {
            anchorMin.Y = middle;
            anchorMax.Y = middle;
            anchored.Y = (handle.Pivot.Y - 0.5f) * handle.Size.Y;
        }
        // Read before the anchors change and restored last, because the size also depends on the
        // distance between the anchors.
        var size = handle.Size;
        handle.AnchorMin = anchorMin;
        handle.AnchorMax = anchorMax;
        handle.AnchoredPosition = anchored;
        handle.Size = size;
    }

    void ShowBar(CanvasRect bar)
    {
        if (bar.Parent is not CanvasRect parent)
            return;
        var lowerLeft = bar.OffsetMin + bar.AnchorMin * parent.Size;
        var upperRight = bar.OffsetMax + bar.AnchorMax * parent.Size;
        // The gap between the parent's edge and the bar's starting edge. With a parent of 200, a
        // gap of 10 and a share of 0.5, the bar becomes 90 long.
        var inset = IsReversed ? Length(parent.Size - upperRight) : Length(lowerLeft);
        var length = Math.Max(0, Length(parent.Size) - 2 * inset) * Share;
        bar.Size = Axis == Axis.Horizontal ? bar.Size with { X = length } : bar.Size with { Y = length };
    }

    private protected float Length(Vector2 v) => Axis == Axis.Horizontal ? v.X : v.Y;

    private protected virtual void FollowPointer(PointerData e)
    {
        if (
            !Running
            || !Interactable
            || e.Button != PointerButton.Primary
            || !Box.ScreenToLocal(e.Position, e.PressCamera, out var position)
        )
            return;
        var rect = Box.Rect;
        var share = Length(position - new Vector2(rect.X, rect.Y)) / Math.Max(1, Length(Box.Size));
        // Inverts the handle placement in ShowValue, so the handle's middle follows the pointer.
        // The lower limit avoids a division by zero when the handle fills the slider.
        share = (share - HandleShare / 2) / Math.Max(0.001f, 1 - HandleShare);
        Share = Math.Clamp(IsReversed ? 1 - share : share, 0, 1);
    }

    void SetValue(float newValue)
    {
        // Clamping comes after rounding, so a fractional limit can still be the result. The inner
        // Max keeps Clamp from throwing when min exceeds max; the value is then min.
        newValue = Math.Clamp(wholeNumbers ? MathF.Round(newValue) : newValue, min, Math.Max(min, max));
        var changed = newValue != value;
        value = newValue;
        // Redraws even if the value is unchanged, since a new range moves the handle too, and
        // before listeners run.
        ShowValue();
        if (changed)
            Changed.Raise(value);
    }
}
