/*
 * Converts world positions in two steps, first to the screen and then into a rectangle, with the
 * origin as the result of a failure.
 */
namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public static partial class CoordinateHelp
{
    public static Vector2 WorldToCanvasPoint(Canvas? canvas, Vector3 worldPos) =>
        Camera.Main is { } camera
            ? ScreenPointToLocalPointInRectangle(canvas?.Box, canvas, Flat(camera.ToScreen(worldPos)))
            : Vector2.Zero;

    /// <summary>
    /// A missing camera gives the origin here, whereas the overload with a canvas passes the
    /// canvas's camera on even if it is null.
    /// </summary>
    public static Vector2 ScreenPointToLocalPointInRectangle(CanvasRect? rect, Camera? camera, Vector2 sPosition) =>
        rect is not null && camera is not null && rect.ScreenToLocal(sPosition, camera, out var local)
            ? local
            : Vector2.Zero;

    public static Vector2 UIPostionToLocalPointInRectangle(CanvasRect? rect, Canvas? canvas, Vector3 wPoint) =>
        ScreenPointToLocalPointInRectangle(rect, canvas, UIPostionToScreenPoint(canvas, wPoint));

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
}
