namespace Common;

/// <summary>
/// The server's time, to which clients set their clocks. Sent as <see
/// cref="ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME"/>.
/// </summary>
public sealed record ServerTime : IMessageValues
{
    /// <summary>The seconds since 1970, in UTC.</summary>
    public required long Seconds { get; init; }

    /// <summary>The milliseconds since 1601, in UTC.</summary>
    public required long Milliseconds { get; init; }

    /// <summary>The milliseconds since 1601, in the server's time zone.</summary>
    public required long LocalMilliseconds { get; init; }
}
