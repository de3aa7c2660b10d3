using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

// The parts of the map that belong to the ruins, and those that are hidden while the island is open for the player.
public sealed partial class RuinsBattleDataService
{
    static readonly string IslandName = PlaceNames.Province(IslandHours.Province);

    // The corners of the island's rectangle, including the sea around it.
    static readonly Vector2 firstCorner = new(1645, 5245);
    static readonly Vector2 secondCorner = new(1645, 5795);
    static readonly Vector2 thirdCorner = new(2055, 5795);
    static readonly Vector2 fourthCorner = new(2055, 5245);

    static bool IsIslandOpen => API.Role.IslandSurviveState != IslandPlayer.ISP_CLOSED;

    /// <summary>
    /// Returns whether a province must stay hidden. That is the island's province while the island is open.
    /// </summary>
    public bool InvisibleRegionInfo(int regionID) => IsIslandOpen && regionID == IslandHours.Province;

    /// <summary>
    /// Returns whether a tile is on the island, or in the sea around it, while the island is open. The coordinates and
    /// buildings of such tiles must stay hidden.
    /// </summary>
    public static bool IsHidden(int x, int y) =>
        API.DataService.Running<RuinsBattleDataService>()?.InvisiblePosInfo(x, y) == true;

    /// <summary>Returns a name with its coordinates, or with a placeholder for them if they must stay hidden.</summary>
    public static string WritePlace(string name, int x, int y) =>
        IsHidden(x, y) ? $"{name} {Wording.HiddenPlace}" : Wording.Place(name, x, y);

    /// <summary>
    /// Returns whether the name of another player's city must be hidden too, because it contains the name of its owner.
    /// </summary>
    public static bool IsCityNameHidden(WorldBuildInfo build) =>
        build.PlayerName.Length > 0 && build.PlayerName != API.Role.Name && IsHidden(build.ServerX, build.ServerY);

    /// <summary>Returns whether an area is on the island and must stay hidden, because the island is open.</summary>
    public bool InvisiblePosInfo(int areaID) =>
        IsIslandOpen
        && TileMap.list is [{ mapData: { } map }, ..]
        && InvisiblePosInfo(map.GetAreaByIndex((ushort)areaID));

    /// <summary>Returns whether an area is on the island and must stay hidden, because the island is open.</summary>
    public bool InvisiblePosInfo(Area? area) => IsIslandOpen && area?.parent == IslandHours.Province;

    /// <summary>Returns whether a tile is on the island, or in the sea around it, while the island is open.</summary>
    public bool InvisiblePosInfo(int x, int y) =>
        IsIslandOpen && (WorldMapManager.GetRegionCityName2(x, y) == IslandName || InvisibleSeaArea(x, y));

    /// <summary>
    /// Returns whether a tile is in the rectangle of the island and its sea, while the island is open.
    /// </summary>
    public bool InvisibleSeaArea(int x, int y) =>
        IsIslandOpen && IsPointInRectangle(new(x, y), firstCorner, secondCorner, thirdCorner, fourthCorner);

    /// <summary>Returns whether a point lies inside the rectangle. Points on its edges are outside.</summary>
    public static bool IsPointInRectangle(Vector2 p, Vector2 A, Vector2 B, Vector2 C, Vector2 D) =>
        Cross(A - B, A - p) * Cross(C - D, C - p) > 0 && Cross(D - A, D - p) * Cross(B - C, B - p) > 0;

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Whether the player's city can still join the battle for the ruins.</summary>
    public static bool CanStillJoin =>
        API.DataService.Running<RuinsBattleDataService>()?.mRuinStatus == BATTLE_MODEL_STATUS.RUINS_BEGIN
        && API.Role.IsInRuinsVal == 0
        && !RuinsHours.HasFought(API.Role.RuinsClose, GameTime.GetServerTimestamp);

    /// <summary>Whether the player's city has moved away to fight in the ruins or on the island.</summary>
    public static bool HasMovedAway =>
        API.Role.IsInRuinsVal == 1 || API.Role.IslandSurviveState == IslandPlayer.ISP_ENTER;

    /// <summary>Returns whether a province belongs to the ruins of any era.</summary>
    public static bool bRuinsBattle(int regionid) =>
        Tables.Get<DEraRegionSer>()?.GetEraRegionInfo().Exists(row => GetRegions(row).Contains(regionid)) == true;

    /// <summary>
    /// Returns whether the tile holds the city of an opponent in the ruins or on the island. Marches against them cost
    /// no stamina.
    /// </summary>
    public static bool HasOpponentCity(IntVector2 tile) =>
        WorldMapManager.Instance is { } map
        && map.GetArea(tile.x, tile.y) is { } area
        && (
            API.Role.IsInRuinsVal == 1 && bRuinsBattle(area.parent)
            || API.Role.IslandSurviveState == IslandPlayer.ISP_ENTER && area.parent == IslandHours.Province
        )
        && map.WorldBuild.GetBuildInfo(tile.x, tile.y) is { PlayerName.Length: > 0, CitySort: eCitySort.MainCity } city
        && city.PlayerUID != API.Role.UniqueId;

    /// <summary>Removes the fog from the ruins of the current era, which every player can see.</summary>
    public static void OpenFogWar()
    {
        if (API.DataService.Running<WorldTrendDataService>() is not { } era)
            return;
        var row = Tables.Get<DEraRegionSer>()?.GetEraRegionInfoByEra((int)era.CurAgeId);
        var regions = row is null ? [] : GetRegions(row);
        API.DataService.Running<FogWarService>()
            ?.SetRegionFog([.. regions.Select(static region => (ushort)region)], value: true);
    }

    static IEnumerable<int> GetRegions(DEraRegionInfo row) =>
        row.Region.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static region => Tolerant.Int(region));
}
