namespace ClientNet;

/// <summary>The limits of messages on the connection to the game server.</summary>
public static class Const
{
    /// <summary>
    /// The maximum size of a message. Real messages are much smaller, so a longer one means that the data is damaged.
    /// </summary>
    public const int MaxFrame = 1 << 20;

    // ---------- not in use

    public const byte MESSAGE_END_SUFFIX = MessageFrames.Mark;
    public const byte MESSAGE_MID_SUFFIX = MessageFrames.AfterInnerMark;
}
