using System.Numerics;
namespace Engine;

/// <summary>
/// Moves its content behind a window: by drag, wheel, glide and the elastic edge. Lists that hold live cells only derive from
/// it; they replace how cells are updated and how the position is reckoned.
/// </summary>
public partial class ScrollView : CanvasPart, IDragReady, IDragBegin, IDrag, IDragEnd, IWheel
{
    public enum MovementType { Unrestricted, Elastic, Clamped }

    /// <summary>The further beyond its edge, the less the content follows the pointer.</summary>
    const float RubberStrength = 0.55f;
    const float LeastGlide = 1, VelocityFollows = 10, Nearly = 0.01f;

    [Saved] CanvasRect? content, viewport;
    Vector2 startCursor, contentStart, previousPosition;
    Bounds previousView, previousContent;
    int previousCells;

    /// <summary>Hangs on the edge where the list begins, and grows with what it holds.</summary>
    public CanvasRect? Content { get => content; set => content = value; }
    /// <summary>The window; the view's own rectangle when none is set.</summary>
    public CanvasRect? Viewport
    {
        get => viewport;
        set
        {
            viewport = value;
            if (Running) Canvases.Register(this);
        }
    }
    [Saved] public bool Horizontal { get; set; } = true;
    [Saved] public bool Vertical { get; set; } = true;
    [Saved] public MovementType Movement { get; set; } = MovementType.Elastic;
    /// <summary>Seconds in which content beyond its edge comes back.</summary>
    [Saved] public float Elasticity { get; set; } = 0.1f;
    [Saved] public bool Inertia { get; set; } = true;
    /// <summary>What is left of a glide's speed after a second.</summary>
    [Saved] public float DecelerationRate { get; set; } = 0.135f;
    [Saved] public float ScrollSensitivity { get; set; } = 1;
    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Horizontally 0 is the left end; vertically 0 is the bottom, in lists the top.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(GetNormalizedPosition(0), GetNormalizedPosition(1));
        set
        {
            SetNormalizedPosition(value.X, 0);
            SetNormalizedPosition(value.Y, 1);
        }
    }
    /// <summary>Once a frame, when the place, the boxes or the number of cells differ.</summary>
    public Signal<Vector2> Changed { get; } = new();

    public virtual void StopMovement() => Velocity = default;

    public virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (content is null) return;
        var now = content.AnchoredPosition;
        if (!Horizontal) position.X = now.X;
        if (!Vertical) position.Y = now.Y;
        if (position == now) return;
        content.AnchoredPosition = position;
        UpdateBounds(true);
    }

    // ---------- pointer

    /// <summary>A touch stops a glide.</summary>
    public virtual void OnInitializePotentialDrag(PointerData e)
    {
        if (e.Button == PointerButton.Primary) StopMovement();
    }

    public virtual void OnBeginDrag(PointerData e)
    {
        if (e.Button != PointerButton.Primary || !CanMove) return;
        UpdateBounds(true);
        BeginDrag(e.Position, e.PressEye);
    }

    public virtual void OnDrag(PointerData e)
    {
        if (e.Button != PointerButton.Primary || !CanMove || !ViewRect.ScreenToLocal(e.Position, e.PressEye, out var cursor)) return;
        // Whoever replaced the first step still gets the movement.
        if (!Dragging) BeginDrag(e.Position - e.Delta, e.PressEye);
        UpdateBounds(true);
        var now = content!.AnchoredPosition;
        var position = contentStart + (cursor - startCursor) * DragSpeed;
        var over = OffsetAfter(position - now);
        position += over;
        if (Movement == MovementType.Elastic)
            position -= new Vector2(Rubber(over.X, ViewBounds.Half.X * 2), Rubber(over.Y, ViewBounds.Half.Y * 2)) * RubberScale;
        SetContentAnchoredPosition(position);
    }

    public virtual void OnEndDrag(PointerData e)
    {
        if (e.Button == PointerButton.Primary) Dragging = false;
    }

    public virtual void OnScroll(PointerData e)
    {
        if (!CanMove) return;
        EnsureLayout();
        UpdateBounds(true);
        // Where lines run from the right, the canvas stands as in a mirror.
        var wheel = Canvas is { Root.FromRight: true } ? e.Wheel with { X = -e.Wheel.X } : e.Wheel;
        // Wheel down shows what is below, or in a view that has one axis only what comes next on it.
        var by = -wheel;
        if (Vertical && !Horizontal) by = new(0, Onward(wheel));
        else if (Horizontal && !Vertical) by = new(-Onward(wheel), 0);
        var now = content!.AnchoredPosition;
        var position = now + by * ScrollSensitivity;
        if (Movement == MovementType.Clamped) position += OffsetAfter(position - now);
        SetContentAnchoredPosition(position);
        UpdateBounds(true);
    }

    /// <summary>How far a wheel asks for what comes next: it turned down, or to the right.</summary>
    protected static float Onward(Vector2 wheel) => Math.Abs(wheel.X) > Math.Abs(wheel.Y) ? wheel.X : -wheel.Y;

    // ---------- each frame

    protected internal override void WhenLate()
    {
        if (content is not { Alive: true }) return;
        EnsureLayout();
        ShowBars();
        UpdateBounds(true);
        if (Held) return;

        var seconds = Time.RealDelta;
        var over = OffsetAfter(default);
        if (!Dragging && (over != default || Velocity != default)) over = Glide(over, seconds);
        var position = content.AnchoredPosition;
        if (Dragging && Inertia && seconds > 0)
            Velocity = Vector2.Lerp(Velocity, (position - previousPosition) / seconds, Math.Min(1, seconds * VelocityFollows));
        if (ViewBounds == previousView && ContentBounds == previousContent && position == previousPosition && LiveCells == previousCells) return;
        UpdateBars(over);
        Changed.Raise(NormalizedPosition);
        Remember();
    }

    Vector2 Glide(Vector2 over, float seconds)
    {
        var now = content!.AnchoredPosition;
        var (position, velocity) = (now, Velocity);
        (position.X, velocity.X) = GlideAxis(now.X, over.X, velocity.X, seconds);
        (position.Y, velocity.Y) = GlideAxis(now.Y, over.Y, velocity.Y, seconds);
        Velocity = velocity;
        if (Movement == MovementType.Clamped)
        {
            over = OffsetAfter(position - now);
            position += over;
        }
        SetContentAnchoredPosition(position);
        return over;
    }

    (float Position, float Velocity) GlideAxis(float at, float over, float velocity, float seconds)
    {
        if (Movement == MovementType.Elastic && over != 0) return SpringBack(at, at + over, velocity, seconds);
        if (!Inertia) return (at, 0);
        velocity *= MathF.Pow(DecelerationRate, seconds);
        if (Math.Abs(velocity) < LeastGlide) velocity = 0;
        return (at + velocity * seconds, velocity);
    }

    /// <summary>A critically damped spring: it comes back without swinging over.</summary>
    (float Position, float Velocity) SpringBack(float at, float goal, float velocity, float seconds)
    {
        var pull = 2 / Math.Max(0.0001f, Elasticity);
        var left = MathF.Exp(-pull * seconds);
        var (way, push) = (at - goal, (velocity + pull * (at - goal)) * seconds);
        var next = (way + push) * left;
        velocity = (velocity - pull * push) * left;
        return Math.Abs(next) < Nearly && Math.Abs(velocity) < LeastGlide ? (goal, 0) : (goal + next, velocity);
    }

    void BeginDrag(Vector2 screen, Camera? eye)
    {
        ViewRect.ScreenToLocal(screen, eye, out startCursor);
        contentStart = content!.AnchoredPosition;
        Dragging = true;
    }

    /// <summary>What would bring the content, moved so far, back to the edges of the window.</summary>
    Vector2 OffsetAfter(Vector2 move)
    {
        if (Movement == MovementType.Unrestricted) return default;
        var (low, high) = (ContentBounds.Center - ContentBounds.Half, ContentBounds.Center + ContentBounds.Half);
        var (viewLow, viewHigh) = (ViewBounds.Center - ViewBounds.Half, ViewBounds.Center + ViewBounds.Half);
        var offset = default(Vector2);
        if (Horizontal)
        {
            if (low.X + move.X > viewLow.X) offset.X = viewLow.X - low.X - move.X;
            else if (high.X + move.X < viewHigh.X) offset.X = viewHigh.X - high.X - move.X;
        }
        if (Vertical)
        {
            if (high.Y + move.Y < viewHigh.Y) offset.Y = viewHigh.Y - high.Y - move.Y;
            else if (low.Y + move.Y > viewLow.Y) offset.Y = viewLow.Y - low.Y - move.Y;
        }
        // Rounding must not keep a resting list busy.
        if (Math.Abs(offset.X) < 0.001f) offset.X = 0;
        if (Math.Abs(offset.Y) < 0.001f) offset.Y = 0;
        return offset;
    }

    static float Rubber(float over, float view) => over == 0 || view <= 0 ? 0 : (1 - 1 / (Math.Abs(over) * RubberStrength / view + 1)) * view * Math.Sign(over);

    bool CanMove => Running && content is { Alive: true };

    void Remember() => (previousPosition, previousView, previousContent, previousCells) =
        (content?.AnchoredPosition ?? default, ViewBounds, ContentBounds, LiveCells);
}
