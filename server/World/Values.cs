using System.Globalization;
using Common;
using Server.Wire;

namespace Server.World;

/// <summary>
/// The conversion of values to the type in which they are kept and sent. Clients never convert between types.
/// </summary>
public static class Values
{
    /// <summary>Returns the value of an empty cell.</summary>
    /// <param name="type">An <see cref="OuterDataType"/>.</param>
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

    /// <summary>Converts a value to the type of its cell.</summary>
    public static object Fit(int type, object value) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_QWORD => Convert.ToInt64(value, CultureInfo.InvariantCulture),
            OuterDataType.OUTER_TYPE_FLOAT => ToFiniteFloat(value),
            OuterDataType.OUTER_TYPE_DOUBLE => ToFiniteDouble(value),
            OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => Convert.ToString(
                value,
                CultureInfo.InvariantCulture
            ) ?? "",
            OuterDataType.OUTER_TYPE_OBJECT => (ObjectId)value,
            _ => Convert.ToInt32(value, CultureInfo.InvariantCulture),
        };

    /// <summary>
    /// Converts a value to a number. Infinite and undefined numbers cause an error here, in the rule that calculated
    /// them. Otherwise everything that uses the value later would fail.
    /// </summary>
    static float ToFiniteFloat(object value)
    {
        var number = Convert.ToSingle(value, CultureInfo.InvariantCulture);
        return float.IsFinite(number) ? number : throw NotFinite(value);
    }

    /// <inheritdoc cref="ToFiniteFloat"/>
    static double ToFiniteDouble(object value)
    {
        var number = Convert.ToDouble(value, CultureInfo.InvariantCulture);
        return double.IsFinite(number) ? number : throw NotFinite(value);
    }

    static ArgumentException NotFinite(object value) => new($"{value} is no number that the world can keep");

    /// <summary>Returns a value as an argument of a custom message, in which UTF-16 texts have their own tag.</summary>
    public static object Argument(int type, object value) =>
        type == OuterDataType.OUTER_TYPE_WIDESTR ? new WideText((string)value) : value;
}
