using IslandPhase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;
using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The special event that is taking place: the island, the ruins, the end of the first era or a treasure hunt. Also
/// holds the state of the war of the player's alliance.
/// </summary>
public sealed partial class RuinsBattleDataService : BaseService
{
    /// <summary>The special events for the player, with their phases.</summary>
    public enum BATTLE_MODEL_STATUS
    {
        /// <summary>No special event is taking place.</summary>
        RUINS_NONE,

        /// <summary>The last day of the first era. Players below level 10 don't see this.</summary>
        BATTLE,

        /// <summary>The ruins open soon.</summary>
        RUINS_PREPARE,

        /// <summary>The ruins are open.</summary>
        RUINS_BEGIN,

        /// <summary>The ruins have closed for today.</summary>
        RUINS_END,

        /// <summary>Scouts can leave for treasure in the west today.</summary>
        AMERICA_BEGIN,

        /// <summary>Scouts can leave for treasure in the south today.</summary>
        OCEANIA_BEGIN,

        /// <summary>The battle on the island is announced.</summary>
        ISLAND_PREPARE,

        /// <summary>The time in which the player can move to the island.</summary>
        ISLAND_ENTER,

        /// <summary>The time before the battle on the island. The player is already there.</summary>
        ISLAND_ENTERED,

        /// <summary>The battle on the island has begun, and the player takes part.</summary>
        ISLAND_BEGIN,

        /// <summary>The battle on the island has begun without the player.</summary>
        ISLAND_EXPIRED,

        /// <summary>The player has left the battle on the island early, or was sent home after a defeat.</summary>
        ISLAND_GIVEUP,

        /// <summary>The battle on the island is over.</summary>
        ISLAND_END,
    }

    /// <summary>The war of the player's alliance: none, the fight for a single city, or a declared war.</summary>
    public enum CityWar
    {
        None,

        /// <summary>The fight for a single city.</summary>
        Fight,

        /// <summary>A declared war.</summary>
        CountryFight,
    }

    const string TickTimer = "RuinsBattleDataService";

    /// <summary>The level from which players see the countdown to the end of the first era.</summary>
    const int CountdownLevel = 10;

    readonly ExploitRecord mExploitRecord = new();

    /// <summary>The special event that is taking place, and its phase.</summary>
    public BATTLE_MODEL_STATUS mRuinStatus => GetBattleModelStatus(out _);

    /// <summary>The kind of war that the player's alliance is in.</summary>
    public CityWar mCityWar { get; private set; }

    /// <summary>Not in use: 1 if the server's last answer was about a running war, otherwise 0.</summary>
    public int status { get; private set; }

    // The two sides of the war: name, tile (in spite of the name "UID") and points, as in WarParty. They are only valid
    // while there is a war.
    public string myName { get; private set; } = "";
    public int myUID { get; private set; }
    public int myNum { get; private set; }
    public string otherName { get; private set; } = "";
    public int otherUID { get; private set; }
    public int otherNum { get; private set; }

    /// <summary>How much the player has damaged the enemy's walls in the war.</summary>
    public int PlayerPoint { get; private set; }

    /// <summary>Whether the player's alliance holds the city that the war is about.</summary>
    public bool HoldsCity { get; private set; }

    /// <summary>The exploit that the player has earned in the war.</summary>
    public int ExploitPoint { get; private set; }

    public IslandPhase mIslandSurviveState { get; set; }
    public IslandPlayer mIslandPlayerState { get; set; }

    /// <summary>The time when the island's current phase ends.</summary>
    public long mIslandSurviveBeginTime { get; private set; }

    /// <summary>
    /// Not in use. The exploit that the player has earned in declared wars. The server doesn't send it.
    /// </summary>
    public int DeclWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_DECL_WAR);

    /// <summary>Not in use. The exploit that the player has earned in the ruins today.</summary>
    public int RuinsBattleExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_RUINS);

    /// <summary>
    /// Not in use. The exploit that the player has earned in wars for a famous city. The server doesn't send it.
    /// </summary>
    public int SCityWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_SCITY_WAR);

    int Exploit(ExploitDataType type) => mExploitRecord.Data.Find(row => row.mExploitDataType == type)?.ExploitVal ?? 0;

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

    // ---------- messages

    public void OnQueryIslandState() => Helper.Net.Send(IslandOrders.CS_IS_SUB_MSG_QUERY);

    /// <summary>
    /// Tells the server that the player has seen the news about the ruins, which removes the red point.
    /// </summary>
    public static void RequestCancelRedPoint() => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT);

    public static void RequestExploitReward() => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD);

    /// <summary>Stores the phase of the battle on the island.</summary>
    void OnIslandSCHandler(IslandStatus island)
    {
        mIslandSurviveState = island.Phase;
        mIslandPlayerState = island.Player;
        mIslandSurviveBeginTime = island.PhaseEnd;
    }

    void UpdateWar(WarStanding war, CityWar kind)
    {
        status = war.IsWar ? 1 : 0;
        if (war is { IsWar: true, Own: { } own, Enemy: { } enemy })
        {
            myName = own.Alliance;
            myUID = own.Tile;
            myNum = own.Points;
            otherName = enemy.Alliance;
            otherUID = enemy.Tile;
            otherNum = enemy.Points;
            mCityWar = kind;
        }
        else if (mCityWar == kind)
            mCityWar = CityWar.None;
    }

    // ---------- current event

    void OnUpdateTimerEvent(VarStore? varStore)
    {
        var currentEvent = GetBattleModelStatus(out var secondsLeft);
        var status = new SpecialEventStatus(
            currentEvent,
            secondsLeft,
            mCityWar,
            myName,
            myUID,
            myNum,
            otherName,
            otherUID,
            otherNum
        );
        API.Event.Send(EventDefine.RuinsBattleOpenEvent, VarStores.Of(status));
    }

    /// <summary>Returns the special event that is taking place for the player.</summary>
    /// <param name="stateLeftTime">Seconds until the event enters its next phase. Without meaning during a treasure
    /// hunt.</param>
    public BATTLE_MODEL_STATUS GetBattleModelStatus(out long stateLeftTime)
    {
        var now = GameTime.GetServerTimestamp;
        var playerState = API.Role.IslandSurviveState;
        if (playerState == IslandPlayer.ISP_DROP)
        {
            stateLeftTime = API.Role.IslandSurviveGiveUpTime - now;
            return BATTLE_MODEL_STATUS.ISLAND_GIVEUP;
        }
        var hasEntered = playerState == IslandPlayer.ISP_ENTER;
        stateLeftTime = mIslandSurviveBeginTime - now;
        switch (mIslandSurviveState)
        {
            case IslandPhase.IS_PREPARE:
                return BATTLE_MODEL_STATUS.ISLAND_PREPARE;
            case IslandPhase.IS_ENTER:
                return hasEntered ? BATTLE_MODEL_STATUS.ISLAND_ENTERED : BATTLE_MODEL_STATUS.ISLAND_ENTER;
            case IslandPhase.IS_BEGIN:
                return hasEntered ? BATTLE_MODEL_STATUS.ISLAND_BEGIN : BATTLE_MODEL_STATUS.ISLAND_EXPIRED;
            case IslandPhase.IS_END:
                return BATTLE_MODEL_STATUS.ISLAND_END;
        }
        var ruins = GetRuinsStatus(out stateLeftTime);
        var wasDrivenOut =
            ruins == BATTLE_MODEL_STATUS.RUINS_BEGIN
            && API.Role.IsInRuinsVal == 0
            && RuinsHours.HasFought(API.Role.RuinsClose, now);
        if (ruins is not (BATTLE_MODEL_STATUS.RUINS_NONE or BATTLE_MODEL_STATUS.RUINS_END) && !wasDrivenOut)
            return ruins;
        // The player can't fight in the ruins now, so show a treasure hunt if there is one.
        var hunt = GetTreasureHuntMode();
        return hunt == BATTLE_MODEL_STATUS.RUINS_NONE ? ruins : hunt;
    }

    /// <summary>
    /// Returns the state of the ruins. On the last day of the first era, returns <c>BATTLE</c> instead, if the player
    /// has reached the level for the countdown.
    /// </summary>
    public static BATTLE_MODEL_STATUS GetRuinsStatus(out long stateLeftTime)
    {
        stateLeftTime = 0;
        if (API.DataService.Running<WorldTrendDataService>() is not { } era)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        if ((int)era.CurAgeId >= RuinsHours.FirstEra)
            return GetRuinsPhase(
                API.Text.GetGameConfigString(RuinsHours.Setting),
                GameTime.PassedTodaySeconds,
                out stateLeftTime
            );
        if (!era.InPeaceWorld() || era.GetSerializer?.GetDic() is not { Count: > 0 } eras)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        var remainingSeconds = eras.Values.First().MaxTime + era.CurAgeBeginTime - GameTime.GetServerTimestamp;
        if (remainingSeconds is < 1 or >= ServerDays.Seconds || API.Role.Level < CountdownLevel)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        stateLeftTime = remainingSeconds;
        return BATTLE_MODEL_STATUS.BATTLE;
    }

    /// <summary>Returns the phase of the ruins at a time of the day.</summary>
    /// <param name="windows">The start and end times of both openings of the day.</param>
    public static BATTLE_MODEL_STATUS GetRuinsPhase(string windows, long secondOfDay, out long remainingSeconds) =>
        RuinsHours.At(windows, secondOfDay, out remainingSeconds) switch
        {
            RuinsPhase.Soon => BATTLE_MODEL_STATUS.RUINS_PREPARE,
            RuinsPhase.Open => BATTLE_MODEL_STATUS.RUINS_BEGIN,
            RuinsPhase.Over => BATTLE_MODEL_STATUS.RUINS_END,
            _ => BATTLE_MODEL_STATUS.RUINS_NONE,
        };

    /// <summary>Not in use. Returns the seconds since midnight, or null when the text is not a time of day.</summary>
    public static long? GetDateTimeStrSeconds(string timeStr) => DayTime.Seconds(timeStr);

    /// <summary>Returns the treasure hunt that takes place for the player today, or <c>RUINS_NONE</c>.</summary>
    public static BATTLE_MODEL_STATUS GetTreasureHuntMode()
    {
        if (API.Role.TTP_Count > 0 && IsHuntDay(HuntDays.SouthSetting))
            return BATTLE_MODEL_STATUS.OCEANIA_BEGIN;
        return API.Role.TWW_Count > 0 && IsHuntDay(HuntDays.WestSetting)
            ? BATTLE_MODEL_STATUS.AMERICA_BEGIN
            : BATTLE_MODEL_STATUS.RUINS_NONE;

        static bool IsHuntDay(string days) =>
            HuntDays.IsHuntDay(API.Text.GetGameConfigString(days), GameTime.GetLocalDataTime);
    }

    // ---------- not in use

    public int GetCityWarStatus() => status == 1 ? 1 : 0;
}
