using Common;
using Server.Wire;

namespace Server;

/// <summary>
/// The arguments of a request, read in their order. If one is missing or of another type, the request is refused.
/// </summary>
/// <param name="next">The position of the first argument among the values of the message.</param>
public sealed class Args(IReadOnlyList<object> values, int next) : IValueReader
{
    public int Left => values.Count - next;

    public int Int() => Next() is int number ? number : throw new BadMessage("a whole number was expected");

    public long Long() =>
        Next() switch
        {
            long number => number,
            int number => number,
            _ => throw new BadMessage("a whole number was expected"),
        };

    float IValueReader.Float() => Next() is float number ? number : throw new BadMessage("a fraction was expected");

    public string Text() =>
        Next() switch
        {
            string text => text,
            WideText text => text.Value,
            _ => throw new BadMessage("a text was expected"),
        };

    string IValueReader.Wide() => Text();

    public ObjectId Id() => Next() is ObjectId id ? id : throw new BadMessage("an object was expected");

    /// <inheritdoc cref="MessageFormat.Read{T}"/>
    public T Read<T>() => MessageFormat.Read<T>(this);

    /// <summary>
    /// Returns a number without reading it, or null if there is none. It helps to choose the record for orders that
    /// come in several forms.
    /// </summary>
    /// <param name="skipped">The number of unread values before it.</param>
    public int? PeekInt(int skipped) => values.ElementAtOrDefault(next + skipped) as int?;

    object Next() => Left > 0 ? values[next++] : throw new BadMessage("an argument is missing");
}
