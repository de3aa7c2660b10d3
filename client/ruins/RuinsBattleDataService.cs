using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The special event that is taking place: the island, the ruins, the end of the first era or a treasure hunt. Also
/// holds the state of the war of the player's alliance.
/// </summary>
public sealed partial class RuinsBattleDataService : BaseService
{
    const string TickTimer = "RuinsBattleDataService";

    /// <summary>Not in use: only members without callers read it.</summary>
    readonly ExploitRecord mExploitRecord = new();

    // ---------- life cycle

    protected override void OnCreate()
    {
        Receive<WarStanding>(S2CSW_QUERY.S2CSW_QUERY, war => UpdateWar(war, CityWar.Fight));
        Receive<WarStanding>(S2CSW_QUERY.S2CSW_QUERY_DECL, war => UpdateWar(war, CityWar.CountryFight));
        Receive<WarWallDamage>(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT, walls =>
        {
            PlayerPoint = walls.Damage;
            HoldsCity = walls.HoldsCity;
        });
        Receive<int>(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2, exploit => ExploitPoint = exploit);
        Receive<IslandStatus>(IslandAnswers.SC_IS_SUB_MSG_QUERY, OnIslandSCHandler);
        Helper.Timer.CreateRepeatTimer(TickTimer, 1, OnUpdateTimerEvent);
    }

    protected override void OnStart(VarStore? varStore)
    {
        foreach (var query in Enum.GetValues<S2CSW_QUERY>())
            Helper.Net.Send(query);
        Keep(mExploitRecord);
        OnQueryIslandState();
    }

    protected override void OnDestroy() => Helper.Timer.DestroyTimer(TickTimer);

    // ---------- battles in the ruins and on the island

    /// <summary>Whether the player's city has moved away to fight in the ruins or on the island.</summary>
    public static bool HasMovedAway =>
        API.Role.IsInRuinsVal == 1 || API.Role.IslandSurviveState == IslandPlayer.ISP_ENTER;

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
}
