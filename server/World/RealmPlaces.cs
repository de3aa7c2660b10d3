using Common;

namespace Server.World;

/// <summary>
/// The real world. New players settle in areas for cities, one player in each, and only in the provinces that a table
/// lists.
/// </summary>
public sealed class RealmPlaces(Func<Realm> world) : IPlaces
{
    readonly PlainTable begin = GameTables.Get("PriorityBornRegion");
    readonly Lazy<Realm> realm = new(world);
    Dictionary<int, List<(int X, int Y)>>? cities;

    TileMap<Landmark>? standing;

    public Realm Realm => realm.Value;

    /// <summary>The places for cities by province. Those nearest to their middle come first.</summary>
    Dictionary<int, List<(int X, int Y)>> Cities => cities ??= FindCities(realm.Value);

    /// <summary>
    /// Returns all provinces of the regions in which players can begin. The closed ones are included, so that the map
    /// has no gaps.
    /// </summary>
    public IReadOnlyList<(int Id, ProvinceState State)> Provinces(IReadOnlySet<(int X, int Y)> taken)
    {
        var regions = begin.Rows.Select(row => row.Int("RegionID") / PlaceNames.ProvincesOfRegion).ToHashSet();
        var provinces = Cities
            .Keys.Where(province => regions.Contains(province / PlaceNames.ProvincesOfRegion))
            .Order();
        return [.. provinces.Select(province => (province, StateOf(province, taken)))];
    }

    public (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken)
    {
        foreach (var place in Cities.GetValueOrDefault(province) ?? [])
            if (!taken.Contains(place))
                return place;
        return null;
    }

    /// <summary>Returns whether a tile is inside of the world. Tiles outside are treated as sea.</summary>
    static bool IsInside(int x, int y) => x is >= 0 and < AreaGrid.MapSize && y is >= 0 and < AreaGrid.MapSize;

    public (int Area, int Province) AreaAt(int x, int y) =>
        !IsInside(x, y) ? default
        : realm.Value.Grid.AreaAt(x, y) is var area ? (area, realm.Value.ProvinceOf(area))
        : default;

    public bool Touch(int area, int other)
    {
        var beside = new List<int>();
        realm.Value.GetNeighbours(area, beside);
        return beside.Contains(other);
    }

    public int CityKind(int x, int y) => !IsInside(x, y) ? 0 : realm.Value.KindOf(realm.Value.AreaAt(x, y));

    public (Climate Climate, Ground Ground)? LandAt(int x, int y)
    {
        if (!IsInside(x, y))
            return null;
        var area = realm.Value.Grid.AreaAt(x, y);
        return (Realm.ClimateAt(realm.Value.CentreOf(area).Y), realm.Value.GroundOf(area));
    }

    public Ground GroundAt(int x, int y) => IsInside(x, y) ? RealmPage.GroundAt(realm.Value, x, y) : Ground.DeepSea;

    public IEnumerable<Landmark> Standing(int left, int top, int right, int bottom)
    {
        standing ??= TileMap<Landmark>.Of(
            static place => (place.X, place.Y),
            [
                .. GameTables
                    .Get("WorldArea")
                    .Rows.Select(static city => new Landmark(
                        city.Int("X"),
                        city.Int("Y"),
                        city.Int("CityType"),
                        city.Int("CityLevel"),
                        city["CityName"]
                    )),
                .. realm.Value.Crossings.Select(static crossing => new Landmark(
                    crossing.X,
                    crossing.Y,
                    crossing.Kind,
                    1,
                    ""
                )),
            ]
        );
        return standing.Within(left, top, right, bottom);
    }

    public (int Kind, int Level) ResourceAt(int x, int y)
    {
        const int levels = 31;
        if (!IsInside(x, y))
            return default;
        var found = RealmPage.ResourceAt(realm.Value, x, y);
        return (found >> 8, found & levels);
    }

    public bool IsOpen(int x, int y) => IsInside(x, y) && RealmPage.IsOpen(realm.Value, x, y);

    ProvinceState StateOf(int province, IReadOnlySet<(int X, int Y)> taken)
    {
        if (begin.Find("RegionID", province) is not { } row)
            return ProvinceState.Closed;
        var places = Cities[province];
        var percent = places.Count(taken.Contains) * 100 / places.Count;
        return percent >= row.Int("ForbidRate") ? ProvinceState.Full
            : percent >= row.Int("BusyRate") ? ProvinceState.Busy
            : ProvinceState.Free;
    }

    static Dictionary<int, List<(int X, int Y)>> FindCities(Realm realm)
    {
        var found = new Dictionary<int, List<(int X, int Y)>>();
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            if (!AreaGrid.Exists(area) || realm.KindOf(area) is < AreaKind.SmallestCity or > AreaKind.LargestCity)
                continue;
            if (!found.TryGetValue(realm.ProvinceOf(area), out var places))
                found[realm.ProvinceOf(area)] = places = [];
            places.Add(realm.CentreOf(area));
        }
        foreach (var places in found.Values)
        {
            var x = places.Average(place => place.X);
            var y = places.Average(place => place.Y);
            places.Sort((a, b) => Away(a).CompareTo(Away(b)));
            double Away((int X, int Y) place) => Math.Pow(place.X - x, 2) + Math.Pow(place.Y - y, 2);
        }
        return found;
    }
}
