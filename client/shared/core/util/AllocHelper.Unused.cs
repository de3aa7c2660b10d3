/*
 * Wraps constructors in generic factory methods that hold no state, so each call returns a new
 * object or value.
 */
namespace Ordovan.Launch.Helpers;

/// <summary>
/// Not in use. Creates collections, arrays, values and objects by type. A capacity below 1 means the default.
/// </summary>
public static class AllocHelper
{
    public static List<T> CreateList<T>(int capacity = 0) => capacity > 0 ? new(capacity) : [];

    public static List<T> CreateList<T>(IEnumerable<T> collection) => [.. collection];

    /// <summary>
    /// Math.Max turns a negative capacity into 0, because the Dictionary constructor throws on
    /// negative values.
    /// </summary>
    public static Dictionary<K, V> CreateDictionary<K, V>(int capacity = 0)
        where K : notnull => new(Math.Max(0, capacity));

    public static Dictionary<K, V> CreateDictionary<K, V>(IEqualityComparer<K> comparer)
        where K : notnull => new(comparer);

    /// <summary>
    /// Copies the entries, but keys and values of reference types stay shared with the source. The
    /// new dictionary uses the default comparer, not that of the source.
    /// </summary>
    public static Dictionary<K, V> CreateDictionary<K, V>(IDictionary<K, V> dictionary)
        where K : notnull => new(dictionary);

    public static DictionaryEx<K, V> CreateDictionaryEx<K, V>()
        where K : notnull => new();

    public static Queue<T> CreateQueue<T>(int capacity = 0) => new(Math.Max(0, capacity));

    /// <summary>
    /// The checked cast throws an OverflowException for a size above int.MaxValue, where a plain
    /// cast could wrap: 4294967297 would become 1.
    /// </summary>
    public static T[] CreateArray<T>(long size) => new T[checked((int)size)];

    public static T[,] CreateArray2D<T>(long width, long height) => new T[checked((int)width), checked((int)height)];

    public static T[,,] CreateArray3D<T>(long width, long height, long depth) =>
        new T[checked((int)width), checked((int)height), checked((int)depth)];

    /// <summary>Creates an array of rows, which the caller fills.</summary>
    public static T[]?[] Create2DArray<T>(int width) => new T[]?[width];

    public static T CreateVar<T>()
        where T : new() => new();

    /// <summary>
    /// Needs a type with a public parameterless constructor, or a value type; otherwise
    /// CreateInstance throws.
    /// </summary>
    public static object CreateVar(Type type) => Activator.CreateInstance(type)!;

    public static Vector2 CreateVector2(float x = 0, float y = 0) => new(x, y);

    public static Vector3 CreateVector3(float x = 0, float y = 0, float z = 0) => new(x, y, z);

    public static Vector4 CreateVector4(float x = 0, float y = 0, float z = 0, float w = 0) => new(x, y, z, w);

    /// <summary>
    /// Alpha is 0 here as well, whereas the overload below defaults it to 1.
    /// </summary>
    public static Color CreateColor() => new(0, 0, 0, 0);

    public static Color CreateColor(float r, float g, float b, float a = 1) => new(r, g, b, a);
}
