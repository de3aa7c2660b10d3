namespace Common;

/// <summary>
/// The red packets that a client asks for. The server ignores these values, and sends the latest ones.
/// </summary>
public sealed record AskRedPackets : IMessageValues
{
    // The indexes of the first and the last red packet.
    public required int First { get; init; }
    public required int Last { get; init; }
}

/// <summary>The red packets of the alliance, latest first.</summary>
public sealed record RedPacketList : IMessageValues
{
    public required List<RedPacket> Packets { get; init; }
}

/// <summary>A red packet: a gift to the alliance, from which each member can take a portion.</summary>
public sealed record RedPacket : IMessageValues
{
    /// <summary>The time at which the alliance received the red packet, in seconds since 1970.</summary>
    public required long Time { get; init; }

    public required string Id { get; init; }

    /// <summary>The name of the player whose purchase brought the red packet.</summary>
    [Wide]
    public required string Sender { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    /// <summary>The number of members who have already taken a portion.</summary>
    public required int PortionsTaken { get; init; }
    public required int Portions { get; init; }

    /// <summary>Whether the player has already taken a portion.</summary>
    public required bool HasTaken { get; init; }
}

/// <summary>The answer to a player who wants a portion of a red packet.</summary>
public sealed record RedPacketTaken : IMessageValues
{
    public required bool IsDone { get; init; }
    public required string Id { get; init; }
    public required int PortionsTaken { get; init; }

    /// <summary>The number of portions in the red packet, or 0 if it no longer exists.</summary>
    public required int Portions { get; init; }

    /// <summary>Whether the player has taken a portion, now or before.</summary>
    public required bool HasTaken { get; init; }
}
