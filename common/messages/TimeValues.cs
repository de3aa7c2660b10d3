namespace Common;

/// <summary>
/// The server's time, to which clients set their clocks. Sent as <see
/// cref="ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME"/>.
/// </summary>
public sealed record ServerTime : IMessageValues
{
    /// <summary>The date from which the server counts its milliseconds.</summary>
    public static readonly DateTime Epoch = new(1601, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>The seconds since 1970, in UTC.</summary>
    public required long Seconds { get; init; }

    /// <summary>The milliseconds since <see cref="Epoch"/>, in UTC.</summary>
    public required long Milliseconds { get; init; }

    /// <summary>The milliseconds since <see cref="Epoch"/>, in the server's time zone.</summary>
    public required long LocalMilliseconds { get; init; }
}
