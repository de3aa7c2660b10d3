using Common;

namespace Server.World;

/// <summary>New players settle in the areas of the real map that hold a city, one player in each.</summary>
public sealed class RealmPlaces : IPlaces
{
    const int Recommended = 2, Open = 1;

    readonly Realm realm;
    readonly Dictionary<int, List<(int X, int Y)>> cities = [];

    public RealmPlaces(Realm realm)
    {
        this.realm = realm;
        foreach (var area in Enumerable.Range(1, AreaGrid.Count).Where(area => AreaGrid.Exists(area) && realm.KindOf(area) is >= AreaKind.SmallestCity and <= AreaKind.LargestCity))
        {
            if (!cities.TryGetValue(realm.ProvinceOf(area), out var places)) cities[realm.ProvinceOf(area)] = places = [];
            places.Add(realm.CentreOf(area));
        }
        var most = cities.Values.Max(places => places.Count);
        Provinces = [.. cities.OrderBy(province => province.Key).Select(province => (province.Key, province.Value.Count > most * 9 / 10 ? Recommended : Open))];
    }

    public IReadOnlyList<(int Id, int State)> Provinces { get; }

    public (int X, int Y)? Free(int province, Func<int, int, bool> taken)
    {
        foreach (var place in cities.GetValueOrDefault(province) ?? []) if (!taken(place.X, place.Y)) return place;
        return null;
    }

    public int CityKind(int x, int y) => realm.KindOf(realm.Grid.AreaAt(x, y));
}
