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
        for (var nearY = y - 1; nearY <= y + 1; nearY++)
        for (var nearX = x - 1; nearX <= x + 1; nearX++)
        {
            if (!BuildSite.IsFirm(server.Places.GroundAt(nearX, nearY)))
                return "AllianceBuildPanel26"; // "You can't build on this ground."
            // The field in the centre is the player's own, so only a building there would be in the way.
            var isCentre = (nearX, nearY) == (x, y);
            if (isCentre ? IsBuiltOn(server, nearX, nearY) : IsTaken(server, nearX, nearY))
                return "UIEstate_NoRoom";
        }
        return null;
    }
}
