namespace Ordovan.GameLogic.Tools;

// The names that a window of the turned map shows, and the search for a place by its name.
public sealed partial class MapTools
{
    /// <summary>The highest number of a city or wonder among the types of buildings.</summary>
    const int MaxNamedCityType = 48;

    /// <summary>A place that the search by name has found.</summary>
    /// <param name="nPos">The tile of the place.</param>
    public sealed record MapSearchData(string strName, IntVector2 nPos);

    static WorldTextsSerializer? WorldTexts => Tables.Get<WorldTextsSerializer>();
    static WorldAreaSerializer? WorldAreaSer => Tables.Get<WorldAreaSerializer>();

    /// <summary>
    /// Returns the explored cities and wonders in the window whose names are shown at this zoom level.
    /// </summary>
    public List<WorldAreaInfo> GetShownCities(IntVector2 centre, int level)
    {
        if (API.DataService.Running<FogWarService>()?.GetExploredAreas() is not { Count: > 0 } explored)
            return [];
        return
        [
            .. (WorldAreaSer?.GetDic().Values ?? Enumerable.Empty<WorldAreaInfo>()).Where(city =>
                InWindow(city.X, city.Y, centre)
                && IsShownAt(city.TextShowLayer, level)
                && explored.Contains(GetArea(city))
            ),
        ];

        // Look up the area of a wonder, because its id isn't that of an area.
        static ushort GetArea(WorldAreaInfo city) =>
            AreaKind.IsWonder(city.CityType) ? WorldMapManager.GetAreaId(city.X, city.Y) : (ushort)city.ID;
    }

    /// <summary>Returns the lands and provinces in the window whose names are shown at this zoom level.</summary>
    public List<WorldTextsInfo> GetShownLands(IntVector2 centre, int level) =>
        [
            .. (WorldTexts?.GetDic().Values ?? Enumerable.Empty<WorldTextsInfo>()).Where(land =>
                InWindow(land.X, land.Y, centre) && IsShownAt(land.TextShowLayer, level)
            ),
        ];

    /// <summary>Returns the tiles of the bridges and piers in the window.</summary>
    public IEnumerable<int> GetShownCrossings(IntVector2 centre) =>
        ConnectElementData.Get() is not { } crossings
            ? []
            : crossings
                .bridgeData.AsEnumerable<MapConnectElementBase>()
                .Concat(crossings.pierData)
                .Where(crossing => InWindow(crossing.center.x, crossing.center.y, centre))
                .Select(static crossing => crossing.start);

    /// <summary>
    /// Searches places by name: lands first, then cities, wonders and trade houses. If several have the same name, only
    /// the one nearest to the player's city is returned. The word for "wonder" finds all wonders, so that the player
    /// needn't know their names.
    /// </summary>
    public static List<MapSearchData> SearchInMap(string query)
    {
        if (string.IsNullOrEmpty(query))
            return [];
        var findsAllWonders = TypedText.Contains(API.Text.GetUIString("Redeploy_Wonder"), query);
        var found = new List<MapSearchData>();
        foreach (var land in WorldTexts?.GetDic().Values ?? Enumerable.Empty<WorldTextsInfo>())
            AddIfFound(API.Text.GetRegionString(land.RegionStting), land.X, land.Y);
        foreach (var city in WorldAreaSer?.GetDic().Values ?? Enumerable.Empty<WorldAreaInfo>())
            if (city.CityType <= MaxNamedCityType)
                AddIfFound(
                    API.Text.GetRegionString(city.TrueName),
                    city.X,
                    city.Y,
                    findsAllWonders && AreaKind.IsWonder(city.CityType)
                );
        foreach (var house in Tables.Get<DTradeHouseBaseDataSer>()?.GetData() ?? [])
        {
            var province = WorldMapManager.ProvinceNameAt(house.PosX, house.PosZ);
            if (province.Length > 0)
                // "{0} trade house"
                AddIfFound(API.Text.GetUIString("UI_Trade11", province), house.PosX, house.PosZ);
        }
        var mainCity = WorldSceneService.GetHomeTile();
        return
        [
            .. found
                .GroupBy(static place => place.strName)
                .Select(group =>
                    group.MinBy(place => Square(place.nPos.x - mainCity.x) + Square(place.nPos.y - mainCity.y))!
                ),
        ];

        void AddIfFound(string name, int x, int y, bool isFoundAnyway = false)
        {
            if (isFoundAnyway || TypedText.Contains(name, query))
                found.Add(new(name, new(x, y)));
        }

        static long Square(long distance) => distance * distance;
    }

    bool InWindow(int x, int y, IntVector2 centre)
    {
        int dx = x - centre.x;
        int dy = y - centre.y;
        return Math.Abs((dx - dy) * Sin45) < EnlargeForScreen(Window).x / (2 * Scale)
            && Math.Abs((dx + dy) * Sin45) < EnlargeForScreen(Window).y / (2 * Scale);
    }

    static bool IsShownAt(string layers, int level) => layers.Contains((char)('0' + level));
}
