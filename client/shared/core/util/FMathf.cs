namespace Ordovan.Core.Helpers;

/// <summary>Calculations with rectangles, polygons and colours.</summary>
public static class FMathf
{
    const float biasVal = 0.005f;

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

    /// <summary>Rotates a point around an axis through the centre, by an angle in degrees.</summary>
    public static Vector3 RotateAround(Vector3 position, Vector3 center, Vector3 axis, float angle) =>
        center
        + Vector3.Transform(
            position - center,
            Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathHelper.Deg2Rad(angle))
        );

    /// <summary>
    /// Returns whether a point is inside a polygon, by counting how often a horizontal line from it crosses the edges.
    /// </summary>
    public static bool IsPointInPolygon(Vector2 interPoint, ReadOnlySpan<Vector2> polygon)
    {
        var inside = false;
        for (int i = 0, j = polygon.Length - 1; i < polygon.Length; j = i++)
        {
            Vector2 a = polygon[i];
            Vector2 b = polygon[j];
            if (
                a.Y > interPoint.Y != b.Y > interPoint.Y
                && interPoint.X - a.X < (b.X - a.X) * (interPoint.Y - a.Y) / (b.Y - a.Y)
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

    // ---------- not in use

    /// <summary>Returns whether two rectangles overlap or touch.</summary>
    public static bool RectIntersectrect(Rect rect1, Rect rect2)
    {
        var apart = Vector2.Abs(Center(rect2) - Center(rect1));
        return apart.X <= rect1.Width / 2 + rect2.Width / 2 && apart.Y <= rect1.Height / 2 + rect2.Height / 2;
    }

    public static uint Color2Int(Color c) =>
        (uint)(c.R * 255) << 24 | (uint)(c.G * 255) << 16 | (uint)(c.B * 255) << 8 | (uint)(c.A * 255);

    public static Color Int2Color(uint val) =>
        new((val >> 24) / 255f, (val >> 16 & 255) / 255f, (val >> 8 & 255) / 255f, (val & 255) / 255f);

    /// <summary>Returns whether two colours are nearly equal, ignoring alpha.</summary>
    public static bool RGBEqual(Color lhd, Color rhd) =>
        Math.Abs(lhd.R - rhd.R) <= biasVal && Math.Abs(lhd.G - rhd.G) <= biasVal && Math.Abs(lhd.B - rhd.B) <= biasVal;
}
