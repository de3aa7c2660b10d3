namespace Common;

/// <summary>The options that an affair begins with.</summary>
public sealed record AffairOptions : IMessageValues
{
    public required int Affair { get; init; }

    /// <summary>The ids of the options from which the player can choose at the beginning of the affair.</summary>
    [Uncounted]
    public required List<int> Options { get; init; }
}

/// <summary>The option that the player chooses in an affair.</summary>
public sealed record DecideAffair : IMessageValues
{
    /// <summary>The affair's row in the player's table.</summary>
    public required int Row { get; init; }

    /// <summary>The option's id.</summary>
    public required int Option { get; init; }
}
