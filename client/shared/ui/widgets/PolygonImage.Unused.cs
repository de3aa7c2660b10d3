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

    /// <summary>Returns whether a position on the screen is inside the polygon.</summary>
    public bool IsInPolygonDone(Vector2 screenPos) =>
        Box.ScreenToLocal(screenPos, Canvas?.Camera, out var local) && IsPointInPolygon(local, _polygon);

    public static bool IsPointInPolygon(Vector2 p, ReadOnlySpan<Vector2> polygon) =>
        FMathf.IsPointInPolygon(p, polygon);

    /// <summary>Returns whether the pointer is over the polygon, as this camera shows it.</summary>
    public bool ContainsPoint(Camera? uguiCamera)
    {
        if (uguiCamera is null || _polygon.Length == 0)
            return false;
        var middle = uguiCamera.ToScreen(Box.Position);
        return IsPointInPolygon(Input.Pointer - new Vector2(middle.X, middle.Y), _polygon);
    }
}
