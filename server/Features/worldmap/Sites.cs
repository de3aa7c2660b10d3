namespace Server.Features;

/// <summary>Whether there is room on the map for something new. Whatever stands there covers the tiles round its middle too.</summary>
public static class Sites
{
    public static bool IsBuiltOn(LocalServer server, int x, int y) =>
        Cities.At(server, x, y) is not null || Forts.At(server.World, x, y) is not null || Estates.Cover(server.World, x, y) || TradeHouses.Cover(x, y)
        || server.Rules.Feature<WildFeature>().Over(x, y) is not null || server.Rules.Feature<TreasureFeature>().At(x, y) is not null
        || server.Rules.Feature<SingularityFeature>().Over(x, y) is not null;

    public static bool IsTaken(LocalServer server, int x, int y) =>
        IsBuiltOn(server, x, y) || Fields.HolderOf(server.World, x, y) is not null || AllianceLand.At(server.World, x, y) is not null;
}
