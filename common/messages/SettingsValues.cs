namespace Common;

/// <summary>The device on which the player wants notifications.</summary>
public sealed record PushDevice : IMessageValues
{
    /// <summary>The number of the player's language.</summary>
    public required int Language { get; init; }

    /// <summary>Always three zeros, which nothing uses.</summary>
    [Uncounted(3)]
    public List<int> Unused { get; init; } = [0, 0, 0];

    /// <summary>
    /// The token by which notifications reach the device. The game's own server ignores it, because it sends none.
    /// </summary>
    public required string Token { get; init; }
}

/// <summary>An order that turns the notifications of an event on or off.</summary>
public sealed record SwitchNotifications : IMessageValues
{
    public required NotificationEvent Event { get; init; }

    public required bool IsOff { get; init; }
}
