using Common;
using Xunit;

namespace ServerTests.World;

/// <summary>Both ends of the wire compute the map from a seed, so the formulas must agree with each other everywhere.</summary>
public sealed class RealmTests
{
    static readonly Realm realm = new();

    [Fact]
    public void AnAreaHoldsItsCentreAndTouchesItsNeighboursOnly()
    {
        List<int> around = [], back = [];
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            if (!AreaGrid.Exists(area)) continue;
            var (x, y) = realm.CentreOf(area);
            Assert.Equal(area, realm.Grid.AreaAt(x, y));
            AreaGrid.Neighbours(area, around);
            foreach (var other in around)
            {
                AreaGrid.Neighbours(other, back);
                Assert.Contains(area, back);
            }
        }
        for (var y = 0; y < AreaGrid.MapSize; y += 61)
            for (var x = 1; x < AreaGrid.MapSize; x++)
            {
                int left = realm.Grid.AreaAt(x - 1, y), here = realm.Grid.AreaAt(x, y);
                if (left == here) continue;
                AreaGrid.Neighbours(left, around);
                Assert.Contains(here, around);
            }
    }

    [Fact]
    public void APageIsTheSameEachTimeAndAgreesWithTheAreas()
    {
        RealmPage page = new(), again = new();
        page.Fill(realm, 9, 12);
        again.Fill(new Realm(), 9, 12);
        Assert.Equal(page.Terrain, again.Terrain);
        Assert.Equal(page.Resources, again.Resources);
        const int left = 9 * RealmPage.Side, top = AreaGrid.MapSize - 13 * RealmPage.Side;
        for (var y = 0; y < RealmPage.Side; y += 5)
            for (var x = 0; x < RealmPage.Side; x += 5)
                Assert.Equal(realm.Grid.AreaAt(left + x, top + y), page.Areas[RealmPage.Place(x, y)]);
    }
}
