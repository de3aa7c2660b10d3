/// <summary>Functions that search the world map around a place.</summary>
static class Surroundings
{
    /// <summary>Returns all tiles of a square around a place, the nearest first.</summary>
    /// <param name="radius">The distance from the middle to the sides, in tiles.</param>
    public static IEnumerable<(int X, int Y)> TilesAround((int X, int Y) middle, int radius = 9) =>
        from x in Enumerable.Range(-radius, 2 * radius + 1)
        from y in Enumerable.Range(-radius, 2 * radius + 1)
        orderby x * x + y * y
        select (middle.X + x, middle.Y + y);

    /// <summary>Returns the tiles of a square around a city that the city doesn't cover, the nearest first.</summary>
    /// <inheritdoc cref="TilesAround"/>
    public static IEnumerable<(int X, int Y)> TilesBesideCity((int X, int Y) city, int radius = 9)
    {
        const int cityRadius = 3;
        return TilesAround(city, radius)
            .Where(tile =>
                (tile.X - city.X) * (tile.X - city.X) + (tile.Y - city.Y) * (tile.Y - city.Y) > cityRadius * cityRadius
            );
    }

    /// <summary>Returns those of the tiles that yield a resource, as the client's map shows them.</summary>
    public static IEnumerable<Tile> FieldsAmong(IEnumerable<(int X, int Y)> tiles) =>
        from place in tiles
        let tile = WorldMapManager.Instance.GetTileByDataCoord(place.X, place.Y)
        where tile?.resId is > 0 and <= Purse.Kinds
        select tile;
}
