namespace Common;

/// <summary>An order that asks a player to be friends.</summary>
public sealed record FriendRequest : IMessageValues
{
    [Wide]
    public required string Player { get; init; }

    /// <summary>The text that the other player reads with the request.</summary>
    [Wide]
    public required string Greeting { get; init; }
}

/// <summary>An order that asks whether another player has blocked the one who asks.</summary>
public sealed record AskIfBlocked : IMessageValues
{
    [Wide]
    public required string Player { get; init; }

    /// <summary>The id of the other player, or empty if the client doesn't know it. The server uses the name.</summary>
    public required string PlayerId { get; init; }
}

/// <summary>The other player whom the order <see cref="AskIfBlocked"/> was about.</summary>
public sealed record AskedPlayer : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    /// <summary>The id of the other player.</summary>
    public required string Id { get; init; }
}
