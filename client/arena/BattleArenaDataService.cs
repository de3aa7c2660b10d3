using static Ordovan.GameLogic.Service.EnemyBaseInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>The step that the player can take in the arena at the moment.</summary>
public enum ArenaOffer
{
    None, SignUp, Fight,
    /// <summary>The player has signed up, but the arena isn't open yet.</summary>
    Waits,
    /// <summary>The arena is closed while the server works out the results.</summary>
    Settles,
}

/// <summary>The arena's opening hours, the requests to the server and its answers.</summary>
public sealed partial class BattleArenaDataService : BaseService
{
    const string UpdateTimer = "BattleArenaDataService";
    const int Kind = 2, Error = 3, Success = 0, MaxRows = 100, OwnGrade = 0;

    readonly Dictionary<int, ArenaRankData> mRankData = [];
    BattleTimeState mBattleTimeState;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        // After a reconnect the player may still be watching an arena fight.
        BInFight = API.SceneService.Running<FightSceneService>()?.FromArena == true;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_CHALLENGE, OnArenaChallengeCustom);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_REPORT, OnArenaReportCustom);
        Listen(EventDefine.MainCitySceneServiceLoadCompleteEvent, _ => MainCitySceneServiceLoadComplete());
        Helper.Timer.CreateRepeatTimer(UpdateTimer, 1, _ => OnUpdateTimerEvent());
        AtEnd(static () => Helper.Timer?.DestroyTimer(UpdateTimer));
        AtEnd(mRankData.Clear);
        return true;
    }

    // ---------- opening hours

    static ArenaHours? Hours => ArenaHours.Read(API.Text.GetGameConfigString(ArenaHours.Setting));

    /// <param name="stateLeftTime">Seconds until the state changes.</param>
    /// <param name="tommorwStateLeftTime">Seconds until the arena opens the next time.</param>
    public static BattleTimeState GetCurrArenaBattleTimeState(out long stateLeftTime, out long tommorwStateLeftTime)
    {
        (stateLeftTime, tommorwStateLeftTime) = (0, 0);
        if (Hours is not { } hours) return BattleTimeState.None;
        var state = hours.At(GameTime.PassedTodaySeconds, out var left);
        (stateLeftTime, tommorwStateLeftTime) = (left, hours.ToOpening(GameTime.PassedTodaySeconds));
        return state;
    }

    void OnUpdateTimerEvent()
    {
        var now = GetCurrArenaBattleTimeState(out _, out _);
        if (now == mBattleTimeState) return;
        mBattleTimeState = now;
        API.Event.Send(EventDefine.ArenaBattleTimeState);
    }

    public static ArenaOffer Offer
    {
        get
        {
            var (today, tomorrow) = ((BattleState)API.Role.ArenaTodayState, (BattleState)API.Role.ArenaTomorrowState);
            return GetCurrArenaBattleTimeState(out _, out _) switch
            {
                BattleTimeState.None => ArenaOffer.None,
                BattleTimeState.State3 => ArenaOffer.Settles,
                BattleTimeState.State2 => today == BattleState.State2 ? ArenaOffer.Fight : ArenaOffer.SignUp,
                _ => today == BattleState.State2 || tomorrow == BattleState.State2 ? ArenaOffer.Waits : ArenaOffer.SignUp,
            };
        }
    }

    public static bool CanArenaBattle() => Offer == ArenaOffer.Fight;

    /// <summary>Whether the player can still sign up today, or has signed up but not fought yet.</summary>
    public bool HasOpenFight => Offer switch
    {
        ArenaOffer.SignUp => mBattleTimeState is BattleTimeState.State1 or BattleTimeState.State2,
        ArenaOffer.Fight => API.Role.ArenaTodayChallengeCount == 0,
        _ => false,
    };

    // ---------- requests

    public static void SignUpArenaBattle(List<string> armies) => Helper.Net.Send(ArenaOrders.CS_ARENA_USER_REGISTER, [armies.Count, .. armies]);
    public static void RequestBattleArenaStartPanelData() => Helper.Net.Send(ArenaOrders.CS_ARENA_USER_JOIN);
    public static void RequestBattleArenaStart(int enemyArmyID, int selfArmyID) =>
        Helper.Net.Send(ArenaOrders.CS_ARENA_USER_CHALLENGE, enemyArmyID, selfArmyID);
    public static void RequestBattleArenaGetReward() => Helper.Net.Send(ArenaOrders.CS_ARENA_GET_REWARD);

    /// <summary>
    /// Requests rows of a grade's ranking list. Mode 0 is the player's own grade, where the offset counts from the player's rank.
    /// </summary>
    /// <param name="restart">Whether to discard the rows loaded so far, because the ranks may have changed.</param>
    public void RequestBattleArenaPanelData(int mode, int offset, int count, bool restart)
    {
        if (restart) mRankData.Remove(mode);
        Helper.Net.Send(ArenaOrders.CS_ARENA_USER_RANK, mode, offset, count);
    }

    /// <summary>Returns the player's standing from the last answer, or null before the first one.</summary>
    public ArenaRankData? GetArenaRankData() => mRankData.GetValueOrDefault(OwnGrade);

    // ---------- answers

    void OnArenaChallengeCustom(VarStore args)
    {
        args.Position = Error;
        switch ((SC_ARENA_USER)args.GetInt(Kind))
        {
            case SC_ARENA_USER.SC_ARENA_USER_REGISTER when args.GetInt() == Success: API.Event.Send(EventDefine.ArenaBattleSignUpResultBack); break;
            case SC_ARENA_USER.SC_ARENA_USER_JOIN: API.Event.Send(EventDefine.BattleArenaArmyInfoBack, VarStores.Of(ReadArmies(args))); break;
            case SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO when args.GetInt() == Success:
                API.Event.Send(EventDefine.BattleArenaStartResult, VarStores.Of(new BattleResult((EnemyType)args.GetInt(), args.GetInt(), args.GetInt())));
                break;
            case SC_ARENA_USER.SC_ARENA_USER_RANK: API.Event.Send(EventDefine.ArenaRankDataBack, VarStores.Of(ReadRanks(args))); break;
            case SC_ARENA_USER.SC_ARENA_GET_REWARD when args.GetInt() == Success: OnReward(); break;
        }
    }

    void OnReward()
    {
        if (GetArenaRankData() is not { Breceived: true } own) return;
        API.CommonUI.ShowAwardPanel([own.RewardID.ToString()]);
        own.RewardID = 0;
        API.Event.Send(EventDefine.ArenaBattleGetRewardBack);
    }

    ArenaRankData ReadRanks(VarStore args)
    {
        var mode = args.GetInt();
        if (!mRankData.TryGetValue(mode, out var data)) mRankData[mode] = data = new() { Mode = mode };
        args.GetInt();
        (data.ArenaGrade, data.ArenaScore) = (args.GetInt(), args.GetInt());
        // Skip today's victories, draws and fights: the client takes them from the player's properties.
        for (var i = 0; i < 3; i++) args.GetInt();
        (data.RewardID, data.Rank) = (args.GetInt(), args.GetInt());
        data.TodayScore = args.GetInt();
        // Skip the sign-up states of today and tomorrow for the same reason.
        for (var i = 0; i < 2; i++) args.GetInt();
        for (var left = Math.Min(args.GetInt(), MaxRows); left > 0; left--)
            data.Add(new(args.GetInt(), args.GetInt(), args.GetWideStr(), args.GetWideStr(), args.GetInt(), (ArenaPlayerData.DataType)args.GetInt(),
                args.GetInt(), args.GetInt(), args.GetInt(), args.GetInt()));
        return data;
    }

    static BattleArenaArmyInfo ReadArmies(VarStore args)
    {
        if (args.GetInt() != Success)
            return new() { MinutesUntilOpen = args.GetInt(), CurGrade = args.GetInt(), Rank = args.GetInt(), CurScore = args.GetInt(), MinScore = args.GetInt() };
        var info = new BattleArenaArmyInfo();
        for (var left = Math.Min(args.GetInt(), MaxRows); left > 0; left--) info.EnemyArmyList.Add(ReadEnemy(args));
        info.CurGrade = args.GetInt();
        args.GetInt();
        (info.Rank, info.CurScore, info.ChallengCount) = (args.GetInt(), args.GetInt(), args.GetInt());
        (info.RecoverCount, info.RecoverTotalCount, info.VictoryCount, info.DrawToday) = (args.GetInt(), args.GetInt(), args.GetInt(), args.GetInt());
        var grade = ArenaGrade.Of(info.CurGrade);
        info.MinScore = grade?.DailyScore ?? 0;
        for (var left = Math.Min(args.GetInt(), MaxRows); left > 0; left--) info.SelfArmyList.Add(ReadOwn(args, grade));
        info.SelfArmyList = [.. info.SelfArmyList.OrderByDescending(static army => army.CanUse).ThenByDescending(static army => army.Integral)];
        return info;
    }

    static EnemyBaseInfo ReadEnemy(VarStore args)
    {
        var (id, type, name, card) = (args.GetInt(), (EnemyType)args.GetInt(), args.GetWideStr(), args.GetString());
        var (level, color, stage, first, second) = (args.GetInt(), args.GetInt(), args.GetInt(), args.GetInt(), args.GetInt());
        return type is EnemyType.NPC or EnemyType.PLAYER ? new EnemyArmyInfo(id, type, name, first, second, Leader(card, level, color, stage))
            : new EnemySoldierInfo(id, card, first, second);
    }

    static SelfArmyInfo ReadOwn(VarStore args, ArenaGrade? grade)
    {
        const int places = 5;
        var (id, card, level, color, stage) = (args.GetInt(), args.GetString(), args.GetInt(), args.GetInt(), args.GetInt());
        var (canUse, formation, heroes, soldiers) = (args.GetInt() == 1, args.GetInt(), 0, 0);
        // The number is negative for a slot without a hero.
        for (var i = 0; i < places; i++)
            if (args.GetInt() is >= 0 and var left) (heroes, soldiers) = (heroes + 1, soldiers + left);
        return new(id, canUse, formation, soldiers, heroes * (grade?.HeroTroops ?? 0), args.GetInt(), Leader(card, level, color, stage));
    }

    /// <summary>Returns the leading hero with the level, colour and stage from the server, or null when there is none.</summary>
    static General? Leader(string card, int level, int color, int stage)
    {
        if (card.Length == 0 || API.DataService.Running<GeneralInfoService>()?.GetCard(card) is not { } hero) return null;
        (hero.nLevel, hero.nColor, hero.nStage) = (level, color, stage);
        return hero;
    }
}
