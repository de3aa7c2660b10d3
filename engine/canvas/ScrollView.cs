using System.Numerics;

namespace Engine;

/// <summary>
/// A view that scrolls its content by drag and mouse wheel, with inertia and elastic edges. Lists that only create the
/// visible cells derive from it, and override how cells are updated and positions are calculated.
/// </summary>
public partial class ScrollView : CanvasPart, IDragReady, IDragBegin, IDrag, IDragEnd, IWheel
{
    /// <summary>Whether the content can be dragged beyond its edges, and whether it then springs back.</summary>
    public enum MovementType
    {
        /// <summary>The content can be pulled as far as the player likes.</summary>
        Unrestricted,

        /// <summary>The content can be pulled beyond its edge, and springs back.</summary>
        Elastic,

        /// <summary>The content stops at its edge.</summary>
        Clamped,
    }

    /// <summary>
    /// How strongly the content follows the pointer beyond its edge. It follows less the further it is pulled.
    /// </summary>
    const float RubberStrength = 0.55f;

    const float MinGlideSpeed = 1;
    const float VelocitySmoothing = 10;
    const float Tolerance = 0.01f;

    [Saved]
    CanvasRect? content,
        viewport;

    // Where the cursor and the content were when the drag began.
    Vector2 startCursor;
    Vector2 contentStart;

    // The view's state when it was last saved. If it has changed since, WhenLate raises Changed.
    Vector2 previousPosition;
    Bounds previousView;
    Bounds previousContent;
    int previousCells;

    /// <summary>The rectangle that is scrolled.</summary>
    public CanvasRect? Content
    {
        get => content;
        set => content = value;
    }

    /// <summary>The visible area. The view's own rectangle is used if none is set.</summary>
    public CanvasRect? Viewport
    {
        get => viewport;
        set
        {
            viewport = value;
            if (Running)
                Canvases.Register(this);
        }
    }

    [Saved]
    public bool Horizontal { get; set; } = true;

    [Saved]
    public bool Vertical { get; set; } = true;

    [Saved]
    public MovementType Movement { get; set; } = MovementType.Elastic;

    /// <summary>The approximate time, in seconds, in which content springs back to its edge.</summary>
    [Saved]
    public float Elasticity { get; set; } = 0.1f;

    [Saved]
    public bool Inertia { get; set; } = true;

    /// <summary>The share of the speed that is left after one second of gliding.</summary>
    [Saved]
    public float DecelerationRate { get; set; } = 0.135f;

    [Saved]
    public float ScrollSensitivity { get; set; } = 1;

    /// <summary>The speed of the content in units per second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>
    /// The scroll position from 0 to 1. Horizontally 0 is the left end. Vertically 0 is the bottom end, or the top end
    /// in lists that override this.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get => new(GetNormalizedPosition(Axis.Horizontal), GetNormalizedPosition(Axis.Vertical));
        set
        {
            SetNormalizedPosition(value.X, Axis.Horizontal);
            SetNormalizedPosition(value.Y, Axis.Vertical);
        }
    }

    /// <summary>
    /// The <see cref="NormalizedPosition"/> of the upper left corner, except in lists that count from the top.
    /// </summary>
    public static readonly Vector2 UpperLeft = new(0, 1);

    /// <summary>Raised at most once per frame, after the position, a size or the number of cells has changed.</summary>
    public Signal<Vector2> Changed { get; } = new();

    public virtual void StopMovement() => Velocity = default;

    public virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (content is null)
            return;
        var current = content.AnchoredPosition;
        if (!Horizontal)
            position.X = current.X;
        if (!Vertical)
            position.Y = current.Y;
        if (position == current)
            return;
        content.AnchoredPosition = position;
        UpdateBounds(updateItems: true);
    }

    // ---------- pointer

    /// <summary>Stops a glide when the content is touched.</summary>
    public virtual void OnInitializePotentialDrag(PointerData e)
    {
        if (e.Button == PointerButton.Primary)
            StopMovement();
    }

    public virtual void OnBeginDrag(PointerData e)
    {
        if (e.Button != PointerButton.Primary || !CanMove)
            return;
        UpdateBounds(updateItems: true);
        BeginDrag(e.Position, e.PressCamera);
    }

    public virtual void OnDrag(PointerData e)
    {
        if (
            e.Button != PointerButton.Primary
            || !CanMove
            || !ViewRect.ScreenToLocal(e.Position, e.PressCamera, out var cursor)
        )
            return;
        // A derived class can replace OnBeginDrag, so the drag has possibly not been started yet.
        if (!Dragging)
            BeginDrag(e.Position - e.Delta, e.PressCamera);
        UpdateBounds(updateItems: true);
        var current = content!.AnchoredPosition;
        var position = contentStart + (cursor - startCursor) * DragSpeed;
        var overshoot = OffsetAfter(position - current);
        position += overshoot;
        if (Movement == MovementType.Elastic)
            position -=
                new Vector2(Rubber(overshoot.X, ViewBounds.Half.X * 2), Rubber(overshoot.Y, ViewBounds.Half.Y * 2))
                * RubberScale;
        SetContentAnchoredPosition(position);
    }

    public virtual void OnEndDrag(PointerData e)
    {
        if (e.Button == PointerButton.Primary)
            Dragging = false;
    }

    public virtual void OnScroll(PointerData e)
    {
        if (!CanMove)
            return;
        EnsureLayout();
        UpdateBounds(updateItems: true);
        // On a canvas that is mirrored for right-to-left languages, the horizontal wheel is reversed too.
        var wheel = Canvas is { Root.IsRightToLeft: true } ? e.Wheel with { X = -e.Wheel.X } : e.Wheel;
        // Turning the wheel down shows what is below. In a view that scrolls along one axis only, it shows what comes
        // next.
        var movement = -wheel;
        if (Vertical && !Horizontal)
            movement = new(0, ForwardDistance(wheel));
        else if (Horizontal && !Vertical)
            movement = new(-ForwardDistance(wheel), 0);
        var current = content!.AnchoredPosition;
        var position = current + movement * ScrollSensitivity;
        if (Movement == MovementType.Clamped)
            position += OffsetAfter(position - current);
        SetContentAnchoredPosition(position);
        UpdateBounds(updateItems: true);
    }

    /// <summary>
    /// Returns how far the wheel was turned forward, which is down or to the right. Negative if it was turned up or to
    /// the left.
    /// </summary>
    protected static float ForwardDistance(Vector2 wheel) => Math.Abs(wheel.X) > Math.Abs(wheel.Y) ? wheel.X : -wheel.Y;

    // ---------- movement per frame

    protected internal override void WhenLate()
    {
        if (content is not { Alive: true })
            return;
        EnsureLayout();
        ShowBars();
        UpdateBounds(updateItems: true);
        if (IsMovedByCode)
            return;

        var seconds = Time.RealDelta;
        var overshoot = OffsetAfter(move: default);
        if (!Dragging && (overshoot != default || Velocity != default))
            overshoot = Glide(overshoot, seconds);
        var position = content.AnchoredPosition;
        if (Dragging && Inertia && seconds > 0)
            Velocity = Vector2.Lerp(
                Velocity,
                (position - previousPosition) / seconds,
                Math.Min(1, seconds * VelocitySmoothing)
            );
        if (
            ViewBounds == previousView
            && ContentBounds == previousContent
            && position == previousPosition
            && LiveCells == previousCells
        )
            return;
        UpdateBars(overshoot);
        Changed.Raise(NormalizedPosition);
        SaveState();
    }

    Vector2 Glide(Vector2 overshoot, float seconds)
    {
        var current = content!.AnchoredPosition;
        var position = current;
        var velocity = Velocity;
        (position.X, velocity.X) = GlideAxis(current.X, overshoot.X, velocity.X, seconds);
        (position.Y, velocity.Y) = GlideAxis(current.Y, overshoot.Y, velocity.Y, seconds);
        Velocity = velocity;
        if (Movement == MovementType.Clamped)
        {
            overshoot = OffsetAfter(position - current);
            position += overshoot;
        }
        SetContentAnchoredPosition(position);
        return overshoot;
    }

    (float Position, float Velocity) GlideAxis(float position, float overshoot, float velocity, float seconds)
    {
        if (Movement == MovementType.Elastic && overshoot != 0)
            return SpringBack(position, position + overshoot, velocity, seconds);
        if (!Inertia)
            return (position, 0);
        velocity *= MathF.Pow(DecelerationRate, seconds);
        if (Math.Abs(velocity) < MinGlideSpeed)
            velocity = 0;
        return (position + velocity * seconds, velocity);
    }

    /// <summary>
    /// Returns the next position and speed of content that springs back to its edge, without swinging around it: a
    /// critically damped spring.
    /// </summary>
    (float Position, float Velocity) SpringBack(float position, float target, float velocity, float seconds)
    {
        var stiffness = 2 / Math.Max(0.0001f, Elasticity);
        var decay = MathF.Exp(-stiffness * seconds);
        var distance = position - target;
        var push = (velocity + stiffness * distance) * seconds;
        var next = (distance + push) * decay;
        velocity = (velocity - stiffness * push) * decay;
        return Math.Abs(next) < Tolerance && Math.Abs(velocity) < MinGlideSpeed
            ? (target, 0)
            : (target + next, velocity);
    }

    void BeginDrag(Vector2 screen, Camera? camera)
    {
        ViewRect.ScreenToLocal(screen, camera, out startCursor);
        contentStart = content!.AnchoredPosition;
        Dragging = true;
    }

    /// <summary>Returns the offset that brings the content back to the edges of the viewport after a move.</summary>
    protected Vector2 OffsetAfter(Vector2 move)
    {
        if (Movement == MovementType.Unrestricted)
            return default;
        var contentMin = ContentBounds.Center - ContentBounds.Half;
        var contentMax = ContentBounds.Center + ContentBounds.Half;
        var viewMin = ViewBounds.Center - ViewBounds.Half;
        var viewMax = ViewBounds.Center + ViewBounds.Half;
        var offset = default(Vector2);
        if (Horizontal)
        {
            if (contentMin.X + move.X > viewMin.X)
                offset.X = viewMin.X - contentMin.X - move.X;
            else if (contentMax.X + move.X < viewMax.X)
                offset.X = viewMax.X - contentMax.X - move.X;
        }
        if (Vertical)
        {
            if (contentMax.Y + move.Y < viewMax.Y)
                offset.Y = viewMax.Y - contentMax.Y - move.Y;
            else if (contentMin.Y + move.Y > viewMin.Y)
                offset.Y = viewMin.Y - contentMin.Y - move.Y;
        }
        // Ignore rounding errors, which would otherwise keep a resting list moving.
        const float rounding = 0.001f;
        if (Math.Abs(offset.X) < rounding)
            offset.X = 0;
        if (Math.Abs(offset.Y) < rounding)
            offset.Y = 0;
        return offset;
    }

    static float Rubber(float overshoot, float view) =>
        overshoot == 0 || view <= 0
            ? 0
            : (1 - 1 / (Math.Abs(overshoot) * RubberStrength / view + 1)) * view * Math.Sign(overshoot);

    bool CanMove => Running && content is { Alive: true };

    void SaveState()
    {
        previousPosition = content?.AnchoredPosition ?? default;
        previousView = ViewBounds;
        previousContent = ContentBounds;
        previousCells = LiveCells;
    }
}
