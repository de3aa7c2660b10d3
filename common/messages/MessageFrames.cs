namespace Common;

/// <summary>
/// How messages are separated on the game connection, which sends no lengths. Every byte EE inside a message is sent as
/// EE 00, and EE EE ends the message.
/// </summary>
public static class MessageFrames
{
    /// <summary>The byte that ends a message when it comes twice in a row.</summary>
    public const byte Mark = 0xEE;

    /// <summary>The byte that is sent after a <see cref="Mark"/> that doesn't end the message.</summary>
    public const byte AfterInnerMark = 0;

    /// <summary>Returns the bytes to send for a message.</summary>
    public static byte[] Pack(ReadOnlySpan<byte> message)
    {
        var frame = new byte[message.Length + message.Count(Mark) + 2];
        var length = 0;
        foreach (var value in message)
        {
            frame[length++] = value;
            if (value == Mark)
                frame[length++] = AfterInnerMark;
        }
        frame[length++] = Mark;
        frame[length] = Mark;
        return frame;
    }
}
