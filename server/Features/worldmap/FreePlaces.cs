using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The search for free places where something new can appear for a player, such as a treasure, robbers or a
/// singularity.
/// </summary>
static class FreePlaces
{
    /// <summary>
    /// The largest number of places that are tried. It is high, because few places are free among fields and woods.
    /// </summary>
    const int MaxPlaces = 1000;

    /// <summary>
    /// The largest number of routes that are calculated. It is low, because finding a route takes long.
    /// </summary>
    const int MaxRoutes = 30;

    /// <summary>
    /// The longest route, as a multiple of the straight distance. Places with a longer one are used only if no better
    /// place is found.
    /// </summary>
    const int MaxDetour = 3;

    /// <summary>
    /// The number of places with a long detour after which the search for a better one ends. The first of these places
    /// is then used.
    /// </summary>
    const int MaxDetours = 8;

    /// <summary>
    /// Returns a free place that the player's armies can reach from their main city, or null if none was found.
    /// </summary>
    /// <param name="minDistance">The smallest distance from the centre of the search, in tiles.</param>
    /// <param name="maxDistance">The largest distance from the centre of the search, in tiles.</param>
    /// <param name="centre">The centre of the search, or null for the city.</param>
    public static (int X, int Y)? Find(
        LocalServer server,
        Player player,
        int minDistance,
        int maxDistance,
        (int X, int Y)? centre = null
    )
    {
        if (Cities.HomeOf(player) is not { } home)
            return null;
        var (centreX, centreY) = centre ?? home;
        var placesBehindDetours = new List<(int X, int Y)>();
        var routes = 0;
        for (var places = 0; places < MaxPlaces; places++)
        {
            if (routes == MaxRoutes || placesBehindDetours.Count == MaxDetours)
                break;
            var angle = Random.Shared.NextDouble() * 2 * Math.PI;
            var distance = Random.Shared.Next(minDistance, maxDistance + 1);
            var x = centreX + (int)(Math.Cos(angle) * distance);
            var y = centreY + (int)(Math.Sin(angle) * distance);
            // Skip places in the fog, because players can't select them.
            if (!IsFree(server, x, y) || !Fog.IsExplored(server, player, x, y))
                continue;
            routes++;
            var route = server.Roads.FindRoute(player, home, (x, y));
            if (route.Count is < 2 or > RouteFinder.MaxPoints || route[^1] != (x, y))
                continue;
            // Prefer places without a long detour: the other bank of a river can be half an hour away.
            if (route.Zip(route.Skip(1), Distance).Sum() <= MaxDetour * Distance(home, (x, y)))
                return (x, y);
            placesBehindDetours.Add((x, y));
        }
        return placesBehindDetours.Count > 0 ? placesBehindDetours[0] : null;

        static double Distance((int X, int Y) from, (int X, int Y) to) => double.Hypot(to.X - from.X, to.Y - from.Y);
    }

    /// <summary>Returns whether a tile and all tiles around it are free.</summary>
    public static bool IsFree(LocalServer server, int x, int y)
    {
        for (var nearX = x - 1; nearX <= x + 1; nearX++)
        for (var nearY = y - 1; nearY <= y + 1; nearY++)
            if (
                server.Places.Realm?.IsDry(nearX, nearY) == false
                || server.Places.ResourceAt(nearX, nearY).Kind != 0
                || Sites.IsTaken(server, nearX, nearY)
            )
                return false;
        return true;
    }
}
