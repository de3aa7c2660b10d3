namespace Common;

/// <summary>The step that the player has reached in a tutorial.</summary>
public sealed record ReachedGuideStep : IMessageValues
{
    public required int Tutorial { get; init; }
    public required int Step { get; init; }
}
