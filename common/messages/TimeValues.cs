namespace Common;

/// <summary>
/// The server's time, to which clients set their clocks. Sent as <see
/// cref="ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME"/>.
/// </summary>
public sealed record ServerTime : IMessageValues
{
    /// <summary>Since 1970, UTC.</summary>
    public required long Seconds { get; init; }

    /// <summary>Since 1601, UTC.</summary>
    public required long Milliseconds { get; init; }

    /// <summary>Since 1601, in the server's time zone.</summary>
    public required long LocalMilliseconds { get; init; }
}
