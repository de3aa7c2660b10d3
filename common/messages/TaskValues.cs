namespace Common;

/// <summary>The goods that a player has got for those that a task requires.</summary>
public sealed record TaskExchange : IMessageValues
{
    /// <summary>The task's id.</summary>
    public required int Task { get; init; }

    /// <summary>The id of the goods, such as an item.</summary>
    [Wide]
    public required string Item { get; init; }
}
