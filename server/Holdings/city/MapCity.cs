using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>A city on the map.</summary>
/// <param name="Owner">The player who holds it, or null.</param>
/// <param name="State">The row with its damage, guards and truce, or null if it has none.</param>
/// <param name="Alliance">The alliance that holds it instead of a single player, or null.</param>
public sealed record MapCity(
    int X,
    int Y,
    int Kind,
    int Level,
    string Name,
    Player? Owner,
    CityRow? State,
    Alliance? Alliance = null
) : IMapPlace
{
    /// <summary>
    /// Whether the city has buildings inside. Outposts have none, and neither have famous cities and towns without a
    /// holder.
    /// </summary>
    public bool HasBuildings => Owner is not null && State is not { IsOutpost: true };

    public (int X, int Y) Place => (X, Y);
}
