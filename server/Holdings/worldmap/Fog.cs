using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The parts of the map that a player has explored. Fog covers the rest.</summary>
static class Fog
{
    /// <summary>
    /// The reason why a province is shown in full light. Clients don't use it, so it is always the same.
    /// </summary>
    const int LightSource = 1;

    /// <summary>
    /// Removes the fog from a province, and shows the province in full light. This happens where the player lives, where
    /// they or their alliance hold a place, and where their fleets can trade.
    /// </summary>
    public static void ExploreProvince(Player player, int province)
    {
        if (!IsProvinceExplored(player, province))
            player.Role.ExploredProvinces.Add(new() { AreaId = province });
        if (!player.Role.LitProvinces.Exists(lit => lit.AreaId == province))
            player.Role.LitProvinces.Add(new() { AreaId = province, Source = LightSource });
    }

    static bool IsProvinceExplored(Player player, int province) =>
        player.Role.ExploredProvinces.Exists(explored => explored.AreaId == province);

    /// <summary>Returns whether a player can see a place, because there is no fog.</summary>
    public static bool IsExplored(LocalServer server, Player player, int x, int y)
    {
        var (area, province) = server.Places.AreaAt(x, y);
        return IsExplored(player, area, province);
    }

    static bool IsExplored(Player player, int area, int province) =>
        player.Role.ExploredAreas.Exists(explored => explored.AreaId == area) || IsProvinceExplored(player, province);

    /// <summary>
    /// Returns whether any area beside the area of a place is covered by fog, also beyond a river.
    /// </summary>
    public static bool BordersFog(LocalServer server, Player player, int x, int y)
    {
        if (server.Places.Realm is not { } realm)
            return true;
        var neighbours = new List<int>();
        AreaGrid.GetNeighbours(server.Places.AreaAt(x, y).Area, neighbours);
        return neighbours.Exists(area => !IsExplored(player, area, realm.ProvinceOf(area)));
    }

    /// <summary>Removes the fog from all areas around a place.</summary>
    /// <param name="range">The largest distance from the place, in tiles.</param>
    public static void ExploreAround(LocalServer server, Player player, (int X, int Y) place, int range)
    {
        // The step is smaller than any area, so none is missed.
        const int step = 4;
        var checkedAreas = new HashSet<int>();
        for (var y = -range; y <= range; y += step)
        for (var x = -range; x <= range; x += step)
        {
            if (x * x + y * y > range * range)
                continue;
            var (area, province) = server.Places.AreaAt(place.X + x, place.Y + y);
            if (area > 0 && checkedAreas.Add(area) && !IsExplored(player, area, province))
                player.Role.ExploredAreas.Add(new() { AreaId = area });
        }
    }
}
