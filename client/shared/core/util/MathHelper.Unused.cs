using System.Globalization;

namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class MathHelper
{
    public const float PI = 3.1415927f;
    public const float PI2 = 6.2831855f;

    /// <summary>Pi in thousandths.</summary>
    public const int iPI = 3141;

    /// <summary>Twice Pi in thousandths.</summary>
    public const int iPI2 = 6283;

    const double Tolerance = 1e-6;

    static readonly string[] strNumString =
    [
        .. Enumerable.Range(0, CachedNumbers).Select(n => n.ToString(CultureInfo.InvariantCulture)),
    ];

    /// <summary>Returns a number as text. Only numbers above 99 and negative ones use the format.</summary>
    public static string GetIntString(int iNum, string strFormat) => TextOf(strNumString, iNum, strFormat);

    /// <summary>Returns whether two numbers differ by no more than the offset.</summary>
    public static bool FloatEquals(float a, float b, float offest) => Math.Abs(a - b) <= offest;

    /// <summary>Returns whether a number is 0, with a tolerance of one millionth.</summary>
    public static bool FloatZero(float a) => Math.Abs(a) <= Tolerance;

    /// <summary>Returns whether two positions differ by no more than the offset in each coordinate.</summary>
    public static bool Vector3Equals(Vector3 v1, Vector3 v2, float offest) =>
        FloatEquals(v1.X, v2.X, offest) && FloatEquals(v1.Y, v2.Y, offest) && FloatEquals(v1.Z, v2.Z, offest);

    /// <summary>
    /// Picks different random numbers from min to max - 1. Returns false if there aren't enough of them.
    /// </summary>
    public static bool RandomIndex(int min, int max, int count, ref List<int>? vecIndexs)
    {
        if (min >= max || count < 1 || max - min < count)
            return false;
        vecIndexs ??= [];
        vecIndexs.Clear();
        var all = Enumerable.Range(min, max - min).ToArray();
        GameLoop.Random.Shuffle(all);
        vecIndexs.AddRange(all.AsSpan(0, count));
        return true;
    }

    public static bool FloatEquals(float a, float b) => Math.Abs(a - b) <= Tolerance;

    public static float LimitFloat(float min, float max, float value)
    {
        if (value > max)
            return max;
        return value < min ? min : value;
    }

    public static float KeepFloat(float f, int count) => (float)Math.Round((double)f, count);

    public static bool Vector2Equals(Vector2 v1, Vector2 v2) => FloatEquals(v1.X, v2.X) && FloatEquals(v1.Y, v2.Y);

    public static bool Vector2Equals(Vector2 v1, Vector2 v2, float offest) =>
        FloatEquals(v1.X, v2.X, offest) && FloatEquals(v1.Y, v2.Y, offest);

    public static bool Vector3Equals(Vector3 v1, Vector3 v2) =>
        FloatEquals(v1.X, v2.X) && FloatEquals(v1.Y, v2.Y) && FloatEquals(v1.Z, v2.Z);

    public static float Lerp(float start, float end, float value) => end * value + (1 - value) * start;

    /// <summary>Interpolates between two numbers. The result changes slowly at the start and at the end.</summary>
    public static float Hermite(float start, float end, float value) =>
        Clamped(start, end, value * value * (3 - 2 * value));

    /// <summary>Interpolates between two numbers. The result changes slowly at the end.</summary>
    public static float Sinerp(float start, float end, float value) =>
        Clamped(start, end, MathF.Sin(value * PI * 0.5f));

    /// <summary>Interpolates between two numbers. The result changes slowly at the start.</summary>
    public static float Coserp(float start, float end, float value) =>
        Clamped(start, end, 1 - MathF.Cos(value * PI * 0.5f));

    /// <summary>
    /// Interpolates between two numbers. The result goes slightly beyond the end and then returns to it.
    /// </summary>
    public static float Berp(float start, float end, float value)
    {
        var v = Math.Clamp(value, 0, 1);
        var k = (MathF.Sin(v * PI * (0.2f + 2.5f * v * v * v)) * MathF.Pow(1 - v, 2.2f) + v) * (1 + 1.2f * (1 - v));
        return start + (end - start) * k;
    }

    public static float SmoothStep(float x, float min, float max)
    {
        var t = (Math.Clamp(x, min, max) - min) / (max - min);
        return t * t * (3 - 2 * t);
    }

    public static Vector3 Hermite(Vector3 start, Vector3 end, float value) => Interpolate(Hermite, start, end, value);

    public static Vector3 Sinerp(Vector3 start, Vector3 end, float value) => Interpolate(Sinerp, start, end, value);

    public static Vector3 Coserp(Vector3 start, Vector3 end, float value) => Interpolate(Coserp, start, end, value);

    static float Clamped(float start, float end, float t) => start + (end - start) * Math.Clamp(t, 0, 1);

    static Vector3 Interpolate(Func<float, float, float, float> curve, Vector3 a, Vector3 b, float value) =>
        new(curve(a.X, b.X, value), curve(a.Y, b.Y, value), curve(a.Z, b.Z, value));
}
