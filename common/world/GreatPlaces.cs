namespace Common;

/// <summary>
/// What stands outside of cities and only whole alliances hold: a vein of gold in each province, where something else would lie, and a
/// wonder in each region.
/// </summary>
public sealed class GreatPlaces
{
    /// <summary>The kind of a vein among those of resources.</summary>
    public const int Gold = 100;
    /// <summary>So many wonders differ, and stand in turn from region to region.</summary>
    public const int Wonders = 4;

    const int Nearest = 5, Farthest = 18, LeastLevel = 5;

    readonly HashSet<(int X, int Y)> veins = [];
    readonly List<(int X, int Y, int Kind)> wonders = [];

    internal GreatPlaces(Realm realm)
    {
        foreach (var province in ByProvince(realm))
            if (province.SelectMany(area => Round(realm, area)).FirstOrDefault(place => RealmPage.GrownAt(realm, place.X, place.Y) >= LeastLevel) is var vein && vein != default) veins.Add(vein);
        foreach (var region in ByProvince(realm).GroupBy(static province => province.Key / PlaceNames.ProvincesOfRegion))
            if (region.SelectMany(static province => province.Reverse()).SelectMany(area => Round(realm, area)).FirstOrDefault(place => IsBare(realm, place)) is var site && site != default)
                wonders.Add((site.X, site.Y, AreaKind.FirstWonder + region.Key % Wonders));
    }

    public IReadOnlyList<(int X, int Y, int Kind)> AllWonders => wonders;
    public IReadOnlyCollection<(int X, int Y)> Veins => veins;
    public bool HasGold(int x, int y) => veins.Contains((x, y));

    /// <summary>Areas with a small city, in no order that anybody could foresee.</summary>
    static IEnumerable<IGrouping<int, int>> ByProvince(Realm realm) => Enumerable.Range(1, AreaGrid.Count)
        .Where(area => realm.KindOf(area) is >= AreaKind.SmallestCity and <= AreaKind.LargestCity).OrderBy(area => realm.Noise.Hash(area, 0, 40)).GroupBy(realm.ProvinceOf);

    /// <summary>Outside of the walls, the nearest tiles first, as long as they are of the same area.</summary>
    static IEnumerable<(int X, int Y)> Round(Realm realm, int area)
    {
        var (x, y) = realm.CentreOf(area);
        for (var reach = Nearest; reach <= Farthest; reach++)
            for (var step = -reach; step <= reach; step++)
                foreach (var place in ((int X, int Y)[])[(x + step, y - reach), (x + reach, y + step), (x - step, y + reach), (x - reach, y - step)])
                    if (realm.AreaAt(place.X, place.Y) == area) yield return place;
    }

    /// <summary>Three by three tiles of open ground.</summary>
    static bool IsBare(Realm realm, (int X, int Y) middle)
    {
        for (var at = 0; at < 9; at++)
            if (middle.X + at % 3 - 1 is var x && middle.Y + at / 3 - 1 is var y && (!RealmPage.IsOpen(realm, x, y) || RealmPage.GrownAt(realm, x, y) > 0)) return false;
        return true;
    }
}
