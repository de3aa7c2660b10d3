namespace Ordovan.Core.Helpers;

// Members that nothing calls yet: calculations with orientations. These are angles in radians from 0 to 2π on the
// ground, measured from +z (+y for 2D points) towards +x.
public static partial class MathHelper
{
    /// <summary>
    /// Brings an angle into the range from 0 to 2π. It is cut to thousandths, so that all computers get the same value.
    /// A full turn stays 2π instead of becoming 0.
    /// </summary>
    public static float NormalizeOrient(float orient)
    {
        var angle = (int)(orient * 1000) % iPI2 * 0.001f;
        if (angle < 0)
            angle += PI2;
        return angle < Tolerance && Math.Abs(orient) > PI ? PI2 : angle;
    }

    /// <summary>Returns the smaller angle between two orientations.</summary>
    public static float GetOrientDiff(float orient1, float orient2)
    {
        var difference = Math.Abs(NormalizeOrient(orient1) - NormalizeOrient(orient2));
        return difference > PI ? PI2 - difference : difference;
    }

    /// <summary>Returns the direction from the first point to the second.</summary>
    public static float DotAngle(float x1, float z1, float x2, float z2)
    {
        float dx = x2 - x1;
        float dz = z2 - z1;
        float length = MathF.Sqrt(dx * dx + dz * dz);
        var angle = FloatZero(length) ? 0 : MathF.Acos(dz / length);
        return NormalizeOrient(dx < 0 ? -angle : angle);
    }

    /// <summary>
    /// Returns the angle by which a figure with the orientation <paramref name="fOrient"/> must turn to face the
    /// direction from the first point to the second. The angle is from 0 to 2π.
    /// </summary>
    public static float DotOrient(float x1, float z1, float x2, float z2, float fOrient)
    {
        var direction = Unit(new(x2 - x1, z2 - z1));
        var facing = new Vector2(MathF.Sin(fOrient), MathF.Cos(fOrient));
        var turn = AngleBetween(direction, facing);
        return NormalizeOrient(direction.Y * facing.X - direction.X * facing.Y > 0 ? -turn : turn);
    }

    /// <summary>
    /// Returns the angle between the orientation <paramref name="fOrient"/> and the direction from the first point to
    /// the second. The angle is from 0 to π.
    /// </summary>
    public static float DotAbsOrient(float x1, float z1, float x2, float z2, float fOrient) =>
        AngleBetween(Unit(new(x2 - x1, z2 - z1)), new(MathF.Sin(fOrient), MathF.Cos(fOrient)));

    /// <summary>Returns the vector with a length of 1. A vector without a length stays as it is.</summary>
    static Vector2 Unit(Vector2 v) => v == Vector2.Zero ? v : Vector2.Normalize(v);

    static float AngleBetween(Vector2 a, Vector2 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector2.Dot(a, b) / lengths, -1, 1));
    }

    public static float Rad2Deg(float rad) => rad / DegreesToRadians;

    public static float DotAngle(Vector3 v1, Vector3 v2) => DotAngle(v1.X, v1.Z, v2.X, v2.Z);

    public static float DotAngle(Vector2 v1, Vector2 v2) => DotAngle(v1.X, v1.Y, v2.X, v2.Y);

    public static float DotOrient(Vector2 start, Vector2 end, float fOrient) =>
        DotOrient(start.X, start.Y, end.X, end.Y, fOrient);

    public static float DotOrient(Vector3 start, Vector3 end, float fOrient) =>
        DotOrient(start.X, start.Z, end.X, end.Z, fOrient);

    public static float DotAbsOrient(Vector2 start, Vector2 end, float fOrient) =>
        DotAbsOrient(start.X, start.Y, end.X, end.Y, fOrient);

    public static float DotAbsOrient(Vector3 start, Vector3 end, float fOrient) =>
        DotAbsOrient(start.X, start.Z, end.X, end.Z, fOrient);
}
