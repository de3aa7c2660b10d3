namespace Common;

/// <summary>
/// What stands outside of cities and is rarer than fields: in each province a vein of gold, a ground where soldiers are taught and one
/// strange piece of land, each where something else would grow; and a wonder in each region.
/// </summary>
public sealed class GreatPlaces
{
    /// <summary>Kinds of land among those of resources. Lords hold the strange ones, whole alliances the others.</summary>
    public const int Gold = 100, FirstStrange = 20, LastStrange = 22, FirstGround = 101, LastGround = 107;
    /// <summary>So many wonders differ, and stand in turn from region to region.</summary>
    public const int Wonders = 4;

    const int Nearest = 5, Farthest = 18, LeastLevel = 5, StrangeLevel = 7, GroundLevel = 8;

    readonly Dictionary<(int X, int Y), int> land = [];
    readonly List<(int X, int Y, int Kind)> wonders = [];

    internal GreatPlaces(Realm realm)
    {
        foreach (var province in ByProvince(realm))
        {
            Find(province, Gold, static level => level >= LeastLevel);
            Find(province.Reverse(), FirstStrange + province.Key % (LastStrange - FirstStrange + 1), static level => level == StrangeLevel);
            Find(province.Order(), FirstGround + province.Key % (LastGround - FirstGround + 1), static level => level == GroundLevel);
        }
        foreach (var region in ByProvince(realm).GroupBy(static province => province.Key / PlaceNames.ProvincesOfRegion))
            if (region.SelectMany(static province => province.Reverse()).SelectMany(area => Round(realm, area)).FirstOrDefault(place => IsBare(realm, place)) is var site && site != default)
                wonders.Add((site.X, site.Y, AreaKind.FirstWonder + region.Key % Wonders));

        void Find(IEnumerable<int> areas, int kind, Func<int, bool> suits)
        {
            var place = areas.SelectMany(area => Round(realm, area)).FirstOrDefault(place => suits(RealmPage.GrownAt(realm, place.X, place.Y)) && !land.ContainsKey(place));
            if (place != default) land[place] = kind;
        }
    }

    public IReadOnlyList<(int X, int Y, int Kind)> AllWonders => wonders;

    public static bool Has(int kind) => kind is Gold or >= FirstStrange and <= LastStrange or >= FirstGround and <= LastGround;

    /// <summary>All land of a kind.</summary>
    public IEnumerable<(int X, int Y)> Land(int kind) => land.Where(place => place.Value == kind).Select(static place => place.Key);

    /// <summary>0 where any field may lie.</summary>
    public int KindAt(int x, int y) => land.GetValueOrDefault((x, y));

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
