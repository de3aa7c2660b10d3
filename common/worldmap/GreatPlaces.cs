namespace Common;

/// <summary>
/// The places of rare land and wonders. A province has at most one vein of gold, one yard where soldiers are taught and
/// one piece of special land, each in place of an ordinary field. A region has at most one wonder.
/// </summary>
public sealed class GreatPlaces
{
    // Numbers of rare land among the kinds of resources. Single players hold special land, and whole alliances hold
    // gold and yards.
    public const int Gold = 100;
    public const int FirstSpecial = 20;
    public const int LastSpecial = 22;
    public const int FirstYard = 101;
    public const int LastYard = 107;

    /// <summary>How many different wonders there are. The regions have them in turn.</summary>
    public const int Wonders = 4;

    const int MinDistance = 5;
    const int MaxDistance = 18;
    const int MinGoldLevel = 5;
    const int SpecialLevel = 7;
    const int YardLevel = 8;

    readonly Dictionary<(int X, int Y), int> land = [];
    readonly List<(int X, int Y, int Kind)> wonders = [];

    internal GreatPlaces(Realm realm)
    {
        foreach (var province in ByProvince(realm))
        {
            Find(province, Gold, static level => level >= MinGoldLevel);
            Find(province.Reverse(), FirstSpecial + province.Key % (LastSpecial - FirstSpecial + 1), static level =>
                level == SpecialLevel
            );
            Find(province.Order(), FirstYard + province.Key % (LastYard - FirstYard + 1), static level =>
                level == YardLevel
            );
        }
        var regions = ByProvince(realm).GroupBy(static province => Realm.RegionOf(province.Key));
        foreach (var region in regions)
        {
            var site = region
                .SelectMany(static province => province.Reverse())
                .SelectMany(area => TilesAround(realm, area))
                .FirstOrDefault(tile => IsBare(realm, tile));
            if (site != default)
                wonders.Add((site.X, site.Y, AreaKind.FirstWonder + region.Key % Wonders));
        }

        void Find(IEnumerable<int> areas, int kind, Func<int, bool> suits)
        {
            var tile = areas
                .SelectMany(area => TilesAround(realm, area))
                .FirstOrDefault(place =>
                    suits(RealmPage.ResourceLevelAt(realm, place.X, place.Y)) && !land.ContainsKey(place)
                );
            if (tile != default)
                land[tile] = kind;
        }
    }

    public IReadOnlyList<(int X, int Y, int Kind)> AllWonders => wonders;

    public static bool IsRareLand(int kind) =>
        kind is Gold or >= FirstSpecial and <= LastSpecial or >= FirstYard and <= LastYard;

    /// <summary>Returns all places with rare land of a kind.</summary>
    public IEnumerable<(int X, int Y)> Land(int kind) =>
        land.Where(place => place.Value == kind).Select(static place => place.Key);

    /// <summary>Returns the kind of rare land on a tile, or 0 for none.</summary>
    public int KindAt(int x, int y) => land.GetValueOrDefault((x, y));

    /// <summary>
    /// Returns all areas with a city of level 1 to 5, grouped by province. Their order is random, but the same for
    /// everybody who generates this world.
    /// </summary>
    static IEnumerable<IGrouping<int, int>> ByProvince(Realm realm) =>
        Enumerable
            .Range(1, AreaGrid.Count)
            .Where(area => realm.KindOf(area) is >= AreaKind.SmallestCity and <= AreaKind.LargestCity)
            .OrderBy(area => realm.Noise.Hash(area, 0, salt: 40))
            .GroupBy(realm.ProvinceOf);

    /// <summary>
    /// Returns the tiles around a city that are outside of its walls and in the same area, the nearest first.
    /// </summary>
    static IEnumerable<(int X, int Y)> TilesAround(Realm realm, int area)
    {
        var (x, y) = realm.CentreOf(area);
        for (var distance = MinDistance; distance <= MaxDistance; distance++)
        for (var step = -distance; step <= distance; step++)
            foreach (
                var tile in new (int X, int Y)[]
                {
                    (x + step, y - distance),
                    (x + distance, y + step),
                    (x - step, y + distance),
                    (x - distance, y - step),
                }
            )
                if (realm.AreaAt(tile.X, tile.Y) == area)
                    yield return tile;
    }

    /// <summary>Returns whether a tile and the eight tiles around it are open ground without resources.</summary>
    static bool IsBare(Realm realm, (int X, int Y) middle)
    {
        for (var x = middle.X - 1; x <= middle.X + 1; x++)
        for (var y = middle.Y - 1; y <= middle.Y + 1; y++)
            if (!RealmPage.IsOpen(realm, x, y) || RealmPage.ResourceLevelAt(realm, x, y) > 0)
                return false;
        return true;
    }
}
