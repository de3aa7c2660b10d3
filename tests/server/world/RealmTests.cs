/*
 * Checks the generated map from several sides that must agree: the grid of areas, pages of tiles,
 * crossings, and the places of rare land and wonders. Nearly all tests use one shared Realm and
 * only ask it questions, so they don't depend on their order. Large parts of the map are walked in
 * full where that matters, and sampled in steps elsewhere.
 */
namespace ServerTests.World;

/// <summary>
/// Tests of the map, which client and server both compute from a seed. Their results must be the same on all computers.
/// </summary>
public sealed class RealmTests
{
    static readonly Realm realm = new();

    [Fact]
    public void An_area_holds_its_centre_and_only_touches_its_neighbours()
    {
        // Two lists are needed, because "back" is refilled while "around" is being enumerated.
        // Refilling the same list would end the loop with an exception.
        List<int> around = [];
        List<int> back = [];
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            // The numbers from 1 to Count have gaps, so each must be asked for before it is used.
            if (!AreaGrid.Exists(area))
                continue;
            var (x, y) = realm.CentreOf(area);
            Assert.Equal(area, realm.Grid.AreaAt(x, y));
            AreaGrid.GetNeighbours(area, around);
            foreach (var other in around)
            {
                AreaGrid.GetNeighbours(other, back);
                Assert.Contains(area, back);
            }
        }
        // The same rule seen from the tiles: wherever the area changes between a tile and the one
        // to its left, the two areas must be neighbours. Columns start at 1 so that there is a
        // left tile. Only each 61st row is checked.
        for (var y = 0; y < AreaGrid.MapSize; y += 61)
        for (var x = 1; x < AreaGrid.MapSize; x++)
        {
            int left = realm.Grid.AreaAt(x - 1, y);
            int here = realm.Grid.AreaAt(x, y);
            if (left == here)
                continue;
            AreaGrid.GetNeighbours(left, around);
            Assert.Contains(here, around);
        }
    }

    [Fact]
    public void A_page_is_the_same_each_time_and_agrees_with_the_areas()
    {
        RealmPage page = new();
        RealmPage again = new();
        page.Fill(realm, 9, 12);
        // Filled from a new Realm, so equal pages also show that nothing depends on what the
        // shared one was asked before.
        again.Fill(new Realm(), 9, 12);
        Assert.Equal(page.Terrain, again.Terrain);
        Assert.Equal(page.Resources, again.Resources);
        // The game generates single blocks instead of whole pages.
        const int column = 5;
        const int row = 7;
        const int tiles = RealmPage.BlockSide * RealmPage.BlockSide;
        const int across = RealmPage.Side / RealmPage.BlockSide;
        // A page stores its blocks one after another, row by row, and each block's tiles together.
        // Block (5, 7) therefore starts after 5 + 7 * across whole blocks, and can be compared as
        // one slice.
        const int first = (column + across * row) * tiles;
        var block = new RealmPage(RealmPage.BlockSide);
        // Blocks are numbered across the whole map, so the page's numbers are multiplied by the
        // blocks in a page's side.
        block.Fill(realm, 9 * across + column, 12 * across + row);
        Assert.Equal(page.Areas[first..(first + tiles)], block.Areas);
        Assert.Equal(page.Terrain[first..(first + tiles)], block.Terrain);
        Assert.Equal(page.Resources[first..(first + tiles)], block.Resources);
        const int left = 9 * RealmPage.Side;
        // Rows of pages count from the end of the map where y is largest. Page row 0 ends at
        // MapSize, so row 12 begins 13 page sides before it.
        const int top = AreaGrid.MapSize - 13 * RealmPage.Side;
        for (var y = 0; y < RealmPage.Side; y += 5)
        for (var x = 0; x < RealmPage.Side; x += 5)
            Assert.Equal(realm.AreaAt(left + x, top + y), page.Areas[RealmPage.IndexOf(x, y)]);
        for (var at = 0; at < RealmPage.Side * RealmPage.Side; at++)
        {
            // "at" only counts the tiles. It isn't their place in the arrays, which IndexOf works
            // out from x and y.
            var x = at % RealmPage.Side;
            var y = at / RealmPage.Side;
            Assert.Equal(page.Resources[RealmPage.IndexOf(x, y)], RealmPage.ResourceAt(realm, left + x, top + y));
        }
    }

    [Fact]
    public void Rivers_part_the_land_and_bridges_and_piers_join_nearly_all_of_it()
    {
        // Maps an area to the crossings that join it. A lookup returns an empty sequence for an
        // unknown key, so the search below needs no check for areas without crossings.
        var joined = realm
            .Crossings.SelectMany(crossing => crossing.Joins, (crossing, area) => (area, crossing))
            .ToLookup(pair => pair.area, pair => pair.crossing);
        Assert.All(realm.Crossings, crossing =>
        {
            Assert.Same(crossing, realm.CrossingOf(crossing.Area));
            if (crossing.Kind != AreaKind.Bridge)
                return;
            // A bridge stands on a river tile but ends on land, and the banks that it joins must
            // not touch each other.
            Assert.Equal(Realm.River, realm.AreaAt(crossing.X, crossing.Y));
            Assert.NotEqual(Realm.River, realm.AreaAt(crossing.EndX, crossing.EndY));
            var beside = new List<int>();
            realm.GetNeighbours(crossing.Joins[0], beside);
            Assert.DoesNotContain(crossing.Joins[1], beside);
        });

        // Visit all areas that a march can reach. Mountains close off some of them.
        var seen = new HashSet<int>();
        var open = new Queue<int>([realm.FamousCities.Values.First()]);
        var around = new List<int>();
        while (open.TryDequeue(out var area))
        {
            realm.GetNeighbours(area, around);
            // Mountains are never entered. Sea is entered only from sea, or through a crossing
            // that joins the current area. The area is added to "seen" last, so one that is
            // refused from here can still be entered from another side.
            foreach (var next in around.Concat(joined[area].SelectMany(crossing => crossing.Joins)))
                if (
                    realm.KindOf(next) != AreaKind.Mountain
                    && (
                        realm.KindOf(next) != AreaKind.Sea
                        || realm.KindOf(area) == AreaKind.Sea
                        || joined[area].Any(c => c.Joins.Contains(next))
                    )
                    && seen.Add(next)
                )
                    open.Enqueue(next);
        }
        int all = Enumerable.Range(1, AreaGrid.Count).Count(area => AreaGrid.Exists(area) && realm.HasCity(area));
        int reached = seen.Count(realm.HasCity);
        // Of 1000 cities, at least 971 must be reached.
        Assert.True(reached > all * 0.97, $"{reached} of {all} cities can be reached.");
    }

    [Fact]
    public void Each_province_has_rare_land_of_each_sort_and_each_region_a_wonder()
    {
        var provinces = realm.FamousCities.Count;
        var regions = realm.FamousCities.Keys.Select(static province => Realm.RegionOf(province)).Distinct().Count();
        foreach (
            var kinds in new int[][]
            {
                [GreatPlaces.Gold],
                [.. Enumerable.Range(GreatPlaces.FirstSpecial, 3)],
                [.. Enumerable.Range(GreatPlaces.FirstYard, 7)],
            }
        )
        {
            // The sorts of a group are counted together. With 13 provinces, for example, 9 to 13
            // places are allowed, because the division drops the remainder. Each sort must also
            // occur at least once.
            Assert.InRange(kinds.Sum(kind => realm.Great.Land(kind).Count()), provinces * 3 / 4, provinces);
            foreach (var kind in kinds)
            {
                Assert.NotEmpty(realm.Great.Land(kind));
                // The list of places and the resources computed for single tiles must name the
                // same kind.
                Assert.All(realm.Great.Land(kind), place =>
                    Assert.Equal(kind, RealmPage.KindIn(RealmPage.ResourceAt(realm, place.X, place.Y)))
                );
            }
        }
        Assert.Equal(regions, realm.Great.AllWonders.Count);
        Assert.All(realm.Great.AllWonders, static wonder =>
            Assert.True(
                AreaKind.IsWonder(wonder.Kind)
                    && RealmPage.IsOpen(realm, wonder.X, wonder.Y)
                    && realm.HasCity(realm.AreaAt(wonder.X, wonder.Y))
            )
        );
    }
}
