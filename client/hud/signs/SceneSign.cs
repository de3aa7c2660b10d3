namespace Ordovan.GameLogic.UI;

/// <summary>
/// The calculation of where signs for places in the scene can stand. All rectangles are in screen pixels, from the
/// lower left.
/// </summary>
public static class SceneSign
{
    const float Gap = 4;

    static readonly List<Rect> bars = [];
    static readonly List<Rect> fixedBars = [];
    static int measuredFrame = -1;

    static SceneSign() => StaticState.OnReset(static () => measuredFrame = -1);

    /// <summary>Returns the rectangles of all marked parts in this frame.</summary>
    /// <param name="skipHiding">Whether to leave out the parts that hide by themselves.</param>
    static List<Rect> Bars(bool skipHiding)
    {
        if (measuredFrame != Time.Frame)
        {
            measuredFrame = Time.Frame;
            bars.Clear();
            fixedBars.Clear();
            foreach (var bar in Bar.All)
            {
                bars.Add(bar.Area);
                if (!bar.givesWay)
                    fixedBars.Add(bars[^1]);
            }
        }
        return skipHiding ? fixedBars : bars;
    }

    /// <summary>Returns the rectangle of a part.</summary>
    public static Rect AreaOf(CanvasRect box, Camera? eye)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        // In right-to-left languages windows are mirrored, and the corners are swapped.
        var first = CanvasRect.ToScreen(corners[0], eye);
        var opposite = CanvasRect.ToScreen(corners[2], eye);
        var low = Vector2.Min(first, opposite);
        var high = Vector2.Max(first, opposite);
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>Returns the rectangle around all visible parts.</summary>
    public static Rect AreaOf(ReadOnlySpan<SceneObject> parts, Camera? eye)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var part in parts)
        {
            if (!part.Active)
                continue;
            var area = AreaOf((CanvasRect)part.Transform, eye);
            low = Vector2.Min(low, new(area.X, area.Y));
            high = Vector2.Max(high, new(area.X + area.Width, area.Y + area.Height));
        }
        return low.X > high.X ? default : new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    public static bool DoOverlap(Rect one, Rect other) =>
        one.X < other.X + other.Width
        && other.X < one.X + one.Width
        && one.Y < other.Y + other.Height
        && other.Y < one.Y + one.Height;

    /// <summary>Returns whether a marked part covers some of the sign.</summary>
    public static bool IsCovered(Rect sign, bool skipHiding = false)
    {
        foreach (var bar in Bars(skipHiding))
            if (DoOverlap(sign, bar))
                return true;
        return false;
    }

    /// <summary>
    /// Returns the shortest move that brings a sign to a free part of the screen. It goes up or down if possible,
    /// otherwise sideways or diagonally.
    /// </summary>
    /// <param name="skipHiding">Whether parts that hide by themselves can be ignored.</param>
    public static Vector2 OffsetToFreeSpace(Rect sign, bool skipHiding = false)
    {
        var inside = sign with
        {
            X = ClampTo(sign.X, sign.Width, Screen.Width),
            Y = ClampTo(sign.Y, sign.Height, Screen.Height),
        };
        var free = inside;
        if (IsCovered(inside, skipHiding) && !Slide(inside, across: false, ref free, skipHiding))
        {
            // Also try a diagonal move, which can be much shorter than going sideways past a long bar.
            var corner = inside;
            var foundSideways = Slide(inside, across: true, ref free, skipHiding);
            if (
                Turn(inside, ref corner, skipHiding)
                && (!foundSideways || Distance(inside, corner) < Distance(inside, free))
            )
                free = corner;
        }
        return new(free.X - sign.X, free.Y - sign.Y);
    }

    static float Distance(Rect from, Rect to) => Math.Abs(to.X - from.X) + Math.Abs(to.Y - from.Y);

    /// <summary>
    /// Finds the nearest free place to the left or right of a marked part, moved up or down as needed. Returns false if
    /// there is none.
    /// </summary>
    static bool Turn(Rect sign, ref Rect free, bool skipHiding)
    {
        var shortest = float.MaxValue;
        foreach (var bar in Bars(skipHiding))
        foreach (var x in (ReadOnlySpan<float>)[bar.X - sign.Width - Gap, bar.X + bar.Width + Gap])
        {
            var candidate = sign with { X = x };
            if (x < 0 || x + sign.Width > Screen.Width || !Slide(candidate, across: false, ref candidate, skipHiding))
                continue;
            var distance = Distance(sign, candidate);
            if (distance >= shortest)
                continue;
            shortest = distance;
            free = candidate;
        }
        return shortest < float.MaxValue;
    }

    static float ClampTo(float at, float size, float screen) => Math.Max(Gap, Math.Min(at, screen - size - Gap));

    /// <summary>
    /// Finds the nearest free place directly beside a marked part, either sideways or above and below. Returns false if
    /// there is none.
    /// </summary>
    static bool Slide(Rect sign, bool across, ref Rect free, bool skipHiding)
    {
        var shortest = float.MaxValue;
        foreach (var bar in Bars(skipHiding))
        {
            if (across)
            {
                Try(sign with { X = bar.X - sign.Width - Gap }, ref free);
                Try(sign with { X = bar.X + bar.Width + Gap }, ref free);
            }
            else
            {
                Try(sign with { Y = bar.Y - sign.Height - Gap }, ref free);
                Try(sign with { Y = bar.Y + bar.Height + Gap }, ref free);
            }
        }
        return shortest < float.MaxValue;

        void Try(Rect candidate, ref Rect free)
        {
            var distance = Distance(sign, candidate);
            var isOnScreen =
                candidate.X >= 0
                && candidate.Y >= 0
                && candidate.X + candidate.Width <= Screen.Width
                && candidate.Y + candidate.Height <= Screen.Height;
            if (distance >= shortest || !isOnScreen || IsCovered(candidate, skipHiding))
                return;
            shortest = distance;
            free = candidate;
        }
    }

    /// <summary>Places a sign above a point of the scene.</summary>
    /// <param name="extent">The rectangle that the sign covers now.</param>
    /// <param name="important">Whether the sign must stay visible as long as its place is. Other signs hide if
    /// they would have to move too far.</param>
    /// <returns>Whether the whole sign is visible.</returns>
    public static bool Place(CanvasRect sign, Canvas canvas, Vector3 place, Camera scene, Rect extent, bool important)
    {
        var at = scene.ToScreen(place);
        var oldPosition = CanvasRect.ToScreen(sign.Position, canvas.Camera);
        var area = extent with { X = extent.X + at.X - oldPosition.X, Y = extent.Y + at.Y - oldPosition.Y };
        // If the place of a sign is far outside the screen, the sign may leave the screen, too.
        var farX = Screen.Width * VisibleMargin;
        var farY = Screen.Height * VisibleMargin;
        var near = at.X > -farX && at.Y > -farY && at.X < Screen.Width + farX && at.Y < Screen.Height + farY;
        var step = near && (important || IsCovered(area)) ? OffsetToFreeSpace(area) : default;
        // Signs may move further down than up or sideways. Below its place, a sign still covers its own building. Above
        // or beside it, the sign would soon seem to belong to another one.
        var mostWay = area.Height * (step.Y < 0 ? MostHeightsDown : 1);
        if (!important && step.LengthSquared() > mostWay * mostWay)
            step = default;
        if (
            canvas.Box.ScreenToLocal(new(at.X + step.X, at.Y + step.Y), canvas.Camera, out var local)
            && Vector2.DistanceSquared(local, sign.AnchoredPosition) > MinMove
        )
            sign.AnchoredPosition = local;
        return important || !IsCovered(area with { X = area.X + step.X, Y = area.Y + step.Y });
    }

    /// <summary>
    /// How far beyond the screen's edge a place still counts as visible, as a fraction of the screen. Most buildings
    /// are larger than their base.
    /// </summary>
    const float VisibleMargin = 0.15f;

    const float MostHeightsDown = 2.5f;

    /// <summary>
    /// The smallest squared distance by which a sign is moved. Without it, rounding errors would redraw the sign in
    /// each frame.
    /// </summary>
    const float MinMove = 0.0001f;
}
