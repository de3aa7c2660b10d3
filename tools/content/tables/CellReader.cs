/*
 * Converts the text of one cell to the type of its column, which a chain of type tests in Read
 * picks. A list is split into pieces and each piece goes through Read again, so it follows the
 * same rules as a whole cell. Text that is no rectangle or enum value goes to the shared hook
 * Tolerant.Unreadable, which BinaryTables sets before each call and clears afterwards, and a
 * default value takes its place.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Ordovan.Core;
using Ordovan.Lanuch.Serializer;

namespace ContentTool.Tables;

/// <summary>
/// A reader that converts the text of a cell to the type that the client's row class has for the column.
/// </summary>
static class CellReader
{
    public static object? Read(Type type, string text, string column)
    {
        // Nullable columns are read as the type inside, so an empty cell for a nullable enum gives
        // its zero value, not null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text;
        if (type == typeof(int))
            return Tolerant.Int(text);
        if (type == typeof(long))
            return Tolerant.Long(text);
        if (type == typeof(short))
            return Tolerant.Short(text);
        if (type == typeof(float))
            return Tolerant.Float(text);
        if (type == typeof(bool))
            return Tolerant.Bool(text);
        if (type == typeof(Vector2))
            return Tolerant.Vector2(text);
        if (type == typeof(Vector3))
            return Tolerant.Vector3(text);
        if (type == typeof(Color))
            return Tolerant.Color(text);
        if (type == typeof(Rect))
            return text.Split(',') is [var x, var y, var width, var height]
                ? new Rect(Tolerant.Float(x), Tolerant.Float(y), Tolerant.Float(width), Tolerant.Float(height))
                : Unreadable(text, new Rect());
        // Names must match in case, but a number is accepted too, whether or not a member has it.
        if (type.IsEnum)
            return Enum.TryParse(type, text, out var value) ? value : Unreadable(text, Activator.CreateInstance(type));
        if (type == typeof(AwardItemGroup))
            return new AwardItemGroup(column, text);
        if (type == typeof(MarketItem))
            return new MarketItem(text);
        if (type.IsSubclassOf(typeof(CustomItemInfo)))
        {
            // An empty cell gives null, so SetValue is only called with text that has content.
            if (text.Length == 0)
                return null;
            var cell = (CustomItemInfo)Activator.CreateInstance(type)!;
            cell.SetValue(text);
            return cell;
        }
        if (type.IsArray || type.IsGenericType)
            return List(type, text, column);
        throw new NotSupportedException($"no cell can hold a {type.Name}");
    }

    /// <summary>
    /// Reads a list. Its elements are separated by commas, or by semicolons if they contain commas themselves.
    /// </summary>
    static IList List(Type type, string text, string column)
    {
        var piece = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        // Vectors contain commas themselves: "1,2;3,4" gives two of them. For numbers, "1, 2,,3"
        // gives 1, 2 and 3, because empty pieces are dropped.
        var separator = piece == typeof(Vector3) || piece == typeof(Vector2) ? ';' : ',';
        var pieces = text.Split(separator, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var list = type.IsArray ? Array.CreateInstance(piece, pieces.Length) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < pieces.Length; i++)
        {
            var value = Read(piece, pieces[i], column);
            // An array has a fixed length and would throw on Add, so its slots are filled instead.
            if (type.IsArray)
                list[i] = value;
            else
                list.Add(value);
        }
        return list;
    }

    static object? Unreadable(string text, object? fallback)
    {
        // An empty cell gives the fallback without a report.
        if (text.Length > 0)
            Tolerant.Unreadable?.Invoke(text);
        return fallback;
    }
}
