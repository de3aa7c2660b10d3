namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class FMathf
{
    const float biasVal = 0.005f;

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

    /// <summary>Rotates a point around an axis through the centre, by an angle in degrees.</summary>
    public static Vector3 RotateAround(Vector3 position, Vector3 center, Vector3 axis, float angle) =>
        center
        + Vector3.Transform(
            position - center,
            Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathHelper.Deg2Rad(angle))
        );
}
