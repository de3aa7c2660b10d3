using System.Globalization;
using Common;
using Server.Wire;

namespace Server.World;

/// <summary>A value is kept in the one form that its type travels in: the client never converts.</summary>
public static class Values
{
    public static object Empty(int type) => type switch
    {
        OuterDataType.OUTER_TYPE_QWORD => 0L,
        OuterDataType.OUTER_TYPE_FLOAT => 0f,
        OuterDataType.OUTER_TYPE_DOUBLE => 0d,
        OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => "",
        OuterDataType.OUTER_TYPE_OBJECT => default(ObjectId),
        _ => 0,
    };

    public static object Fit(int type, object value) => type switch
    {
        OuterDataType.OUTER_TYPE_QWORD => Convert.ToInt64(value, CultureInfo.InvariantCulture),
        OuterDataType.OUTER_TYPE_FLOAT => (float)Finite(Convert.ToSingle(value, CultureInfo.InvariantCulture)),
        OuterDataType.OUTER_TYPE_DOUBLE => Finite(Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        OuterDataType.OUTER_TYPE_STRING or OuterDataType.OUTER_TYPE_WIDESTR => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
        OuterDataType.OUTER_TYPE_OBJECT => (ObjectId)value,
        _ => Convert.ToInt32(value, CultureInfo.InvariantCulture),
    };

    /// <summary>A world that holds something else could not be saved: the feature fails that wants to write it.</summary>
    static double Finite(double value) => double.IsFinite(value) ? value : throw new ArgumentException($"{value} is no number to be kept");

    /// <summary>The value as an argument of a custom message: wide texts carry their own tag.</summary>
    public static object Argument(int type, object value) => type == OuterDataType.OUTER_TYPE_WIDESTR ? new WideText((string)value) : value;
}
