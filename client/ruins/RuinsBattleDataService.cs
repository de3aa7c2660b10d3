using IslandPhase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;
using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The special event that is on: the island, the ruins, the end of the first era or a treasure hunt. It is sent to all
/// listeners once a second, together with the state of the war for the alliance's cities.
/// </summary>
public sealed partial class RuinsBattleDataService : BaseService
{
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

    public enum CityWar
    {
        None,
        Fight,
        CountryFight,
    }

    const string TickTimer = "RuinsBattleDataService";
    const int LastDay = 86399;
    const int LeastLevel = 10;

    readonly ExploitRecord mExploitRecord = new();

    public BATTLE_MODEL_STATUS mRuinStatus => GetBattleModelStatus(out _);

    // The war for the alliance's cities with its two sides. These values are valid only while there is one.
    public CityWar mCityWar { get; private set; }
    public int status { get; private set; }
    public string myName { get; private set; } = "";
    public int myUID { get; private set; }
    public int myNum { get; private set; }
    public string otherName { get; private set; } = "";
    public int otherUID { get; private set; }
    public int otherNum { get; private set; }
    public int PlayerPoint { get; private set; }

    /// <summary>Whether the player's alliance holds the city that is fought for.</summary>
    public bool HoldsCity { get; private set; }
    public int ExploitPoint { get; private set; }

    public IslandPhase mIslandSurviveState { get; set; }
    public IslandPlayer mIslandPlayerState { get; set; }

    /// <summary>The time when the island's current phase ends.</summary>
    public long mIslandSurviveBeginTime { get; private set; }

    public int DeclWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_DECL_WAR);
    public int RuinsBattleExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_RUINS);
    public int SCityWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_SCITY_WAR);

    int Exploit(ExploitDataType type) => mExploitRecord.Data.Find(row => row.mExploitDataType == type)?.ExploitVal ?? 0;

    // ---------- life cycle

    public override bool Create()
    {
        if (!base.Create())
            return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SCITY_WAR, OnDataHandler);
        Receive(IslandAnswers.SC_IS_SUB_MSG_QUERY, OnIslandSCHandler);
        Helper.Timer.CreateRepeatTimer(TickTimer, 1, OnUpdateTimerEvent);
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        foreach (var question in Enum.GetValues<S2CSW_QUERY>())
            Helper.Net.Send(question);
        Keep(mExploitRecord);
        OnQueryIslandState();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
            return false;
        Helper.Timer.DestroyTimer(TickTimer);
        return true;
    }

    // ---------- messages

    public void OnQueryIslandState() => Helper.Net.Send(IslandOrders.CS_IS_SUB_MSG_QUERY);

    public static void RequestCancelRedPoint() => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT);

    void OnDataHandler(VarStore args)
    {
        switch ((S2CSW_QUERY)args.GetInt(2))
        {
            case S2CSW_QUERY.S2CSW_QUERY:
                ReadWar(args, CityWar.Fight);
                break;
            case S2CSW_QUERY.S2CSW_QUERY_DECL:
                ReadWar(args, CityWar.CountryFight);
                break;
            case S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT:
                (PlayerPoint, HoldsCity) = (args.GetInt(3), args.GetCount() > 4 && args.GetInt(4) == 1);
                break;
            case S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2:
                ExploitPoint = args.GetInt(3);
                break;
        }
    }

    void ReadWar(VarStore args, CityWar kind)
    {
        status = args.GetInt(3);
        if (status == 1)
        {
            (myName, myUID, myNum) = (args.GetWideStr(4), args.GetInt(5), args.GetInt(6));
            (otherName, otherUID, otherNum) = (args.GetWideStr(7), args.GetInt(8), args.GetInt(9));
            mCityWar = kind;
        }
        else if (mCityWar == kind)
            mCityWar = CityWar.None;
    }

    void OnIslandSCHandler(VarStore args)
    {
        (mIslandSurviveState, mIslandPlayerState) = ((IslandPhase)args.GetInt(3), (IslandPlayer)args.GetInt(4));
        mIslandSurviveBeginTime = args.GetInt64(6);
    }

    // ---------- current event

    void OnUpdateTimerEvent(VarStore? varStore)
    {
        var mode = GetBattleModelStatus(out var left);
        var now = VarStore.CreateVarStore();
        now.AddInt((int)mode);
        now.AddInt((int)mCityWar);
        now.AddInt64(left);
        now.AddWideStr(myName);
        now.AddInt(myUID);
        now.AddInt(myNum);
        now.AddWideStr(otherName);
        now.AddInt(otherUID);
        now.AddInt(otherNum);
        API.Event.Send(EventDefine.RuinsBattleOpenEvent, now);
    }

    public BATTLE_MODEL_STATUS GetBattleModelStatus(out long stateLeftTime)
    {
        var now = GameTime.GetServerTimestamp;
        var player = API.Role.IslandSurviveState;
        if (player == IslandPlayer.ISP_DROP)
        {
            stateLeftTime = API.Role.IslandSurviveGiveUpTime - now;
            return BATTLE_MODEL_STATUS.ISLAND_GIVEUP;
        }
        var entered = player == IslandPlayer.ISP_ENTER;
        stateLeftTime = mIslandSurviveBeginTime - now;
        switch (mIslandSurviveState)
        {
            case IslandPhase.IS_PREPARE:
                return BATTLE_MODEL_STATUS.ISLAND_PREPARE;
            case IslandPhase.IS_ENTER:
                return entered ? BATTLE_MODEL_STATUS.ISLAND_ENTERED : BATTLE_MODEL_STATUS.ISLAND_ENTER;
            case IslandPhase.IS_BEGIN:
                return entered ? BATTLE_MODEL_STATUS.ISLAND_BEGIN : BATTLE_MODEL_STATUS.ISLAND_EXPIRED;
            case IslandPhase.IS_END:
                return BATTLE_MODEL_STATUS.ISLAND_END;
        }
        var ruins = GetRuinsStatus(out stateLeftTime);
        // When the ruins are over for the player, show a treasure hunt instead, because it is announced nowhere else.
        var over =
            ruins is BATTLE_MODEL_STATUS.RUINS_NONE or BATTLE_MODEL_STATUS.RUINS_END
            || ruins == BATTLE_MODEL_STATUS.RUINS_BEGIN
                && API.Role.IsInRuinsVal == 0
                && API.Role.RuinsClose >= GameTime.GetServerTimestamp;
        return over && GetTreasureHuntMode() is not BATTLE_MODEL_STATUS.RUINS_NONE and var hunt ? hunt : ruins;
    }

    public static BATTLE_MODEL_STATUS GetRuinsStatus(out long stateLeftTime)
    {
        stateLeftTime = 0;
        if (API.DataService.Get<WorldTrendDataService>() is not { } era)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        if ((int)era.CurAgeId >= RuinsHours.FirstEra)
            return RuinsAt(
                API.Text.GetGameConfigString(RuinsHours.Setting),
                GameTime.PassedTodaySeconds,
                out stateLeftTime
            );
        if (!era.InPeaceWorld() || era.GetSerializer?.GetDic() is not { Count: > 0 } eras)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        var left = eras.Values.First().MaxTime + era.CurAgeBeginTime - GameTime.GetServerTimestamp;
        if (left is < 1 or > LastDay || API.Role.Level < LeastLevel)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        stateLeftTime = left;
        return BATTLE_MODEL_STATUS.BATTLE;
    }

    /// <param name="windows">The start and end times of both openings of the day.</param>
    public static BATTLE_MODEL_STATUS RuinsAt(string windows, long time, out long left) =>
        RuinsHours.At(windows, time, out left) switch
        {
            RuinsPhase.Soon => BATTLE_MODEL_STATUS.RUINS_PREPARE,
            RuinsPhase.Open => BATTLE_MODEL_STATUS.RUINS_BEGIN,
            RuinsPhase.Over => BATTLE_MODEL_STATUS.RUINS_END,
            _ => BATTLE_MODEL_STATUS.RUINS_NONE,
        };

    /// <summary>Returns the seconds since midnight, or null when the text is not a time of day.</summary>
    public static long? GetDateTimeStrSeconds(string timeStr) => DayTime.Seconds(timeStr);

    public static BATTLE_MODEL_STATUS GetTreasureHuntMode()
    {
        if (API.Role.TTP_Count > 0 && IsOn(HuntDays.South))
            return BATTLE_MODEL_STATUS.OCEANIA_BEGIN;
        return API.Role.TWW_Count > 0 && IsOn(HuntDays.West)
            ? BATTLE_MODEL_STATUS.AMERICA_BEGIN
            : BATTLE_MODEL_STATUS.RUINS_NONE;

        static bool IsOn(string days) => HuntDays.IsOne(API.Text.GetGameConfigString(days), GameTime.GetLocalDataTime);
    }

    // ---------- not in use

    public int GetCityWarStatus() => status == 1 ? 1 : 0;
}
