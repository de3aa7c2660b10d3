namespace Common;

/// <summary>The provinces among which players choose when they settle.</summary>
public sealed record ProvinceRooms : IMessageValues
{
    public required List<ProvinceWithRoom> Provinces { get; init; }
}

/// <summary>A province, and how much room it has for players who want to settle.</summary>
public sealed record ProvinceWithRoom : IMessageValues
{
    public required int Id { get; init; }

    public required ProvinceRoom Room { get; init; }
}
