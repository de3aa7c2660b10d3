namespace ClientNet;

/// <summary>
/// Not in use: small functions for comparing numbers, skipping values of a message and formatting durations.
/// </summary>
public static partial class Tools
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
}
