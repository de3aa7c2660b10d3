/*
 * Checks the land search against a brute-force scan of the same tiles, from a place inside the
 * map, its corner and a place near its edge.
 */
using Common;
using Ordovan.GameLogic.Scene.World;
using Xunit;

/// <summary>Tests of the search for land.</summary>
public sealed class MapQueryTests
{
    const int Iron = 3;
    const int Level = 4;

    [Theory]
    [InlineData(4969, 3473)]
    [InlineData(0, 0)]
    [InlineData(300, 4000)]
    public void The_search_lists_all_land_by_its_distance(int x, int y)
    {
        var query = new MapQuery(new(x, y), Iron, Level);
        // Two calls on one query must continue each other: the joined list is sorted only if the
        // second starts where the first stopped.
        var found = query.Next(20).Concat(query.Next(30)).Select(tile => (tile.x, tile.y)).ToList();
        var distances = found.Select(Distance).ToList();
        Assert.Equal(distances.Order(), distances);

        // Rounding up makes the square enclose the circle: a last squared distance of 50 gives
        // radius 8 and 17 by 17 tiles. Tiles exactly as far as the last one are not demanded,
        // since the list may end among equals.
        var radius = (int)Math.Sqrt(distances[^1]) + 1;
        var nearer =
            from tileX in Enumerable.Range(x - radius, 2 * radius + 1)
            from tileY in Enumerable.Range(y - radius, 2 * radius + 1)
            where
                AreaGrid.IsOnMap(tileX, tileY)
                && Distance((tileX, tileY)) < distances[^1]
                && RealmPage.KindIn(RealmPage.ResourceAt(RealmSource.Realm, tileX, tileY, Level)) == Iron
            select (tileX, tileY);
        Assert.Empty(nearer.Except(found));

        int Distance((int X, int Y) tile) => (tile.X - x) * (tile.X - x) + (tile.Y - y) * (tile.Y - y);
    }
}
