using System.Numerics;

namespace Engine;

/// <summary>
/// Calculations with rotations and directions. The coordinates are left-handed: x right, y up, z into the screen.
/// </summary>
public static class Space
{
    const float DegreesPerRadian = 180 / MathF.PI;

    /// <summary>
    /// Returns a rotation about z first, then x, then y. Positive x turns the forward direction down.
    /// </summary>
    public static Quaternion FromAngles(Vector3 degrees)
    {
        var r = degrees / DegreesPerRadian;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, r.Y)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitX, r.X)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, r.Z);
    }

    /// <summary>Returns the angles in degrees, each from 0 up to 360.</summary>
    public static Vector3 ToAngles(Quaternion q)
    {
        const float straightUpOrDown = 0.999999f;
        var down = 2 * (q.W * q.X - q.Y * q.Z);
        var angles =
            MathF.Abs(down) > straightUpOrDown
                ? new Vector3(
                    MathF.CopySign(MathF.PI / 2, down),
                    MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z)),
                    0
                )
                : new Vector3(
                    MathF.Asin(down),
                    MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
                    MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z))
                );
        angles *= DegreesPerRadian;
        return new(Turn(angles.X), Turn(angles.Y), Turn(angles.Z));
    }

    /// <summary>Returns the rotation with a given forward direction, as upright as possible.</summary>
    public static Quaternion Looking(Vector3 direction)
    {
        var length = direction.Length();
        if (length == 0)
            return Quaternion.Identity;
        return FromAngles(
            new Vector3(-MathF.Asin(Math.Clamp(direction.Y / length, -1, 1)), MathF.Atan2(direction.X, direction.Z), 0)
                * DegreesPerRadian
        );
    }

    /// <summary>Returns whether two points are the same, apart from rounding errors.</summary>
    public static bool AreEqual(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    static float Turn(float degrees)
    {
        const float rounding = 1e-4f;
        if (degrees < 0)
            degrees += 360;
        return degrees >= 360 - rounding ? 0 : degrees;
    }
}
