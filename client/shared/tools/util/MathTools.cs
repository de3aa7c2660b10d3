using static Ordovan.Launch.Define.GameDefine;

namespace Ordovan.Launch.Tools;

/// <summary>Directions, distances on the map, and packing of small numbers.</summary>
public static partial class MathTools
{
    const float DegreesPerRadian = 57.29578f;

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

    public static Direction Get8Direction(Vector3 current, Vector3 target)
    {
        const float endOfUp = 112.5f;
        var angle = GetAngle(current, target);
        return angle == endOfUp ? Direction.Up : Nearest(angle, directions: 8);
    }

    public static Direction Get4Direction(Vector3 current, Vector3 target) =>
        Nearest(GetAngle(current, target), directions: 4);

    /// <summary>Returns whether the target is on the left or on the right. The same x counts as left.</summary>
    public static Direction Get2Direction(Vector3 current, Vector3 target) =>
        current.X - target.X >= 0 ? Direction.Left : Direction.Right;

    // ---------- rectangles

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

    // ---------- packing of small numbers

    /// <summary>Packs two numbers into one. Positions of tiles are packed like this, with x first.</summary>
    public static uint SpellInt(ushort high, ushort low) => (uint)high << 16 | low;

    /// <summary>Unpacks two numbers that <see cref="SpellInt"/> has packed into one.</summary>
    public static void SplitShort(uint code, out ushort high, out ushort low)
    {
        high = (ushort)(code >> 16);
        low = (ushort)code;
    }

    /// <summary>
    /// Unpacks two numbers that <see cref="SpellInt"/> has packed into one, such as the position of a tile.
    /// </summary>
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
}
