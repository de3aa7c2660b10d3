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
        var found = query.Next(20).Concat(query.Next(30)).Select(tile => (tile.x, tile.y)).ToList();
        var far = found.Select(Distance).ToList();
        Assert.Equal(far.Order(), far);

        var reach = (int)Math.Sqrt(far[^1]) + 1;
        var nearer =
            from atX in Enumerable.Range(x - reach, 2 * reach + 1)
            from atY in Enumerable.Range(y - reach, 2 * reach + 1)
            where
                atX is >= 0 and < AreaGrid.MapSize
                && atY is >= 0 and < AreaGrid.MapSize
                && Distance((atX, atY)) < far[^1]
                && RealmPage.ResourceAt(RealmSource.Realm, atX, atY, Level) >> 8 == Iron
            select (atX, atY);
        Assert.Empty(nearer.Except(found));

        int Distance((int X, int Y) at) => (at.X - x) * (at.X - x) + (at.Y - y) * (at.Y - y);
    }
}
