namespace Common;

/// <summary>
/// The answer to a console command, or a text with its key and values in it, which the client translates.
/// </summary>
public sealed record CodedText : IMessageValues
{
    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public string Unused { get; init; } = "";

    [Wide]
    public required string Text { get; init; }
}

/// <summary>An announcement with its key and values in it, which the client translates.</summary>
public sealed record CodedAnnouncement : IMessageValues
{
    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public string Unused { get; init; } = "";

    /// <summary>
    /// A list separated by "#". Its first entry is a name in the table "SystemBroadCast", which has the style.
    /// </summary>
    [Wide]
    public required string Kind { get; init; }

    [Wide]
    public required string Text { get; init; }
}

/// <summary>A line in the chat with its key and values in it, which the client translates.</summary>
public sealed record CodedChatLine : IMessageValues
{
    /// <summary>The time at which the line was written, in seconds since 1970.</summary>
    public required long Time { get; init; }

    [Wide]
    public required string Text { get; init; }
}
