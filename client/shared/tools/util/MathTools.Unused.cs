using static Ordovan.Launch.Define.GameDefine;

namespace Ordovan.Launch.Tools;

// Members that nothing calls yet.
public static partial class MathTools
{
    public static bool GetRunAngle(float value, float centre) => value >= centre - 11.25f && value < centre + 11.25f;

    public static bool GetAngle(float value, float centre) => value >= centre - 22.5f && value < centre + 22.5f;

    /// <summary>Returns the direction as the server measures it, in degrees clockwise from +z on the ground.</summary>
    public static float GetServerDegree(Vector3 target, Vector3 position) =>
        90 - MathF.Atan2(target.Z - position.Z, target.X - position.X) * 57.2957763f;

    public static float Rad2Deg(float radians) => MathHelper.Rad2Deg(radians);

    /// <summary>Converts degrees to radians, despite the name.</summary>
    public static float Rad3Deg(float degrees) => MathHelper.Deg2Rad(degrees);

    public static float Distance2D(float x1, float y1, float x2, float y2) => MathHelper.Distance2D(x1, y1, x2, y2);

    public static float Distance2D2(float x1, float y1, float x2, float y2) => MathHelper.Distance2D2(x1, y1, x2, y2);

    public static float SqrMagnitude2D(float x1, float y1, float x2, float y2) =>
        MathHelper.SqrMagnitude2D(x1, y1, x2, y2);

    public static float Distance2D(Vector3 a, Vector3 b) => MathHelper.Distance2D(a, b);

    public static bool Distance2DLessEqual(float x1, float y1, float x2, float y2, float distance) =>
        MathHelper.Distance2DLessEqual(x1, y1, x2, y2, distance);

    public static bool Distance2DLessEqual(Vector3 a, Vector3 b, float distance) =>
        MathHelper.Distance2DLessEqual(a, b, distance);

    public static bool Cube2CirIntersect(float x, float z, float halfSide, Vector3 circle, float radius) =>
        Distance2D(x, z, circle.X, circle.Z) < halfSide + radius;

    public static bool FloatEquals(float a, float b) => MathHelper.FloatEquals(a, b);

    public static bool FloatEquals(float a, float b, float tolerance) => MathHelper.FloatEquals(a, b, tolerance);

    public static bool FloatZero(float a) => MathHelper.FloatZero(a);

    public static uint SpellInt(sbyte a, sbyte b, sbyte c, sbyte d) => MathHelper.SpellInt(a, b, c, d);

    public static void SplitShort(uint code, out Vector2 pair) => pair = new(code >> 16, code & 0xFFFF);

    public static void SplitShort(ushort code, ushort offsetX, ushort offsetY, out ushort high, out ushort low) =>
        (high, low) = ((ushort)(offsetX + (code >> 8)), (ushort)(offsetY + (code & 0xFF)));

    public static void SplitByte(uint code, out sbyte a, out sbyte b, out sbyte c, out sbyte d) =>
        MathHelper.SplitByte(code, out a, out b, out c, out d);

    public static void SplitByte(uint code, out byte a, out byte b, out byte c, out byte d) =>
        (a, b, c, d) = ((byte)(code >> 24), (byte)(code >> 16), (byte)(code >> 8), (byte)code);

    public static string GetIntTime(int number, string format) => MathHelper.GetIntTime(number, format);

    public static int GetBiggerInt(List<int>? numbers) => numbers is { Count: > 0 } ? numbers.Max() : 0;

    public static int GetBiggerInt(int[]? numbers) => numbers is { Length: > 0 } ? numbers.Max() : 0;

    const int MaxPoints = 1001;

    /// <summary>Returns the nearest of 16 directions from the start to the end.</summary>
    public static Direction GetAnimationRunByPos(Vector2 start, Vector2 end) =>
        Nearest(Angle(end.X - start.X, end.Y - start.Y), 16);

    /// <summary>Returns the nearest of eight directions from the start to the end.</summary>
    /// <param name="offset">The angle in degrees by which the image is rotated. A result of half a turn or more counts
    /// as left.</param>
    public static Direction GetAnimationNormalByPos(Vector2 start, Vector2 end, float offset = 0)
    {
        var angle = Angle(end.X - start.X, end.Y - start.Y) - offset;
        return Math.Abs(angle) >= 180 ? Direction.Left : Nearest(angle, 8);
    }

    /// <summary>Brings an angle into the range of one turn. A full negative turn becomes 360 instead of 0.</summary>
    public static float Deg(float degrees) => degrees < 0 ? 360 - -degrees % 360 : degrees % 360;

    /// <summary>
    /// Returns points on a line at regular distances, without the start but with the end. A line of more than a
    /// thousand steps is cut off before its end.
    /// </summary>
    public static List<Vector3> GetBetweenPoints(Vector2 start, Vector2 end, float step)
    {
        var points = new List<Vector3>();
        for (var current = start; points.Count < MaxPoints; )
        {
            if (Vector2.Distance(current, end) <= step)
            {
                points.Add(new(end, 0));
                break;
            }
            current = GetBetweenPoint(current, end, step);
            points.Add(new(current, 0));
        }
        return points;
    }
}
