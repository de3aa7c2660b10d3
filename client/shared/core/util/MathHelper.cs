using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>Mathematical functions, such as comparisons with a tolerance and calculations with angles.</summary>
public static partial class MathHelper
{
    public const float PI = 3.1415927f;
    public const float PI2 = 6.2831855f;

    /// <summary>Pi in thousandths.</summary>
    public const int iPI = 3141;

    /// <summary>Twice Pi in thousandths.</summary>
    public const int iPI2 = 6283;

    const double Tolerance = 1e-6;
    const int CachedNumbers = 100;

    static readonly string[] strNumString =
    [
        .. Enumerable.Range(0, CachedNumbers).Select(n => n.ToString(CultureInfo.InvariantCulture)),
    ];
    static readonly string[] strTimeString =
    [
        .. Enumerable.Range(0, CachedNumbers).Select(n => n.ToString("00", CultureInfo.InvariantCulture)),
    ];

    /// <summary>Returns whether two numbers differ by no more than the offset.</summary>
    public static bool FloatEquals(float a, float b, float offest) => Math.Abs(a - b) <= offest;

    /// <summary>Returns whether a number is 0, with a tolerance of one millionth.</summary>
    public static bool FloatZero(float a) => Math.Abs(a) <= Tolerance;

    /// <summary>Returns whether two positions differ by no more than the offset in each coordinate.</summary>
    public static bool Vector3Equals(Vector3 v1, Vector3 v2, float offest) =>
        FloatEquals(v1.X, v2.X, offest) && FloatEquals(v1.Y, v2.Y, offest) && FloatEquals(v1.Z, v2.Z, offest);

    // ---------- texts of numbers (those from 0 to 99 are cached and ignore the format)

    public static string GetIntString(int iNum, string strFormat) => TextOf(strNumString, iNum, strFormat);

    /// <summary>Returns a number with at least two digits, for clocks.</summary>
    public static string GetIntTime(int iNum, string strFormat) => TextOf(strTimeString, iNum, strFormat);

    static string TextOf(string[] texts, int number, string format) =>
        (uint)number < CachedNumbers ? texts[number] : number.ToString(format, CultureInfo.InvariantCulture);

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
}
