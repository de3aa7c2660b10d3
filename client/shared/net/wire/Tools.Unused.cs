using System.Globalization;

namespace ClientNet;

/// <summary>
/// Not in use: small functions for comparing numbers, skipping values of a message and formatting durations.
/// </summary>
public static class Tools
{
    public const float FLT_EPSILON = 1.1920928955078125e-07f;
    public const double DBL_EPSILON = 2.220446049250313e-16;

    /// <summary>
    /// Returns whether two numbers are equal within a tolerance. Large numbers must be exactly equal, because the
    /// distance to the next number exceeds the tolerance.
    /// </summary>
    public static bool FloatEqual(float value, float other) => value == other || Math.Abs(value - other) < FLT_EPSILON;

    /// <summary>Returns whether two numbers are equal within a tolerance.</summary>
    public static bool DoubleEqual(double value, double other) =>
        value == other || Math.Abs(value - other) < DBL_EPSILON;

    /// <summary>Skips one value of a message.</summary>
    /// <returns>False if the protocol doesn't have this type.</returns>
    public static bool ReadData(LoadArchive archive, int type)
    {
        if (type is <= OuterDataType.OUTER_TYPE_UNKNOWN or > OuterDataType.OUTER_TYPE_OBJECT)
        {
            LogHelper.LogWarning(
                type == OuterDataType.OUTER_TYPE_UNKNOWN ? "Tools::ReadData nDataType error" : "unkwon data type"
            );
            return false;
        }
        if (WireValue.ReadProperty(archive, type) is null)
            LogHelper.LogWarning("Read of a value of type ", type, " error");
        return true;
    }

    /// <summary>Returns an object id calculated from a name. An empty name gives the null id.</summary>
    public static UniqueID genObjectId(string name) => new(GetHashValueCase(name), GetHashValueCase(name));

    public static uint GetHashValueCase(string name)
    {
        uint hash = 0;
        foreach (var c in name)
            hash = unchecked(hash * 5 + c);
        return hash;
    }

    /// <summary>Formats a duration as days, hours, minutes and seconds: 01:02:03:04.</summary>
    public static string changeSecsToTime(int t) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{t / ServerDays.Seconds:00}:{t % ServerDays.Seconds / 3600:00}:{t % 3600 / 60:00}:{t % 60:00}"
        );

    /// <summary>Formats a duration as hours, minutes and seconds: 123:04:05. The hours can exceed 24.</summary>
    public static string ConvertSecsToHours(int t) =>
        string.Create(CultureInfo.InvariantCulture, $"{t / 3600:00}:{t % 3600 / 60:00}:{t % 60:00}");

    /// <summary>Returns the time of day of a server timestamp in the player's time zone.</summary>
    public static string ConverLocSecsToTime(int t) =>
        DateTimeOffset.FromUnixTimeSeconds(t).ToLocalTime().ToString("HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Formats a duration in the player's language, starting with its largest unit.</summary>
    public static string ConvertSecondToDate(long time)
    {
        long day = time / ServerDays.Seconds;
        long hour = time % ServerDays.Seconds / 3600;
        long minute = time % 3600 / 60;
        long second = time % 60;
        if (day > 0)
            return API.Text.GetUIString("TimeType0", day, hour, minute, second); // "{0} d {1} h {2} min {3} s"
        if (hour > 0)
            return API.Text.GetUIString("TimeType1", hour, minute, second); // "{0} h {1} min {2} s"
        if (minute > 0)
            return API.Text.GetUIString("TimeType2", minute, second); // "{0} min {1} s"
        return second > 0 ? API.Text.GetUIString("TimeType3", second) : time.ToString(CultureInfo.InvariantCulture);
    }
}
