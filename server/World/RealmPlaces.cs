/*
 * Answers questions about the land from a realm that is built on first use and from the game
 * tables. Settling relies on a list of city places per province, made once by scanning the areas:
 * Provinces rates how full each list is, and Free takes the first place in it that isn't taken.
 * The tile queries check first that the tile is on the map and return a fixed value if it isn't,
 * so the realm only gets coordinates on the map. Taken places are passed in by the caller and
 * aren't remembered here.
 */
using Common;

namespace Server.World;

/// <summary>
/// The real world. Each new player settles in a free area for cities, and only in the provinces that a table lists.
/// </summary>
public sealed class RealmPlaces(Func<Realm> world) : IPlaces
{
    /// <summary>The provinces in which players can begin.</summary>
    readonly PlainTable<PriorityBornRegionConfig> firstProvinces = GameTables.Get<PriorityBornRegionConfig>();

    readonly Lazy<Realm> realm = new(world);
    Dictionary<int, List<(int X, int Y)>>? cities;
    TileMap<Landmark>? landmarks;

    public Realm Realm => realm.Value;

    /// <summary>
    /// The places for cities in each province. Those nearest to the middle of the province come first.
    /// </summary>
    Dictionary<int, List<(int X, int Y)>> Cities => cities ??= FindCities(realm.Value);

    /// <summary>
    /// Returns all provinces of the regions in which players can begin. The closed ones are included, so that the map
    /// has no gaps.
    /// </summary>
    public IReadOnlyList<(int Id, ProvinceRoom Room)> Provinces(IReadOnlySet<(int X, int Y)> taken)
    {
        // Regions are compared, not provinces: one listed province brings in the others of its
        // region, and RoomIn then reports those without a row of their own as closed.
        var regions = firstProvinces.Rows.Select(region => Realm.RegionOf(region.RegionID)).ToHashSet();
        var provinces = Cities.Keys.Where(province => regions.Contains(Realm.RegionOf(province))).Order();
        return [.. provinces.Select(province => (province, RoomIn(province, taken)))];
    }

    public (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken)
    {
        // The list is sorted, so the first match is the free place nearest to the middle. A place
        // counts as taken only if the set contains exactly the centre of its area. An unknown
        // province gives null.
        foreach (var place in Cities.GetValueOrDefault(province) ?? [])
            if (!taken.Contains(place))
                return place;
        return null;
    }

    public (int Area, int Province) AreaAt(int x, int y)
    {
        if (!AreaGrid.IsOnMap(x, y))
            return default;
        var area = realm.Value.Grid.AreaAt(x, y);
        return (area, realm.Value.ProvinceOf(area));
    }

    public bool AreNeighbours(int area, int other)
    {
        var neighbours = new List<int>();
        realm.Value.GetNeighbours(area, neighbours);
        return neighbours.Contains(other);
    }

    public int KindAt(int x, int y) => !AreaGrid.IsOnMap(x, y) ? 0 : realm.Value.KindOf(realm.Value.AreaAt(x, y));

    public (Climate Climate, Ground Ground)? LandAt(int x, int y)
    {
        if (!AreaGrid.IsOnMap(x, y))
            return null;
        // The climate comes from the centre of the area, not from the tile, so all tiles of an
        // area have the same one.
        var area = realm.Value.Grid.AreaAt(x, y);
        return (Realm.ClimateAt(realm.Value.CentreOf(area).Y), realm.Value.GroundOf(area));
    }

    public Ground GroundAt(int x, int y) =>
        AreaGrid.IsOnMap(x, y) ? RealmPage.GroundAt(realm.Value, x, y) : Ground.DeepSea;

    public IEnumerable<Landmark> LandmarksIn(int left, int top, int right, int bottom)
    {
        landmarks ??= FindLandmarks();
        return landmarks.Within(left, top, right, bottom);
    }

    TileMap<Landmark> FindLandmarks()
    {
        var cities = GameTables
            .Get<WorldAreaConfig>()
            .Rows.Select(static city => new Landmark(city.X, city.Y, city.CityType, city.CityLevel, city.CityName));
        var crossings = realm.Value.Crossings.Select(static crossing => new Landmark(
            crossing.X,
            crossing.Y,
            crossing.Kind,
            Level: 1,
            Name: ""
        ));
        return TileMap<Landmark>.Of(static landmark => (landmark.X, landmark.Y), cities.Concat(crossings));
    }

    public (int Kind, int Level) ResourceAt(int x, int y)
    {
        if (!AreaGrid.IsOnMap(x, y))
            return default;
        var resource = RealmPage.ResourceAt(realm.Value, x, y);
        return (RealmPage.KindIn(resource), RealmPage.LevelIn(resource));
    }

    public bool IsOpen(int x, int y) => AreaGrid.IsOnMap(x, y) && RealmPage.IsOpen(realm.Value, x, y);

    ProvinceRoom RoomIn(int province, IReadOnlySet<(int X, int Y)> taken)
    {
        if (firstProvinces.Find("RegionID", province) is not { } row)
            return ProvinceRoom.Closed;
        // The province must be a key of Cities. Its list has at least one place, so the division
        // can't fail.
        var places = Cities[province];
        // Integer division rounds down: 7 of 40 places taken gives 17, which doesn't yet reach a
        // rate of 18.
        var takenPercent = places.Count(taken.Contains) * 100 / places.Count;
        if (takenPercent >= row.ForbidRate)
            return ProvinceRoom.Full;
        return takenPercent >= row.BusyRate ? ProvinceRoom.Busy : ProvinceRoom.Free;
    }

    static Dictionary<int, List<(int X, int Y)>> FindCities(Realm realm)
    {
        var found = new Dictionary<int, List<(int X, int Y)>>();
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            if (!AreaGrid.Exists(area) || realm.KindOf(area) is < AreaKind.SmallestCity or > AreaKind.LargestCity)
                continue;
            // A list is created only when a place is about to be added, so no province has an
            // empty one.
            if (!found.TryGetValue(realm.ProvinceOf(area), out var places))
                found[realm.ProvinceOf(area)] = places = [];
            places.Add(realm.CentreOf(area));
        }
        foreach (var places in found.Values)
            SortByDistanceFromMiddle(places);
        return found;
    }

    static void SortByDistanceFromMiddle(List<(int X, int Y)> places)
    {
        var middleX = places.Average(static place => place.X);
        var middleY = places.Average(static place => place.Y);
        // Squares give the same order as distances. For X values 0, 10 and 50 in one row, the
        // middle is 20 and the squares are 400, 100 and 900, so 10 comes first.
        places.Sort((one, other) => SquaredDistance(one).CompareTo(SquaredDistance(other)));

        double SquaredDistance((int X, int Y) place) => Math.Pow(place.X - middleX, 2) + Math.Pow(place.Y - middleY, 2);
    }
}
