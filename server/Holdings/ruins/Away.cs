using Server.World;

namespace Server.Holdings;

/// <summary>
/// Cities that have moved away for a battle in the ruins or on the island, and will return home afterwards.
/// </summary>
public static class Away
{
    public static bool IsAway(Player player) => Ruins.IsInside(player) || Island.IsInside(player);

    /// <summary>
    /// Returns whether a city is in the ruins or on the island for a battle. Only main cities go there.
    /// </summary>
    public static bool IsAway(MapCity city) => city.Owner is { } lord && IsAway(lord) && Cities.IsMain(city);

    /// <summary>
    /// Returns whether a player and the holder of a city have both come for the same battle. If so, neither a truce nor
    /// the distance prevents an attack.
    /// </summary>
    public static bool AreInSameBattle(Player player, MapCity? city) =>
        city is { Owner: { } other }
        && other != player
        && IsAway(city)
        && (Ruins.IsInside(player) && Ruins.IsInside(other) || Island.IsInside(player) && Island.IsInside(other));

    /// <summary>Returns whether a place is in the ruins, or on the island while it is open.</summary>
    public static bool IsBattlefield(LocalServer server, int x, int y) =>
        Ruins.Contains(server, x, y) || Island.IsBattlefield(server, x, y);
}
