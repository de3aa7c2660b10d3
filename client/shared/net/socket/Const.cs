namespace ClientNet;

/// <summary>How messages are separated on the connection to the game server. See <see cref="FrameDecoder"/>.</summary>
public static class Const
{
    /// <summary>Two of these bytes in a row end a message.</summary>
    public const byte MESSAGE_END_SUFFIX = 0xEE;

    /// <summary>The byte that follows an end byte if that is part of the data and doesn't end the message.</summary>
    public const byte MESSAGE_MID_SUFFIX = 0;

    /// <summary>
    /// The maximum size of a message. Real messages are much smaller, so a longer one means that the data is damaged.
    /// </summary>
    public const int MaxFrame = 1 << 20;
}
