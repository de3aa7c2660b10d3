using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Mathematical functions. Most of them aren't in use yet, such as those for angles, distances and curves.
/// </summary>
public static partial class MathHelper
{
    const float DegreesToRadians = 0.017453292f;
    const int CachedNumbers = 100;

    static readonly string[] strTimeString =
    [
        .. Enumerable.Range(0, CachedNumbers).Select(n => n.ToString("00", CultureInfo.InvariantCulture)),
    ];

    public static float Deg2Rad(float angle) => angle * DegreesToRadians;

    /// <summary>
    /// Returns a number with at least two digits, for clocks. Only numbers above 99 and negative ones use the format.
    /// </summary>
    public static string GetIntTime(int iNum, string strFormat) => TextOf(strTimeString, iNum, strFormat);

    static string TextOf(string[] cachedTexts, int number, string format) =>
        (uint)number < CachedNumbers ? cachedTexts[number] : number.ToString(format, CultureInfo.InvariantCulture);
}
