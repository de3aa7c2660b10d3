namespace Common;

/// <summary>A mail to the whole alliance, or to the player's group in it.</summary>
public sealed record MailToMany : IMessageValues
{
    /// <summary>Always 1.</summary>
    public int Unused { get; init; } = 1;

    /// <summary>The text, with <see cref="MailContents.WrittenByPlayer"/> in front of it.</summary>
    [Wide]
    public required string Text { get; init; }

    /// <summary>The chat channel of the recipients, which the server doesn't need.</summary>
    public required int Channel { get; init; }
}
