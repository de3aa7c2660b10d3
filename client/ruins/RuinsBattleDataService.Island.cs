using IslandPhase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;
using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

// The battle on the island, and the part of the map that is hidden while the island is open for the player.
public sealed partial class RuinsBattleDataService
{
    public IslandPhase mIslandSurviveState { get; set; }
    public IslandPlayer mIslandPlayerState { get; set; }

    /// <summary>The time when the island's current phase ends.</summary>
    public long mIslandSurviveBeginTime { get; private set; }

    public void OnQueryIslandState() => Helper.Net.Send(IslandOrders.CS_IS_SUB_MSG_QUERY);

    /// <summary>Stores the phase of the battle on the island.</summary>
    void OnIslandSCHandler(IslandStatus island)
    {
        mIslandSurviveState = island.Phase;
        mIslandPlayerState = island.Player;
        mIslandSurviveBeginTime = island.PhaseEnd;
    }

    // ---------- hidden part of the map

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
}
