using System.Globalization;
using Common;
using Server.Wire;

namespace Server.World;

/// <summary>
/// The conversion of values to the type in which they are kept and sent. Clients never convert between types.
/// </summary>
public static class Values
{
    public static object Empty(int type) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_QWORD => 0L,
            OuterDataType.OUTER_TYPE_FLOAT => 0f,
            OuterDataType.OUTER_TYPE_DOUBLE => 0d,
            OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => "",
            OuterDataType.OUTER_TYPE_OBJECT => default(ObjectId),
            _ => 0,
        };

    public static object Fit(int type, object value) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_QWORD => Convert.ToInt64(value, CultureInfo.InvariantCulture),
            OuterDataType.OUTER_TYPE_FLOAT => Convert.ToSingle(value, CultureInfo.InvariantCulture) is var v
            && float.IsFinite(v)
                ? v
                : throw NoNumber(value),
            OuterDataType.OUTER_TYPE_DOUBLE => Convert.ToDouble(value, CultureInfo.InvariantCulture) is var v
            && double.IsFinite(v)
                ? v
                : throw NoNumber(value),
            OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => Convert.ToString(
                value,
                CultureInfo.InvariantCulture
            ) ?? "",
            OuterDataType.OUTER_TYPE_OBJECT => (ObjectId)value,
            _ => Convert.ToInt32(value, CultureInfo.InvariantCulture),
        };

    /// <summary>
    /// Returns the error for an infinite or undefined number. Whoever calculated the number fails, and not everything
    /// that later uses it.
    /// </summary>
    static ArgumentException NoNumber(object value) => new($"{value} is no number that the world can keep");

    /// <summary>Returns a value as an argument of a custom message, in which UTF-16 texts have their own tag.</summary>
    public static object Argument(int type, object value) =>
        type == OuterDataType.OUTER_TYPE_WIDESTR ? new WideText((string)value) : value;
}
