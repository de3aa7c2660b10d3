namespace Common;

/// <summary>The receiver of a message that the client first sends to the game server for a check.</summary>
public enum CheckedChatTarget
{
    /// <summary>A single player, by a private message.</summary>
    Player = 0,

    /// <summary>All players in a chat room.</summary>
    Room = 1,
}

/// <summary>
/// A message that the client sends to the game server for a check before it goes to the chat. This server returns it
/// unchanged, because the chat checks all messages anyway.
/// </summary>
public sealed record CheckedChatMessage : IMessageValues
{
    public required CheckedChatTarget Target { get; init; }

    /// <summary>The id of the room. For a message to a single player, it is the number of the channel.</summary>
    public required long Room { get; init; }

    /// <summary>Always empty.</summary>
    public string Unused { get; init; } = "";

    /// <summary>The id of the receiver, empty for a room.</summary>
    public required string Uid { get; init; }

    /// <summary>The name of the receiver, empty for a room.</summary>
    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Text { get; init; }
}

/// <summary>A question for the id of a player.</summary>
public sealed record PlayerIdQuestion : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused { get; init; }
}

/// <summary>The id of a player.</summary>
public sealed record PlayerId : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    /// <summary>The player's id. Empty if there is no player with this name.</summary>
    public required string Uid { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused { get; init; }
}

/// <summary>A room of the chat that the player may enter.</summary>
public sealed record OpenChatRoom : IMessageValues
{
    public required ChatTypeData Channel { get; init; }

    /// <summary>The text that the client must send to enter the room.</summary>
    public required string Key { get; init; }
}
