namespace Common;

/// <summary>The step that the player has reached in a lesson of the guide.</summary>
public sealed record ReachedGuideStep : IMessageValues
{
    public required int Lesson { get; init; }
    public required int Step { get; init; }
}
