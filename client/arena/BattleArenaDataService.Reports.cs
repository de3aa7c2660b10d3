namespace Ordovan.GameLogic.Service;

/// <summary>Reports and replays of arena fights.</summary>
public sealed partial class BattleArenaDataService
{

    /// <summary>The source type of a report that somebody has shared in a chat.</summary>
    public const int ARENA_REPORT_TYPE_CHAT = 2;
    const int Personal = 0, AllKinds = 0, MaxReports = 50;
    const int ArenaPage = 19, SkipLevel = 50;
    const string SkipMovieOn = "SkipMovieOn";

    /// <summary>Whether the player is watching a fight from the arena window, and should return there afterwards.</summary>
    bool BInFight;

    /// <summary>Whether the player can skip the replay of a fight. Beginners have to watch it.</summary>
    public static bool CanSkip => API.Role.ArenaGrade > 1 || API.Role.Level >= SkipLevel;
    public static bool IsSkipOn
    {
        get => Prefs.Get(SkipMovieOn, 0) == 1;
        set => Prefs.Set(SkipMovieOn, value ? 1 : 0);
    }

    public static void RequestBattleArenaReportList() => Helper.Net.Send(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, Personal, AllKinds, 0, MaxReports);
    public static void RequestBattleArenaReportDetail(BattleReportUnit report) =>
        Helper.Net.Send(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO, report.mBrrSourceType, report.mstrBrrColUid, report.playerID);

    void OnArenaReportCustom(VarStore args)
    {
        args.Position = Error;
        switch ((SC_SUB_MSG_ARENA_REPORT)args.GetInt(Kind))
        {
            case SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST:
                var source = args.GetInt();
                args.GetInt();
                var reports = new List<BattleReportUnit>();
                for (var left = Math.Min(args.GetInt(), MaxReports); left > 0; left--) reports.Add(ReadReport(args, source, ""));
                API.Event.Send(EventDefine.ArenaReportListBack, VarStores.Of(reports));
                break;
            case SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_INFO:
                var (actions, attacker, defender, result) = (args.GetWideStr(), args.GetString(), args.GetString(), args.GetString());
                var report = ReadReport(args, args.GetInt(), args.GetString());
                API.Event.Send(EventDefine.ArenaBattleReportItemDetailDataBack,
                    VarStores.Of(new BattleReportDetail(report, result, actions, attacker, defender)));
                break;
            case SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_BY_UID:
                var fought = ReadReport(args, Personal, "");
                (actions, attacker, defender, result) = (args.GetWideStr(), args.GetString(), args.GetString(), args.GetString());
                Show(new(fought, result, actions, attacker, defender), fought);
                break;
        }
    }

    static BattleReportUnit ReadReport(VarStore args, int source, string player)
    {
        var report = new BattleReportUnit
        {
            mBrrSourceType = source, playerID = player, mBrrColDate = args.GetInt64(), mstrBrrColUid = args.GetString(),
            mBrrColSubType = (ShowAttack)args.GetInt(),
            mBrrColResult = (FightResultType)args.GetInt(), mBrrColIsRead = args.GetInt(), mBrrColIsCollect = args.GetInt(), mBattleArenaScore = args.GetInt(),
            mOccupyState = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY,
        };
        report.SetItemInfo(args.GetWideStr(), false);
        return report;
    }

    // ---------- replays

    void Show(BattleReportDetail detail, BattleReportUnit report)
    {
        var won = report.mBrrColResult == FightResultType.Win ? new ArenaBattleCustomData() : null;
        if (!IsSkipOn || !CanSkip)
        {
            PlayReport(detail, report, won);
            return;
        }
        API.UIService.Open<ArenaBattleReportOverViewPanelService>(VarStores.Of(report, true));
        won?.DoSth();
    }

    /// <summary>Plays the replay of a fight. Afterwards the player returns to the arena, unless they came from a chat.</summary>
    public void PlayReport(BattleReportDetail detail, BattleReportUnit report, CrossSceneCustomData? then = null)
    {
        if (API.Scene.CurSceneType != SceneType.FightScene) BInFight = report.mBrrSourceType != ARENA_REPORT_TYPE_CHAT;
        FightSceneService.Show(detail, report, FightTurnSceneData.ReportFrom.ArenaBattle, then);
    }

    void MainCitySceneServiceLoadComplete()
    {
        if (!BInFight || API.Scene.CurSceneType is not (SceneType.MainCityScene or SceneType.MainScene)) return;
        BInFight = false;
        API.UIService.Open<OperationActivityService>(VarStores.Of(ArenaPage));
        OpenNextFight();
    }

    /// <summary>Opens the choice of the next opponent, as long as the arena is open.</summary>
    public static void OpenNextFight()
    {
        if (CanArenaBattle()) API.UIService.Open<BattleArenaStartPanelService>();
    }
}
