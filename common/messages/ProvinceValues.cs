namespace Common;

/// <summary>The provinces in which players can settle.</summary>
public sealed record ProvinceRooms : IMessageValues
{
    public required List<ProvinceWithRoom> Provinces { get; init; }
}

/// <summary>A province in which players can settle, and how much room it has.</summary>
public sealed record ProvinceWithRoom : IMessageValues
{
    public required int Id { get; init; }

    /// <summary>How much room the province has, as a constant of <see cref="ProvinceRoom"/>.</summary>
    public required int Room { get; init; }
}
