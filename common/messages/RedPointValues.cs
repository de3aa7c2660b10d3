namespace Common;

/// <summary>Whether something waits for the player, so that a red point shows.</summary>
public sealed record RedPointState : IMessageValues
{
    public required bool IsOn { get; init; }

    /// <summary>
    /// The number of things that wait for the player. It is at most 1 for kinds that aren't counted, and some messages
    /// leave it out.
    /// </summary>
    public int? Count { get; init; }
}

/// <summary>Whether something waits for an officer of an alliance.</summary>
public sealed record OfficerRedPointState : IMessageValues
{
    public required S2C_ALI_NOITIFY_TYPE Kind { get; init; }
    public required RedPointState State { get; init; }
}
