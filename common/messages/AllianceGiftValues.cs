namespace Common;

/// <summary>
/// The gifts of the alliance that a client asks for. The server ignores these values, and sends the latest ones.
/// </summary>
public sealed record AskAllianceGifts : IMessageValues
{
    // The indexes of the first and the last gift.
    public required int First { get; init; }
    public required int Last { get; init; }
}

/// <summary>The gifts that members' purchases have brought to the alliance, latest first.</summary>
public sealed record AllianceGiftList : IMessageValues
{
    public required List<AllianceGift> Gifts { get; init; }
}

/// <summary>A gift to the alliance, from which each member can take a portion.</summary>
public sealed record AllianceGift : IMessageValues
{
    /// <summary>The time at which the alliance received the gift, in seconds since 1970.</summary>
    public required long Time { get; init; }

    public required string Id { get; init; }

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

/// <summary>The answer to a player who wants a portion of a gift.</summary>
public sealed record AllianceGiftTaken : IMessageValues
{
    public required bool IsDone { get; init; }
    public required string Id { get; init; }
    public required int PortionsTaken { get; init; }

    /// <summary>The number of portions of the gift, or 0 if the gift no longer exists.</summary>
    public required int Portions { get; init; }

    /// <summary>Whether the player has taken a portion, now or before.</summary>
    public required bool HasTaken { get; init; }
}
