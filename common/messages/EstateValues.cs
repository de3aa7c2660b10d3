namespace Common;

/// <summary>An order that builds something on the player's land.</summary>
public sealed record BuildEstate : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    [Wide]
    public required string Name { get; init; }

    /// <summary>The kind of estate, as in the table "PersonalBuild".</summary>
    public required CityType Kind { get; init; }
}
