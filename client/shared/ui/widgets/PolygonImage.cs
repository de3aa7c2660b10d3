namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. Accepts touches only inside a polygon, whose corners are in the units of its rectangle.
/// </summary>
public sealed class PolygonImage : CanvasPart, IPress, IRelease
{
    [Saved]
    public Vector2[] _polygon { get; set; } = [];

    public CanvasRect MyRectTrans => Box;
    public Signal<CanvasRect> onClickDown { get; } = new();

    /// <summary>Sent when the pointer is released, even outside of the polygon.</summary>
    public Signal<CanvasRect> onCUp { get; } = new();

    public void OnPointerDown(PointerData e)
    {
        if (IsInPolygonDone(e.Position))
            onClickDown.Raise(Box);
    }

    public void OnPointerUp(PointerData e) => onCUp.Raise(Box);

    public bool IsInPolygonDone(Vector2 screenPos) =>
        Box.ScreenToLocal(screenPos, Canvas?.Eye, out var local) && IsPointInPolygon(local, _polygon);

    /// <summary>
    /// Checks whether a point is inside a polygon, by counting how often a horizontal line from it crosses the edges.
    /// </summary>
    public static bool IsPointInPolygon(Vector2 p, ReadOnlySpan<Vector2> polygon)
    {
        var inside = false;
        for (int i = 0, j = polygon.Length - 1; i < polygon.Length; j = i++)
        {
            var a = polygon[i];
            var b = polygon[j];
            if (p.Y < b.Y != p.Y < a.Y && p.X - a.X < (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside;
    }

    // ---------- not in use

    /// <summary>Returns whether the pointer is over the polygon, as this camera shows it.</summary>
    public bool ContainsPoint(Camera? uguiCamera)
    {
        if (uguiCamera is null || _polygon.Length == 0)
            return false;
        var middle = uguiCamera.ToScreen(Box.Position);
        return IsPointInPolygon(Input.Pointer - new Vector2(middle.X, middle.Y), _polygon);
    }
}
