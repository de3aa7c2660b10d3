namespace VexaEngine.UI.Extends;

/// <summary>
/// The conversion of positions between the world, the screen and canvases. The result is the origin when a canvas or
/// rectangle is missing.
/// </summary>
public static partial class CoordinateHelp
{
    /// <summary>Converts a position on the screen to one within a rectangle of a canvas.</summary>
    public static Vector2 ScreenPointToLocalPointInRectangle(CanvasRect? rect, Canvas? canvas, Vector2 sPosition) =>
        rect is not null && canvas is not null && rect.ScreenToLocal(sPosition, canvas.Camera, out var local)
            ? local
            : Vector2.Zero;

    /// <summary>Converts the world position of an object on a canvas to one on the screen.</summary>
    public static Vector2 UIPostionToScreenPoint(Canvas? canvas, Vector3 wPoint) =>
        canvas is null ? Vector2.Zero : CanvasRect.ToScreen(wPoint, canvas.Camera);

    /// <summary>
    /// Returns the lower left and upper right corners of a rectangle on another canvas, in the coordinates of this
    /// canvas.
    /// </summary>
    public static (Vector2 Min, Vector2 Max) GetAreaOn(Canvas canvas, CanvasRect other)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        other.GetCorners(corners);
        var otherCanvas = other.Owner.Get<CanvasPart>()?.Canvas;
        Vector2 ToCanvas(Vector3 corner) =>
            ScreenPointToLocalPointInRectangle(canvas.Box, canvas, UIPostionToScreenPoint(otherCanvas, corner));
        var firstCorner = ToCanvas(corners[0]);
        var oppositeCorner = ToCanvas(corners[2]);
        return (Vector2.Min(firstCorner, oppositeCorner), Vector2.Max(firstCorner, oppositeCorner));
    }
}
