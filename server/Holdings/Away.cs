using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>A city that stands somewhere else for a battle, in the ruins or on the island. That is not its home.</summary>
public static class Away
{
    public static bool Is(Player player) => Ruins.IsInside(player) || Island.IsInside(player);

    /// <summary>It has come to fight. What else its lord holds stands where it always did.</summary>
    public static bool IsGuest(MapCity city) => city.Owner is { } lord && Is(lord) && !Cities.MayLeave(city);

    /// <summary>Both came to fight: there is no truce between them, and no way is too far.</summary>
    public static bool Meet(Player player, MapCity? city) => city is { Owner: { } other } && other != player && IsGuest(city)
        && (Ruins.IsInside(player) && Ruins.IsInside(other) || Island.Meet(player, other));

    /// <summary>Whoever lives there now came to fight.</summary>
    public static bool Holds(LocalServer server, int x, int y) => Ruins.Holds(server, x, y) || Island.Holds(server, x, y);
}
