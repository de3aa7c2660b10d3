namespace Ordovan.Core.Helpers;

/// <summary>Calculations with rectangles and polygons.</summary>
public static partial class FMathf
{
    /// <summary>
    /// Returns whether two rectangles overlap that are rotated around their centres, by angles in degrees. Only checks
    /// whether a corner of the second one is inside the first, so pass the smaller one as the second.
    /// </summary>
    public static bool RectIntersectrect(Rect rect1, Rect rect2, float rect1Angle, float rect2Angle)
    {
        Span<Vector2> first = stackalloc Vector2[4];
        Span<Vector2> second = stackalloc Vector2[4];
        GetCorners(rect1, rect1Angle, first);
        GetCorners(rect2, rect2Angle, second);
        foreach (var corner in second)
            if (IsPointInPolygon(corner, first))
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether a point is inside a polygon, by counting how often a horizontal line from it crosses the edges.
    /// </summary>
    public static bool IsPointInPolygon(Vector2 interPoint, ReadOnlySpan<Vector2> polygon)
    {
        var inside = false;
        for (int i = 0, j = polygon.Length - 1; i < polygon.Length; j = i++)
        {
            var end = polygon[i];
            var start = polygon[j];
            if (
                end.Y > interPoint.Y != start.Y > interPoint.Y
                && interPoint.X - end.X < (start.X - end.X) * (interPoint.Y - end.Y) / (start.Y - end.Y)
            )
                inside = !inside;
        }
        return inside;
    }

    static Vector2 Center(Rect rect) => new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2);

    static void GetCorners(Rect rect, float angle, Span<Vector2> corners)
    {
        var turn = Matrix3x2.CreateRotation(MathHelper.Deg2Rad(angle), Center(rect));
        corners[0] = Vector2.Transform(new(rect.X, rect.Y), turn);
        corners[1] = Vector2.Transform(new(rect.X + rect.Width, rect.Y), turn);
        corners[2] = Vector2.Transform(new(rect.X + rect.Width, rect.Y + rect.Height), turn);
        corners[3] = Vector2.Transform(new(rect.X, rect.Y + rect.Height), turn);
    }
}
