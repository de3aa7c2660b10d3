using System.Buffers.Binary;
using System.Text;

namespace Common;

/// <summary>
/// The format of the messages between clients and the chat server: the length of the message, its number, and then its
/// values. Unlike in other messages, the values have no tags, and texts are UTF-8 with a zero at the end.
/// </summary>
public static class ChatServerFormat
{
    /// <summary>The number of bytes in front of each message that say how long it is.</summary>
    public const int LengthBytes = sizeof(int);

    /// <summary>The length of a message without values, which consists only of its number.</summary>
    public const int MinMessageLength = sizeof(int);

    /// <summary>Returns a message without its length.</summary>
    public static byte[] Write(int message, IEnumerable<object> values)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(message);
        foreach (var value in values)
            if (value is int number)
                writer.Write(number);
            else if (value is long longNumber)
                writer.Write(longNumber);
            else
                writer.Write(Encoding.UTF8.GetBytes((string)value + '\0'));
        return bytes.ToArray();
    }

    /// <summary>Returns a message with its length in front.</summary>
    public static byte[] AddLength(ReadOnlySpan<byte> message)
    {
        var frame = new byte[LengthBytes + message.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, message.Length);
        message.CopyTo(frame.AsSpan(LengthBytes));
        return frame;
    }
}

/// <summary>
/// A reader for the number and the values of a message from or to the chat server. If the message is too short, it
/// throws an <see cref="EndOfStreamException"/>.
/// </summary>
/// <param name="message">The message without its length.</param>
/// <param name="convertText">Changes each text after it was read, or null.</param>
public sealed class ChatValueReader(ReadOnlyMemory<byte> message, Func<string, string>? convertText = null)
    : IValueReader
{
    ReadOnlyMemory<byte> rest = message;

    /// <summary>The number of bytes that have not been read yet.</summary>
    public int Left => rest.Length;

    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    public long Long() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    public string Text()
    {
        var length = rest.Span.IndexOf((byte)0);
        if (length < 0)
            throw new EndOfStreamException();
        var text = Encoding.UTF8.GetString(Take(length + 1)[..^1]);
        return convertText is null ? text : convertText(text);
    }

    public string Wide() => Text();

    /// <inheritdoc cref="MessageFormat.Read{T}"/>
    public T Read<T>() => MessageFormat.Read<T>(this);

    ReadOnlySpan<byte> Take(int count)
    {
        if (count > rest.Length)
            throw new EndOfStreamException();
        var taken = rest.Span[..count];
        rest = rest[count..];
        return taken;
    }
}
