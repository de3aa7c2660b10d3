using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The check whether there is room for something new on the map. Most things also cover the tiles around their centre.
/// </summary>
public static class Sites
{
    public static bool IsBuiltOn(LocalServer server, int x, int y) =>
        Cities.At(server, x, y) is not null
        || Forts.At(server.World, x, y) is not null
        || Estates.IsEdgeOfBuilding(server.World, x, y)
        || TradeHouses.Covers(x, y)
        || server.Rules.Feature<WildFeature>().Over(x, y) is not null
        || server.Rules.Feature<TreasureFeature>().At(x, y) is not null
        || server.Rules.Feature<SingularityFeature>().Over(x, y) is not null;

    public static bool IsTaken(LocalServer server, int x, int y) =>
        IsBuiltOn(server, x, y)
        || Fields.HolderOf(server.World, x, y) is not null
        || AllianceLand.At(server.World, x, y) is not null;

    /// <summary>
    /// Returns the reason why a player can't build an estate at a place, as a text key, or null if they can.
    /// </summary>
    public static string? EstateRefusal(LocalServer server, Player player, int x, int y)
    {
        if (Fields.RowOf(player, x, y) is null)
            return "UIEstate_Foreign";
        if (Estates.IsTooNear(server.World, x, y))
            return "UIEstate_NoRoom";
        for (var beside = 0; beside < 9; beside++)
        {
            var atX = x - 1 + beside % 3;
            var atY = y - 1 + beside / 3;
            if (!BuildSite.IsFirm(server.Places.GroundAt(atX, atY)))
                return "AllianceBuildPanel26";
            // The field in the centre is the player's own, so only a building there would be in the way.
            if ((atX, atY) == (x, y) ? IsBuiltOn(server, atX, atY) : IsTaken(server, atX, atY))
                return "UIEstate_NoRoom";
        }
        return null;
    }
}
