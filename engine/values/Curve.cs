namespace Engine;

/// <summary>A point of a <see cref="Curve"/> with the slopes on both sides of it.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>
/// A value that changes over time, smoothly between its keys. Before the first and after the last key it is constant.
/// </summary>
public sealed class Curve(params CurveKey[] keys)
{
    readonly CurveKey[] keys = keys;

    public static Curve Straight { get; } = new(new(0, 0, 1, 1), new(1, 1, 1, 1));

    public float At(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].Time)
                continue;
            var previous = keys[i - 1];
            var next = keys[i];
            var length = next.Time - previous.Time;
            if (length <= 0)
                return next.Value;
            var t = (time - previous.Time) / length;
            var square = t * t;
            var cube = t * t * t;
            return (2 * cube - 3 * square + 1) * previous.Value
                + (cube - 2 * square + t) * length * previous.Out
                + (3 * square - 2 * cube) * next.Value
                + (cube - square) * length * next.In;
        }
        return keys[^1].Value;
    }

    /// <summary>
    /// Reads keys written as "time:value:in:out" and separated by commas. Returns null for any other text.
    /// </summary>
    public static Curve? Read(string text)
    {
        var words = text.Split(',');
        var keys = new CurveKey[words.Length];
        Span<float> numbers = stackalloc float[4];
        for (var i = 0; i < words.Length; i++)
        {
            numbers.Clear();
            var parts = words[i].Split(':');
            if (parts.Length is < 2 or > 4)
                return null;
            for (var p = 0; p < parts.Length; p++)
                if (!float.TryParse(parts[p], System.Globalization.CultureInfo.InvariantCulture, out numbers[p]))
                    return null;
            keys[i] = new(numbers[0], numbers[1], numbers[2], numbers[3]);
        }
        return new(keys);
    }
}
