using Common;

namespace TestKit;

/// <summary>
/// A reader that returns the values of a message one after the other. It fails if a value is missing or has another
/// type.
/// </summary>
public sealed class ReceivedValues(IReadOnlyList<object> values) : IValueReader
{
    int position;

    public int Left => values.Count - position;

    public int Int() => (int)values[position++];

    public long Long() => (long)values[position++];

    public float Float() => (float)values[position++];

    public string Text() => (string)values[position++];

    public string Wide() => ((WideText)values[position++]).Value;
}
