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
    bool whole;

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
        get => whole;
        set
        {
            whole = value;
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
        get => max > min ? (value - min) / (max - min) : 0;
        set => Value = min + (max - min) * value;
    }
    private protected int Axis => from is Side.Left or Side.Right ? 0 : 1;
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
        var place = IsReversed ? 1 - Share : Share;
        var middle = HandleShare / 2 + place * (1 - HandleShare);
        var anchorMin = handle.AnchorMin;
        var anchorMax = handle.AnchorMax;
        var anchored = handle.AnchoredPosition;
        if (Axis == 0)
            (anchorMin.X, anchorMax.X, anchored.X) = (middle, middle, (handle.Pivot.X - 0.5f) * handle.Size.X);
        else
            (anchorMin.Y, anchorMax.Y, anchored.Y) = (middle, middle, (handle.Pivot.Y - 0.5f) * handle.Size.Y);
        var size = handle.Size;
        (handle.AnchorMin, handle.AnchorMax, handle.AnchoredPosition) = (anchorMin, anchorMax, anchored);
        handle.Size = size;
    }

    void ShowBar(CanvasRect bar)
    {
        if (bar.Parent is not CanvasRect around)
            return;
        var low = bar.OffsetMin + bar.AnchorMin * around.Size;
        var high = bar.OffsetMax + bar.AnchorMax * around.Size;
        var inset = IsReversed ? Length(around.Size - high) : Length(low);
        var length = Math.Max(0, Length(around.Size) - 2 * inset) * Share;
        bar.Size = Axis == 0 ? bar.Size with { X = length } : bar.Size with { Y = length };
    }

    private protected float Length(Vector2 v) => Axis == 0 ? v.X : v.Y;

    private protected virtual void FollowPointer(PointerData e)
    {
        if (
            !Running
            || !Interactable
            || e.Button != PointerButton.Primary
            || !Box.ScreenToLocal(e.Position, e.PressCamera, out var at)
        )
            return;
        var rect = Box.Rect;
        var share = Length(at - new Vector2(rect.X, rect.Y)) / Math.Max(1, Length(Box.Size));
        share = (share - HandleShare / 2) / Math.Max(0.001f, 1 - HandleShare);
        Share = Math.Clamp(IsReversed ? 1 - share : share, 0, 1);
    }

    void SetValue(float next)
    {
        next = Math.Clamp(whole ? MathF.Round(next) : next, min, Math.Max(min, max));
        var changed = next != value;
        value = next;
        ShowValue();
        if (changed)
            Changed.Raise(value);
    }
}

/// <summary>A slider whose handle shows the visible share of the content by its size.</summary>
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
            handle.Size = Axis == 0 ? handle.Size with { X = length } : handle.Size with { Y = length };
        }
        base.ShowValue();
    }

    /// <summary>Moves the handle with the pointer. A press beside the handle first centres it there.</summary>
    private protected override void FollowPointer(PointerData e)
    {
        if (
            !Interactable
            || e.Button != PointerButton.Primary
            || !Box.ScreenToLocal(e.Position, e.PressCamera, out var at)
        )
            return;
        var rect = Box.Rect;
        var pointer = Length(at - new Vector2(rect.X, rect.Y)) / Math.Max(1, Length(Box.Size));
        if (IsReversed)
            pointer = 1 - pointer;
        var free = Math.Max(0.001f, 1 - HandleShare);
        if (e.Dragged is null)
        {
            grabOffset = pointer - Share * free;
            if (grabOffset < 0 || grabOffset > HandleShare)
                grabOffset = HandleShare / 2;
        }
        Share = Math.Clamp((pointer - grabOffset) / free, 0, 1);
    }
}
