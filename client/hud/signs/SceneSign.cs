namespace Ordovan.GameLogic.UI;

/// <summary>
/// The calculation of where signs for places in the scene can stand. All rectangles are in screen pixels, from the
/// lower left.
/// </summary>
public static class SceneSign
{
    const float Gap = 4;

    /// <summary>
    /// How far beyond the screen's edge a place still counts as visible, as a fraction of the screen. Most buildings
    /// are larger than their base.
    /// </summary>
    const float VisibleMargin = 0.15f;

    const float MaxHeightsDown = 2.5f;

    /// <summary>
    /// The smallest squared distance by which a sign is moved. Without it, rounding errors would redraw the sign in
    /// each frame.
    /// </summary>
    const float MinMove = 0.0001f;

    static readonly List<Rect> bars = [];
    static readonly List<Rect> fixedBars = [];
    static int measuredFrame = -1;

    static SceneSign() => StaticState.OnReset(static () => measuredFrame = -1);

    /// <summary>
    /// Returns the rectangles of all parts of the screen that signs must not cover, see <see cref="Bar"/>.
    /// </summary>
    /// <param name="skipHiding">Whether to leave out the parts that hide by themselves.</param>
    static List<Rect> GetBars(bool skipHiding)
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
    public static Rect AreaOf(CanvasRect box, Camera? camera)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        // In right-to-left languages windows are mirrored, and the corners are swapped.
        var first = CanvasRect.ToScreen(corners[0], camera);
        var opposite = CanvasRect.ToScreen(corners[2], camera);
        var min = Vector2.Min(first, opposite);
        var max = Vector2.Max(first, opposite);
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    /// <summary>Returns the rectangle around all visible parts.</summary>
    public static Rect AreaOf(ReadOnlySpan<SceneObject> parts, Camera? camera)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var part in parts)
        {
            if (!part.Active)
                continue;
            var area = AreaOf((CanvasRect)part.Transform, camera);
            min = Vector2.Min(min, new(area.X, area.Y));
            max = Vector2.Max(max, new(area.X + area.Width, area.Y + area.Height));
        }
        return min.X > max.X ? default : new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    public static bool DoOverlap(Rect one, Rect other) =>
        one.X < other.X + other.Width
        && other.X < one.X + one.Width
        && one.Y < other.Y + other.Height
        && other.Y < one.Y + one.Height;

    /// <summary>
    /// Returns whether a part of the screen that is marked with <see cref="Bar"/> covers some of the sign.
    /// </summary>
    public static bool IsCovered(Rect sign, bool skipHiding = false)
    {
        foreach (var bar in GetBars(skipHiding))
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
        var freeArea = inside;
        if (IsCovered(inside, skipHiding) && !FindStraightMove(inside, isSideways: false, ref freeArea, skipHiding))
        {
            // Also try a diagonal move, which can be much shorter than going sideways past a long bar.
            var diagonalArea = inside;
            var foundSideways = FindStraightMove(inside, isSideways: true, ref freeArea, skipHiding);
            if (
                FindDiagonalMove(inside, ref diagonalArea, skipHiding)
                && (!foundSideways || Distance(inside, diagonalArea) < Distance(inside, freeArea))
            )
                freeArea = diagonalArea;
        }
        return new(freeArea.X - sign.X, freeArea.Y - sign.Y);
    }

    static float Distance(Rect from, Rect to) => Math.Abs(to.X - from.X) + Math.Abs(to.Y - from.Y);

    /// <summary>
    /// Finds the nearest free place to the left or right of a <see cref="Bar"/>, moved up or down as needed. Returns
    /// false if there is none.
    /// </summary>
    static bool FindDiagonalMove(Rect sign, ref Rect freeArea, bool skipHiding)
    {
        var minDistance = float.MaxValue;
        foreach (var bar in GetBars(skipHiding))
        foreach (var x in (ReadOnlySpan<float>)[bar.X - sign.Width - Gap, bar.X + bar.Width + Gap])
        {
            var candidate = sign with { X = x };
            if (
                x < 0
                || x + sign.Width > Screen.Width
                || !FindStraightMove(candidate, isSideways: false, ref candidate, skipHiding)
            )
                continue;
            var distance = Distance(sign, candidate);
            if (distance >= minDistance)
                continue;
            minDistance = distance;
            freeArea = candidate;
        }
        return minDistance < float.MaxValue;
    }

    static float ClampTo(float position, float size, float screen) =>
        Math.Max(Gap, Math.Min(position, screen - size - Gap));

    /// <summary>
    /// Finds the nearest free place directly beside a <see cref="Bar"/>, either sideways or above and below. Returns
    /// false if there is none.
    /// </summary>
    static bool FindStraightMove(Rect sign, bool isSideways, ref Rect freeArea, bool skipHiding)
    {
        var minDistance = float.MaxValue;
        foreach (var bar in GetBars(skipHiding))
        {
            if (isSideways)
            {
                Try(sign with { X = bar.X - sign.Width - Gap }, ref freeArea);
                Try(sign with { X = bar.X + bar.Width + Gap }, ref freeArea);
            }
            else
            {
                Try(sign with { Y = bar.Y - sign.Height - Gap }, ref freeArea);
                Try(sign with { Y = bar.Y + bar.Height + Gap }, ref freeArea);
            }
        }
        return minDistance < float.MaxValue;

        void Try(Rect candidate, ref Rect freeArea)
        {
            var distance = Distance(sign, candidate);
            var isOnScreen =
                candidate.X >= 0
                && candidate.Y >= 0
                && candidate.X + candidate.Width <= Screen.Width
                && candidate.Y + candidate.Height <= Screen.Height;
            if (distance >= minDistance || !isOnScreen || IsCovered(candidate, skipHiding))
                return;
            minDistance = distance;
            freeArea = candidate;
        }
    }

    /// <summary>Places a sign above a point of the scene.</summary>
    /// <param name="currentArea">The rectangle that the sign covers now.</param>
    /// <param name="important">Whether the sign must stay visible as long as its place is. Other signs don't move
    /// far.</param>
    /// <returns>False if there is no room for the sign, so that it should be hidden.</returns>
    public static bool Place(
        CanvasRect sign,
        Canvas canvas,
        Vector3 scenePosition,
        Camera sceneCamera,
        Rect currentArea,
        bool important
    )
    {
        var screenPosition = sceneCamera.ToScreen(scenePosition);
        var oldPosition = CanvasRect.ToScreen(sign.Position, canvas.Camera);
        var area = currentArea with
        {
            X = currentArea.X + screenPosition.X - oldPosition.X,
            Y = currentArea.Y + screenPosition.Y - oldPosition.Y,
        };
        // If the place of a sign is far outside the screen, the sign may leave the screen, too.
        var marginX = Screen.Width * VisibleMargin;
        var marginY = Screen.Height * VisibleMargin;
        var isNearScreen =
            screenPosition.X > -marginX
            && screenPosition.Y > -marginY
            && screenPosition.X < Screen.Width + marginX
            && screenPosition.Y < Screen.Height + marginY;
        var offset = isNearScreen && (important || IsCovered(area)) ? OffsetToFreeSpace(area) : default;
        // Signs may move further down than up or sideways. Below its place, a sign still covers its own building. Above
        // or beside it, the sign would soon seem to belong to another one.
        var maxOffset = area.Height * (offset.Y < 0 ? MaxHeightsDown : 1);
        if (!important && offset.LengthSquared() > maxOffset * maxOffset)
            offset = default;
        if (
            canvas.Box.ScreenToLocal(
                new(screenPosition.X + offset.X, screenPosition.Y + offset.Y),
                canvas.Camera,
                out var local
            )
            && Vector2.DistanceSquared(local, sign.AnchoredPosition) > MinMove
        )
            sign.AnchoredPosition = local;
        return important || !IsCovered(area with { X = area.X + offset.X, Y = area.Y + offset.Y });
    }
}
