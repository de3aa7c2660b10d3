using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Cities that have moved away for a battle in the ruins or on the island, and will return home afterwards.
/// </summary>
public static class Away
{
    public static bool IsAway(Player player) => Ruins.IsInside(player) || Island.IsInside(player);

    /// <summary>
    /// Returns whether a city has come here for a battle. This doesn't hold for the player's other cities, which never
    /// move.
    /// </summary>
    public static bool IsGuest(MapCity city) => city.Owner is { } lord && IsAway(lord) && !Cities.CanGiveUp(city);

    /// <summary>
    /// Returns whether a player and the holder of a city have both come for the same battle. Then they have no truce,
    /// and no distance is too great.
    /// </summary>
    public static bool AreInSameBattle(Player player, MapCity? city) =>
        city is { Owner: { } other }
        && other != player
        && IsGuest(city)
        && (Ruins.IsInside(player) && Ruins.IsInside(other) || Island.CanFight(player, other));

    /// <summary>Returns whether the place belongs to such a battle.</summary>
    public static bool IsBattlefield(LocalServer server, int x, int y) =>
        Ruins.Contains(server, x, y) || Island.IsBattlefield(server, x, y);
}
