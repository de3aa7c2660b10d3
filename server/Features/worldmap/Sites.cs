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
        || server.Rules.Feature<TreasureFeature>().Covers(x, y)
        || server.Rules.Feature<SingularityFeature>().Over(x, y) is not null;

    public static bool IsTaken(LocalServer server, int x, int y) => IsBuiltOn(server, x, y) || IsHeld(server, x, y);

    /// <summary>Returns whether a tile is a field of a player or an alliance.</summary>
    static bool IsHeld(LocalServer server, int x, int y) =>
        Fields.HolderOf(server.World, x, y) is not null || AllianceLand.At(server.World, x, y) is not null;

    static SiteTile At(LocalServer server, Player player, int x, int y) =>
        new(
            server.Places.GroundAt(x, y),
            IsBuiltOn(server, x, y),
            IsHeld(server, x, y),
            server.Rules.Feature<TerritoryFeature>().HolderOf(player, server.Places.AreaAt(x, y).Area)
                == LandHolder.OwnSide
        );

    /// <summary>
    /// Returns the reason why a player's alliance can't build a fort at a place, as a text key, or null if it can.
    /// </summary>
    public static string? FortRefusal(LocalServer server, Player player, int x, int y) =>
        BuildSite.FortRefusal(x, y, (tileX, tileY) => At(server, player, tileX, tileY));

    /// <summary>
    /// Returns the reason why a player can't build an estate at a place, as a text key, or null if they can.
    /// </summary>
    public static string? EstateRefusal(LocalServer server, Player player, int x, int y) =>
        Fields.RowOf(player, x, y) is null
            ? "UIEstate_Foreign"
            : BuildSite.EstateRefusal(x, y, (tileX, tileY) => At(server, player, tileX, tileY));
}
