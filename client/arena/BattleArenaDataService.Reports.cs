namespace Ordovan.GameLogic.Service;

// Reports and replays of arena fights.
public sealed partial class BattleArenaDataService
{
    /// <summary>The source type of a report that somebody has shared in a chat.</summary>
    public const int ARENA_REPORT_TYPE_CHAT = (int)ArenaReportSource.Chat;

    const int MinLevelToSkip = 50;
    const string SkipMovieOn = "SkipMovieOn";

    /// <summary>Whether the last loaded scene is a fight after which the player returns to the arena.</summary>
    bool BInFight;

    static bool IsShowingFight => API.SceneService.Running<FightSceneService>()?.FromArena == true;

    /// <summary>Whether the player can skip the replay of a fight. Beginners have to watch it.</summary>
    public static bool CanSkip => API.Role.ArenaGrade > 1 || API.Role.Level >= MinLevelToSkip;

    /// <summary>Whether the player skips the replays of their fights in the arena.</summary>
    public static bool IsSkipOn
    {
        get => Prefs.Get(SkipMovieOn, fallback: false);
        set => Prefs.Set(SkipMovieOn, value);
    }

    public static void RequestReports() =>
        Helper.Net.Send(
            ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST,
            new AskArenaReports { Count = ArenaRules.MaxReports }
        );

    public static void RequestFight(BattleReportUnit report) =>
        Helper.Net.Send(
            ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO,
            new AskArenaFight
            {
                Source = report.ArenaSource,
                FightId = report.mstrBrrColUid,
                Owner = report.playerID,
            }
        );

    /// <summary>Registers what happens on each answer about reports of the arena.</summary>
    void OnArenaReportCustom()
    {
        Receive<ArenaReportList>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST, OnReports);
        Receive<ArenaReportDetail>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_INFO, OnReportDetail);
        Receive<ArenaFightReport>(SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_BY_UID, OnFought);
    }

    static void OnReports(ArenaReportList list) =>
        API.Event.Send(
            EventDefine.ArenaReportListBack,
            VarStores.Of(list.Reports.ConvertAll(report => ReadReport(report, list.Source, player: "")))
        );

    static void OnReportDetail(ArenaReportDetail detail) =>
        API.Event.Send(
            EventDefine.ArenaBattleReportItemDetailDataBack,
            VarStores.Of(
                BattleReportDetail.Create(detail.Recording, ReadReport(detail.Report, detail.Source, detail.Owner))
            )
        );

    static void OnFought(ArenaFightReport fought)
    {
        var report = ReadReport(fought.Report, ArenaReportSource.Personal, player: "");
        ShowFight(BattleReportDetail.Create(fought.Recording, report), report);
    }

    static BattleReportUnit ReadReport(ArenaReport arenaReport, ArenaReportSource source, string player)
    {
        var report = new BattleReportUnit
        {
            mBrrSourceType = (int)source,
            playerID = player,
            mBrrColDate = arenaReport.Time,
            mstrBrrColUid = arenaReport.FightId,
            mBrrColSubType = arenaReport.Kind,
            mBrrColResult = arenaReport.Result,
            IsRead = arenaReport.IsRead,
            IsKept = arenaReport.IsKept,
            mBattleArenaScore = arenaReport.Points,
            mOccupyState = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY,
        };
        report.SetItemInfo(arenaReport.Text, translatePlayerName: false);
        return report;
    }

    // ---------- replays

    static void ShowFight(BattleReportDetail detail, BattleReportUnit report)
    {
        var won = report.mBrrColResult == FightResultType.Win ? new ArenaBattleCustomData() : null;
        if (!IsSkipOn || !CanSkip)
        {
            FightSceneService.Show(detail, report, ReportFrom.ArenaBattle, won);
            return;
        }
        API.UIService.Open<ArenaBattleReportOverViewPanelService>(
            new ArenaBattleReportOverViewPanelService.Arguments(report, IsNew: true)
        );
        won?.DoSth();
    }

    /// <summary>Opens the arena again if this is the first city or map after a fight from there.</summary>
    void MainCitySceneServiceLoadComplete()
    {
        var wasInFight = BInFight;
        BInFight = IsShowingFight;
        if (!wasInFight || BInFight)
            return;
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments(ActivityKind.Arena));
        OpenNextFight();
    }

    /// <summary>Opens the choice of the next opponent if the player can fight in the arena now.</summary>
    public static void OpenNextFight()
    {
        if (CanFight)
            API.UIService.Open<BattleArenaStartPanelService>();
    }
}
