using IslandPhase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;
using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

// Older names for the special events, the ruins, the island and the war, which the game itself no longer uses.
public sealed partial class RuinsBattleDataService
{
    // ---------- special events

    /// <summary>The special events, with the same numbers as in <see cref="SpecialEvent"/>.</summary>
    public enum BATTLE_MODEL_STATUS
    {
        RUINS_NONE,
        BATTLE,
        RUINS_PREPARE,
        RUINS_BEGIN,
        RUINS_END,
        AMERICA_BEGIN,
        OCEANIA_BEGIN,
        ISLAND_PREPARE,
        ISLAND_ENTER,
        ISLAND_ENTERED,
        ISLAND_BEGIN,
        ISLAND_EXPIRED,
        ISLAND_GIVEUP,
        ISLAND_END,
    }

    public BATTLE_MODEL_STATUS mRuinStatus => (BATTLE_MODEL_STATUS)SpecialEvents.Current;

    public BATTLE_MODEL_STATUS GetBattleModelStatus(out long stateLeftTime) =>
        (BATTLE_MODEL_STATUS)SpecialEvents.GetCurrent(out stateLeftTime);

    public static BATTLE_MODEL_STATUS GetRuinsStatus(out long stateLeftTime) =>
        (BATTLE_MODEL_STATUS)SpecialEvents.GetEraEvent(out stateLeftTime);

    public static BATTLE_MODEL_STATUS GetTreasureHuntMode() =>
        ScoutHunts.CanGoSouth ? BATTLE_MODEL_STATUS.OCEANIA_BEGIN
        : ScoutHunts.CanGoWest ? BATTLE_MODEL_STATUS.AMERICA_BEGIN
        : BATTLE_MODEL_STATUS.RUINS_NONE;

    /// <summary>Returns the seconds since midnight, or null when the text is not a time of day.</summary>
    public static long? GetDateTimeStrSeconds(string timeStr) => DayTime.Seconds(timeStr);

    // ---------- ruins

    public static bool bRuinsBattle(int regionid) => Ruins.ContainsInAnyEra(regionid);

    public static void OpenFogWar() =>
        API
            .DataService.Running<FogWarService>()
            ?.SetRegionFog([.. Ruins.Provinces.Select(static province => (ushort)province)], value: true);

    public static void RequestCancelRedPoint() => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT);

    // ---------- island

    static IslandService? IslandData => API.DataService.Running<IslandService>();

    public IslandPhase mIslandSurviveState
    {
        get => IslandData?.Battle?.Phase ?? default;
        set => OnIslandSCHandler(IslandData?.Battle is { } battle ? battle with { Phase = value } : null);
    }

    public IslandPlayer mIslandPlayerState
    {
        get => IslandData?.Battle?.Player ?? default;
        set => OnIslandSCHandler(IslandData?.Battle is { } battle ? battle with { Player = value } : null);
    }

    public long mIslandSurviveBeginTime => IslandData?.Battle?.PhaseEnd ?? 0;

    static void OnIslandSCHandler(IslandStatus? battle) => IslandData?.Battle = battle;

    public void OnQueryIslandState() => Helper.Net.Send(IslandOrders.CS_IS_SUB_MSG_QUERY);

    public bool InvisibleRegionInfo(int regionID) => Island.IsProvinceHidden(regionID);

    public bool InvisiblePosInfo(int areaID) => Island.IsAreaHidden(areaID);

    public bool InvisiblePosInfo(Area? area) => area is not null && Island.IsProvinceHidden(area.parent);

    public bool InvisiblePosInfo(int x, int y) => Island.IsHidden(x, y);

    public bool InvisibleSeaArea(int x, int y) => Island.IsSecret && Island.IsInSea(x, y);

    /// <summary>Returns whether a point lies inside the rectangle. Points on its edges are outside.</summary>
    public static bool IsPointInRectangle(Vector2 p, Vector2 A, Vector2 B, Vector2 C, Vector2 D) =>
        Cross(A - B, A - p) * Cross(C - D, C - p) > 0 && Cross(D - A, D - p) * Cross(B - C, B - p) > 0;

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    // ---------- war

    /// <summary>The kinds of war, with the same numbers as in <see cref="WarKind"/>.</summary>
    public enum CityWar
    {
        None,
        Fight,
        CountryFight,
    }

    static WarScoreService? War => API.DataService.Running<WarScoreService>();

    public CityWar mCityWar => (CityWar)(War?.Kind ?? WarKind.None);

    /// <summary>1 while the player's alliance is in a war, otherwise 0.</summary>
    public int status => mCityWar == CityWar.None ? 0 : 1;

    public int GetCityWarStatus() => status;

    // The two sides of the war: name, tile (in spite of the name "UID") and points.
    public string myName => War?.Own?.Alliance ?? "";
    public int myUID => War?.Own?.Tile ?? 0;
    public int myNum => War?.Own?.Points ?? 0;
    public string otherName => War?.Enemy?.Alliance ?? "";
    public int otherUID => War?.Enemy?.Tile ?? 0;
    public int otherNum => War?.Enemy?.Points ?? 0;

    public int PlayerPoint => War?.WallDamage ?? 0;
    public int ExploitPoint => War?.Exploit ?? 0;

    // ---------- exploit

    readonly ExploitRecord mExploitRecord = new();

    protected override void OnStart(VarStore? varStore) => Keep(mExploitRecord);

    /// <summary>The exploit that the player has earned in declared wars. The server doesn't send it.</summary>
    public int DeclWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_DECL_WAR);

    /// <summary>The exploit that the player has earned in the ruins today.</summary>
    public int RuinsBattleExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_RUINS);

    /// <summary>
    /// The exploit that the player has earned in wars for a famous city. The server doesn't send it.
    /// </summary>
    public int SCityWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_SCITY_WAR);

    int Exploit(ExploitDataType type) => mExploitRecord.Data.Find(row => row.mExploitDataType == type)?.ExploitVal ?? 0;
}
