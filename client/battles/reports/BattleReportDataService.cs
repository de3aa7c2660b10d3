namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's battle reports, the reports that they have kept, and those that their alliance or a chat shares. If a
/// march fights several armies, its fights are listed as one report that can be expanded.
/// </summary>
public sealed class BattleReportDataService : RecordService<ReportPersonallyRec, BaseReportData>
{
    const int MaxNewReportSeconds = 3;
    const int DefaultMaxReports = 50;

    /// <summary>The largest number of reports in a list, which is as many as the server stores.</summary>
    static int MaxReports
    {
        get
        {
            var configured = API.Text.GetGameConfigInt(ReportLists.MaxReportsSetting);
            return configured > 0 ? configured : DefaultMaxReports;
        }
    }

    readonly Dictionary<string, BattleReportDetail> mDetailDic = [];
    readonly List<BattleReportUnit> mAlliance_ReportList = [];
    readonly List<BattleReportUnit> mCollect_ReportList = [];

    /// <summary>The earlier fights of a march, by the ID of the report of its last fight.</summary>
    readonly Dictionary<string, List<BattleReportUnit>> mSubReportDicByFatherUID = [];

    /// <summary>The marches that are expanded, with their fights listed one by one.</summary>
    readonly HashSet<string> expandedMarches = [];

    /// <summary>
    /// The attempt at a challenge whose result was shown last, by the flow ID that its reports share.
    /// </summary>
    int? lastShownAttempt;

    public ReportPersonallyRec reportPersonallyRecord => Record;

    public BattleReportUnit? GetBattleReportUnitByUID(string battleUID) =>
        Record.GetUnitDataByBattleUID(battleUID)
        ?? Received.FirstOrDefault(report => report.mstrBrrColUid == battleUID);

    /// <summary>The player's own reports, which come as rows of a record.</summary>
    IEnumerable<BattleReportUnit> OwnReports => Rows.Select(static row => row.ReportUnitData);

    /// <summary>All other reports, which the server has sent as lists.</summary>
    IEnumerable<BattleReportUnit> Received =>
        mCollect_ReportList
            .Concat(mAlliance_ReportList)
            .Concat(mSubReportDicByFatherUID.Values.SelectMany(static reports => reports));

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        Receive<ReportList>(SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS, OnList);
        Receive<EarlierFights>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_OVERLAY, OnSubReports);
        Receive<BattleDetail>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO, detail =>
            OnDetail(BattleReportDetail.Create(detail.Battle, detail.Recording))
        );
        Receive<SharedBattle>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT, battle =>
            OnDetail(BattleReportDetail.Create(battle.Recording, CreateUnit(battle.Report, ReportSource.Chat)))
        );
        Receive<string>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT, battle => OnKept(battle, isKept: true));
        Receive<string>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT, battle => OnKept(battle, isKept: false));
        // The battles of the previous alliance are of no use after the player has changed to another.
        Follow(RolePropertyManager.GUILDNAME, mAlliance_ReportList.Clear);
        AtEnd(mDetailDic.Clear);
        AtEnd(mAlliance_ReportList.Clear);
        AtEnd(mCollect_ReportList.Clear);
        AtEnd(mSubReportDicByFatherUID.Clear);
    }

    /// <summary>
    /// Requests the alliance's battles or the kept ones. When they have arrived, Reports_Received is sent.
    /// </summary>
    public void SendRequstSimpleReport(ReportSource reportType) =>
        Helper.Net.Send(
            CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS,
            new AskReports
            {
                Source = reportType,
                Filter = AttackType.All,
                First = 0,
                Count = MaxReports,
            }
        );

    /// <summary>Asks the server to mark all of the player's reports as read.</summary>
    public void SendReportRead() => Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL);

    /// <summary>Keeps a report, or removes it from the kept ones. Report_Collected is sent with the result.</summary>
    public void SendReportCollect(BattleReportUnit report) =>
        Helper.Net.Send(
            CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT,
            new KeepReport { Battle = report.mstrBrrColUid, Source = report.Source }
        );

    // ---------- lists

    /// <summary>Returns a list of reports, newest first. Below each expanded march are its earlier fights.</summary>
    public List<BattleReportUnit> GetReports(ReportSource reportType, AttackType attackType)
    {
        var reports = reportType switch
        {
            ReportSource.Alliance => mAlliance_ReportList,
            ReportSource.Kept => mCollect_ReportList,
            // The newest row is the last one, so reverse the rows. Sorting by date then keeps the newest first for
            // fights in the same second.
            _ => OwnReports.Reverse(),
        };
        var rows = new List<BattleReportUnit>();
        foreach (
            var report in reports
                .Where(report => attackType.Includes(report.mBrrColSubType))
                .OrderByDescending(static report => report.mBrrColDate)
        )
        {
            report.mItemArrowState = GetReportArrowState(report);
            rows.Add(report);
            if (report.mItemArrowState == BattleReportArrowState.AlreadyGetServerInfo)
                rows.AddRange(GetSubReports(report));
        }
        return rows;
    }

    /// <summary>Returns whether the report can be expanded, and whether it already is.</summary>
    BattleReportArrowState GetReportArrowState(BattleReportUnit report)
    {
        if (report.mSubItemNums < 1)
            return BattleReportArrowState.None;
        return expandedMarches.Contains(report.mstrBrrColUid)
            ? BattleReportArrowState.AlreadyGetServerInfo
            : BattleReportArrowState.ClickShowSubItem;
    }

    /// <summary>Expands a march, or collapses it again.</summary>
    public void SwitchArrowState(BattleReportUnit report)
    {
        if (!expandedMarches.Remove(report.mstrBrrColUid))
            expandedMarches.Add(report.mstrBrrColUid);
    }

    /// <summary>
    /// Expands the newest unread report if it is about a march with several fights, so that the player doesn't have to
    /// click it.
    /// </summary>
    public void ExtendUnread() => ExtendUnread(OwnReports);

    void ExtendUnread(IEnumerable<BattleReportUnit> reports)
    {
        if (
            reports.Where(static report => !report.IsRead).MaxBy(static report => report.mBrrColDate) is
            { mSubItemNums: > 0 } newest
        )
            expandedMarches.Add(newest.mstrBrrColUid);
    }

    /// <summary>Collapses all expanded reports.</summary>
    public void ClearAllExtendState() => expandedMarches.Clear();

    /// <summary>
    /// Returns the earlier fights of a march. If they aren't known yet, requests them and returns an empty list. The
    /// event SubReports_Received follows when they have arrived.
    /// </summary>
    List<BattleReportUnit> GetSubReports(BattleReportUnit parent)
    {
        if (mSubReportDicByFatherUID.TryGetValue(parent.mstrBrrColUid, out var fights))
            return fights;
        Helper.Net.Send(
            CSSubMsgReport.CS_SUB_MSG_SET_REPORT_OVERLAY,
            new AskEarlierFights { Source = parent.Source, Battle = parent.mstrBrrColUid }
        );
        fights = [];
        mSubReportDicByFatherUID[parent.mstrBrrColUid] = fights;
        return fights;
    }

    // ---------- details of a report

    /// <summary>
    /// Requests the details of a battle. ReportDetail_Received is sent with them, immediately if they are already
    /// known.
    /// </summary>
    public bool SendRequstReportDetail(BattleReportUnit report)
    {
        var uid = report.mstrBrrColUid;
        if (uid.Length == 0)
            return false;
        if (mDetailDic.TryGetValue(uid, out var detail))
            SendDetail(detail);
        else
            Helper.Net.Send(
                CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO,
                new AskBattle
                {
                    Source = report.Source,
                    Battle = uid,
                    Owner = report.playerID,
                }
            );
        return true;
    }

    /// <summary>Requests the details of a battle by its ID.</summary>
    public bool SendRequstReportDetail(string battleUID) =>
        SendRequstReportDetail(GetBattleReportUnitByUID(battleUID) ?? new() { mstrBrrColUid = battleUID });

    static void SendDetail(BattleReportDetail detail) =>
        API.Event.Send(EventDefine.ReportDetail_Received, VarStores.Of(detail));

    void OnDetail(BattleReportDetail detail)
    {
        mDetailDic[detail.mstrBrrColUid] = detail;
        SendDetail(detail);
    }

    void OnList(ReportList list)
    {
        if (list.Source is not (ReportSource.Alliance or ReportSource.Kept))
            return;
        var reports = list.IsOfAlliance ? mAlliance_ReportList : mCollect_ReportList;
        // Expand only reports that are new, so that a march that the player has collapsed stays so when the list is
        // updated.
        var knownReports = Received.Select(static report => report.mstrBrrColUid).ToHashSet();
        reports.Clear();
        foreach (var row in list.AllianceReports)
        {
            var report = CreateUnit(row.Report, ReportSource.Alliance);
            report.mPlayerName = row.Member;
            reports.Add(report);
        }
        foreach (var row in list.Reports)
            reports.Add(CreateUnit(row, ReportSource.Kept));
        ExtendUnread(reports.Where(report => !knownReports.Contains(report.mstrBrrColUid)));
        API.Event.Send(EventDefine.Reports_Received);
    }

    void OnKept(string uid, bool isKept)
    {
        foreach (var report in Received)
            if (report.mstrBrrColUid == uid)
                report.IsKept = isKept;
        API.Event.Send(EventDefine.Report_Collected, VarStores.Of(uid, isKept));
        SendRequstSimpleReport(ReportSource.Kept);
    }

    void OnSubReports(EarlierFights fights)
    {
        // The earlier fights come from the same list as the last one.
        var source = GetBattleReportUnitByUID(fights.LastBattle)?.Source ?? ReportSource.Personal;
        var earlierFights = fights.Reports.ConvertAll(row => CreateUnit(row, source));
        for (var i = 0; i < earlierFights.Count; i++)
        {
            earlierFights[i].mIsFatherItem = false;
            earlierFights[i].mstrFatherBrrColUid = fights.LastBattle;
            earlierFights[i].subItemIndex = earlierFights.Count - 1 - i;
        }
        mSubReportDicByFatherUID[fights.LastBattle] = earlierFights;
        API.Event.Send(EventDefine.SubReports_Received, VarStores.Of(fights.LastBattle));
    }

    static BattleReportUnit CreateUnit(ReportSummary summary, ReportSource source)
    {
        var row = new BaseReportData
        {
            battleTime = summary.Time,
            uID = summary.Battle,
            subType = summary.Side,
            posX = (short)summary.X,
            posY = (short)summary.Y,
            resultType = summary.Result,
            isRead = (short)(summary.IsRead ? 1 : 0),
            isCollect = (short)(summary.IsKept ? 1 : 0),
            attackResult = summary.AttackResult,
            subItemNums = (short)(summary.Fights - 1),
            flowId = (short)summary.Series,
            unitStr = summary.Text,
        };
        var unit = row.ReportUnitData;
        unit.mBrrSourceType = (int)source;
        return unit;
    }

    protected override void OnChange(RecordMode mode, BaseReportData? item)
    {
        API.Event.Send(EventDefine.Reports_Received);
        if (
            mode != RecordMode.ADD
            || item is null
            || GameTime.GetServerTimestamp - item.battleTime > MaxNewReportSeconds
        )
            return;
        var report = item.ReportUnitData;
        report.mWinCount = Rows.Count(other => other.flowId == item.flowId && other.resultType == FightResultType.Win);
        // Some challenges consist of several fights. One window shows all of their results.
        if (
            report.mFlowId != lastShownAttempt
            && report.challengeType is ChallengeType.CHALLENGE_FORMATION_NEW or ChallengeType.CHALLENGE_FORMATION_RANK
            && API.Scene.CurSceneType == SceneType.MainCityScene
            && !API.UIService.StateRunning<BattleReportPanelService>()
            && !API.UIService.StateRunning<BattleOverViewPanelService>()
        )
        {
            lastShownAttempt = report.mFlowId;
            API.UIService.Open<BattleDemoPanelService>(
                new BattleDemoPanelService.Arguments(report.mFlowId, report.challengeType)
            );
        }
        if (API.Scene.CurSceneType == SceneType.MainScene)
            API.UIService.Running<MainPanelService>()?.ShowLastReport(report);
    }

    // ---------- not in use

    public List<BattleReportUnit> GetReportUnitDataByFlowID(int flowID) => Record.GetUnitDataByFlowId(flowID);
}
