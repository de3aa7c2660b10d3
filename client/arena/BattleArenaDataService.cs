namespace Ordovan.GameLogic.Service;

/// <summary>The arena's opening hours, the requests to the server and its answers.</summary>
public sealed partial class BattleArenaDataService : BaseService
{
    const string UpdateTimer = "BattleArenaDataService";

    /// <summary>The role's properties that change together with the player's place in the arena.</summary>
    public static readonly string[] StandingProperties =
    [
        RolePropertyManager.ArenaTodayStatus,
        RolePropertyManager.ArenaTomorrowStatus,
        RolePropertyManager.ArenaRegion,
        RolePropertyManager.ARENATODAYCHALLENGECOUNT,
    ];

    /// <summary>
    /// The latest answer about each ranking list, with all rows that have been loaded. The keys are the grades for
    /// which the client asked.
    /// </summary>
    readonly Dictionary<int, ArenaRanking> mRankData = [];
    BattleTimeState mBattleTimeState;

    protected override void OnStart(VarStore? varStore)
    {
        OnArenaChallengeCustom();
        OnArenaReportCustom();
        // After a reconnect the player may still be watching an arena fight.
        BInFight = IsShowingFight;
        Listen(EventDefine.MainCitySceneServiceLoadCompleteEvent, _ => MainCitySceneServiceLoadComplete());
        Helper.Timer.CreateRepeatTimer(UpdateTimer, fDuration: 1, _ => OnUpdateTimerEvent());
        AtEnd(static () => Helper.Timer?.DestroyTimer(UpdateTimer));
        AtEnd(mRankData.Clear);
    }

    // ---------- opening hours

    public static ArenaHours? Hours => ArenaHours.Read(API.Text.GetGameConfigString(ArenaHours.Setting));

    /// <summary>Returns which part of the arena's day it is now, for example the opening hours.</summary>
    /// <param name="secondsUntilChange">Receives the seconds until the next part begins.</param>
    /// <param name="secondsUntilOpening">Receives the seconds until the arena opens the next time.</param>
    public static BattleTimeState GetPhase(out long secondsUntilChange, out long secondsUntilOpening)
    {
        secondsUntilChange = 0;
        secondsUntilOpening = 0;
        if (Hours is not { } hours)
            return BattleTimeState.None;
        var state = hours.At(GameTime.PassedTodaySeconds, out var remainingSeconds);
        secondsUntilChange = remainingSeconds;
        secondsUntilOpening = hours.SecondsToOpening(GameTime.PassedTodaySeconds);
        return state;
    }

    void OnUpdateTimerEvent()
    {
        var now = GetPhase(out _, out _);
        if (now == mBattleTimeState)
            return;
        mBattleTimeState = now;
        API.Event.Send(EventDefine.ArenaBattleTimeState);
    }

    public static ArenaStep CurrentStep =>
        ArenaRules.StepAt(GetPhase(out _, out _), API.Role.ArenaTodayState, API.Role.ArenaTomorrowState);

    public static bool CanFight => CurrentStep == ArenaStep.Fight;

    /// <summary>
    /// Whether the player can still sign up for today's fights, or can fight now but hasn't done so today.
    /// </summary>
    public bool HasOpenFight =>
        CurrentStep switch
        {
            ArenaStep.SignUp => mBattleTimeState is BattleTimeState.BeforeOpening or BattleTimeState.Open,
            ArenaStep.Fight => API.Role.ArenaTodayChallengeCount == 0,
            _ => false,
        };

    /// <summary>
    /// Returns whether the player can take a prize now. While the server works out the results, they have to wait.
    /// </summary>
    /// <param name="ranking">The player's standing, or null until the server has sent it.</param>
    public static bool CanTakePrize(ArenaRanking? ranking) =>
        ranking?.HasPrize == true && CurrentStep != ArenaStep.WaitForResults;

    // ---------- requests

    public static void SignUp(List<string> armies) =>
        Helper.Net.Send(ArenaOrders.CS_ARENA_USER_REGISTER, new SignUpForArena { Armies = armies });

    /// <summary>Asks the server for the player's opponents and own armies in the arena.</summary>
    public static void RequestOpponents() => Helper.Net.Send(ArenaOrders.CS_ARENA_USER_JOIN);

    /// <summary>Fights an opponent with an army, or buys new soldiers for the army.</summary>
    /// <param name="opponent">The ID of the opponent, or of the card that offers the soldiers.</param>
    public static void Challenge(int opponent, int army) =>
        Helper.Net.Send(ArenaOrders.CS_ARENA_USER_CHALLENGE, new ChallengeInArena { Opponent = opponent, Army = army });

    public static void TakePrize() => Helper.Net.Send(ArenaOrders.CS_ARENA_GET_REWARD);

    /// <summary>Requests the player's standing, without rows of the ranking list.</summary>
    public void RequestStanding() => RequestRanking(AskArenaRanking.OwnGrade, offset: 0, count: 0, restart: false);

    /// <summary>
    /// Requests rows of a grade's ranking list. For <see cref="AskArenaRanking.OwnGrade"/>, the offset counts from the
    /// player's rank.
    /// </summary>
    /// <param name="restart">Whether to discard the rows loaded so far, because the ranks may have changed.</param>
    public void RequestRanking(int grade, int offset, int count, bool restart)
    {
        if (restart)
            mRankData.Remove(grade);
        Helper.Net.Send(
            ArenaOrders.CS_ARENA_USER_RANK,
            new AskArenaRanking
            {
                Grade = grade,
                First = offset,
                Count = count,
            }
        );
    }

    /// <summary>The player's standing and the ranking of their grade, or null until the server has sent them.</summary>
    public ArenaRanking? OwnRanking => mRankData.GetValueOrDefault(AskArenaRanking.OwnGrade);

    // ---------- answers

    /// <summary>Registers what happens on each answer about the arena, except those about reports.</summary>
    void OnArenaChallengeCustom()
    {
        Receive(SC_ARENA_USER.SC_ARENA_USER_REGISTER, static _ =>
            API.Event.Send(EventDefine.ArenaBattleSignUpResultBack)
        );
        Receive(SC_ARENA_USER.SC_ARENA_USER_JOIN, static args =>
        {
            // Both records begin with this value.
            var isClosed = args.GetInt(args.Position) != 0;
            API.Event.Send(
                EventDefine.BattleArenaArmyInfoBack,
                VarStores.Of(isClosed ? args.Read<ArenaClosed>() : args.Read<ArenaLists>())
            );
        });
        Receive<ArenaResult>(SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO, static result =>
            API.Event.Send(EventDefine.BattleArenaStartResult, VarStores.Of(result))
        );
        Receive<ArenaRanking>(SC_ARENA_USER.SC_ARENA_USER_RANK, OnRanking);
        Receive(SC_ARENA_USER.SC_ARENA_GET_REWARD, _ => OnReward());
    }

    /// <summary>Adds the rows that were loaded before to the received ones.</summary>
    void OnRanking(ArenaRanking received)
    {
        var earlierRows = mRankData.GetValueOrDefault(received.AskedGrade)?.Rows ?? [];
        var ranking = received with
        {
            Rows = [.. received.Rows.UnionBy(earlierRows, static row => row.Rank).OrderBy(static row => row.Rank)],
        };
        mRankData[received.AskedGrade] = ranking;
        API.Event.Send(EventDefine.ArenaRankDataBack, VarStores.Of(ranking));
    }

    void OnReward()
    {
        if (OwnRanking is not { HasPrize: true } ranking)
            return;
        API.CommonUI.ShowAwardPanel([ranking.Prize.ToString()]);
        mRankData[AskArenaRanking.OwnGrade] = ranking with { Prize = 0 };
        API.Event.Send(EventDefine.ArenaBattleGetRewardBack);
    }
}
