using static Ordovan.Launch.Define.GameDefine;

namespace Ordovan.Launch.Tools;

/// <summary>Directions, distances on the map, and packing of small numbers.</summary>
public static class MathTools
{
    const float DegreesPerRadian = 57.29578f;
    const int MaxPoints = 1001;

    /// <summary>The directions counter-clockwise from the right, in steps of 22.5 degrees.</summary>
    internal static readonly Direction[] Circle =
    [
        Direction.Right,
        Direction.Right_UP_Right,
        Direction.Up_Right,
        Direction.Up_Up_Right,
        Direction.Up,
        Direction.Up_Up_Left,
        Direction.Up_Left,
        Direction.Left_Up_Left,
        Direction.Left,
        Direction.Left_Down_Left,
        Direction.Down_Left,
        Direction.Down_Down_Left,
        Direction.Down,
        Direction.Down_Down_Right,
        Direction.Down_Right,
        Direction.Right_Down_Right,
    ];

    // ---------- directions on the screen (0 degrees is right, 90 degrees is up)

    public static float GetAngle(Vector3 from, Vector3 to) => Angle(to.X - from.X, to.Y - from.Y);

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

    public static Direction Get8Direction(Vector3 current, Vector3 target)
    {
        const float endOfUp = 112.5f;
        var angle = GetAngle(current, target);
        return angle == endOfUp ? Direction.Up : Nearest(angle, 8);
    }

    public static Direction Get4Direction(Vector3 current, Vector3 target) => Nearest(GetAngle(current, target), 4);

    public static Direction Get2Direction(Vector3 current, Vector3 target) =>
        current.X - target.X >= 0 ? Direction.Left : Direction.Right;

    /// <summary>Brings an angle into the range of one turn. A full negative turn becomes 360 instead of 0.</summary>
    public static float Deg(float degrees) => degrees < 0 ? 360 - -degrees % 360 : degrees % 360;

    // ---------- distances (for 3D points, only x and z count)

    /// <summary>
    /// Returns whether two rectangles overlap or touch. They are given by their top left and bottom right corners, with
    /// y pointing down.
    /// </summary>
    public static bool RectCross(
        IntVector2 topLeft1,
        IntVector2 bottomRight1,
        IntVector2 topLeft2,
        IntVector2 bottomRight2
    ) =>
        Math.Max(topLeft1.x, topLeft2.x) <= Math.Min(bottomRight1.x, bottomRight2.x)
        && Math.Max(topLeft1.y, topLeft2.y) <= Math.Min(bottomRight1.y, bottomRight2.y);

    // ---------- points on a line

    public static Vector2 GetBetweenPoint(Vector2 start, Vector2 end, float distance) =>
        start == end ? start : start + Vector2.Normalize(end - start) * distance;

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

    // ---------- packing of small numbers

    /// <summary>Packs two numbers into one. Positions of tiles are packed like this, with x first.</summary>
    public static uint SpellInt(ushort a, ushort b) => (uint)a << 16 | b;

    public static void SplitShort(uint code, out ushort high, out ushort low)
    {
        high = (ushort)(code >> 16);
        low = (ushort)code;
    }

    public static void SplitShort(uint code, out IntVector2 pair) =>
        pair = new((int)(code >> 16), (int)(code & 0xFFFF));

    /// <summary>Unpacks two numbers and adds an offset. Results above 65535 start at 0 again.</summary>
    public static void SplitShort(uint code, ushort offsetX, ushort offsetY, out ushort high, out ushort low)
    {
        high = (ushort)(offsetX + (code >> 16));
        low = (ushort)(offsetY + code);
    }

    // ---------- other methods

    static float Angle(float x, float y) => MathF.Atan2(y, x) * DegreesPerRadian;

    /// <summary>
    /// Returns the nearest of several evenly spaced directions. An angle in the middle of two belongs to the next one
    /// counter-clockwise.
    /// </summary>
    static Direction Nearest(float angle, int directions)
    {
        var sector = (int)MathF.Floor(angle / 360 * directions + 0.5f);
        return Circle[(sector + directions) % directions * (Circle.Length / directions)];
    }

    // ---------- not in use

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
}
