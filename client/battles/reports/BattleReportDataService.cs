namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's battle reports, those that he keeps, and those that his alliance or a chat lets him see. A march that fights several armies
/// in a row is one report, which can be unfolded. On the world map a new one is shown at once.
/// </summary>
public sealed class BattleReportDataService : RecordService<ReportPersonallyRec, BaseReportData>
{
    /// <summary>Where a report comes from. The server knows whose battle it is by that.</summary>
    public const int Personal = 0, Alliance = 1, Collected = 2, Chat = 3;

    const int FreshSeconds = 3, UsualMost = 50, AllKinds = 0;

    /// <summary>As many as the server keeps.</summary>
    static int Most => Tolerant.Int(API.Text.GetGameConfigString("CSReportCountMax")) is > 0 and var most ? most : UsualMost;

    readonly Dictionary<string, BattleReportDetail> mDetailDic = [];
    readonly List<BattleReportUnit> mAlliance_ReportList = [], mCollect_ReportList = [];
    /// <summary>The earlier fights of a march, by the report of its last.</summary>
    readonly Dictionary<string, List<BattleReportUnit>> mSubReportDicByFatherUID = [];
    /// <summary>The marches whose fights are listed one by one.</summary>
    readonly HashSet<string> unfolded = [];
    string mSelectReportUid = "";
    /// <summary>The drill that was told last, by the number that its reports share.</summary>
    int? told;

    public ReportPersonallyRec reportPersonallyRecord => Kept;

    public BattleReportUnit? GetBattleReportUnitByUID(string battleUID) =>
        Kept.GetUnitDataByBattleUID(battleUID) ?? Received.FirstOrDefault(report => report.mstrBrrColUid == battleUID);

    /// <summary>What came in lists, and not as one of the player's records.</summary>
    IEnumerable<BattleReportUnit> Received =>
        mCollect_ReportList.Concat(mAlliance_ReportList).Concat(mSubReportDicByFatherUID.Values.SelectMany(static reports => reports));
    public List<BattleReportUnit> GetReportUnitDataByFlowID(int flowID) => Kept.GetUnitDataByFlowId(flowID);

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, OnReport);
        // Another alliance has fought other battles.
        Follow(RolePropertyManager.GUILDNAME, mAlliance_ReportList.Clear);
        AtEnd(mDetailDic.Clear);
        AtEnd(mAlliance_ReportList.Clear);
        AtEnd(mCollect_ReportList.Clear);
        AtEnd(mSubReportDicByFatherUID.Clear);
        return true;
    }

    /// <summary>Asks for the battles of the alliance, or for those that the player keeps; Reports_Received tells when they are there.</summary>
    public void SendRequstSimpleReport(int reportType) => Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS, reportType, AllKinds, 0, Most);
    public void SendReportRead() => Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL);

    /// <summary>Keeps a report, or no longer. Report_Collected tells what came of it.</summary>
    public void SendReportCollect(BattleReportUnit report)
    {
        mSelectReportUid = report.mstrBrrColUid;
        Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, report.mstrBrrColUid, report.mBrrSourceType);
    }

    // ---------- lists

    /// <summary>The latest first, and below each march that is unfolded its earlier fights.</summary>
    /// <param name="attackType">0 for all, or by how the battle began.</param>
    public List<BattleReportUnit> GetReports(int reportType, int attackType)
    {
        IEnumerable<BattleReportUnit> all = reportType switch
        {
            Alliance => mAlliance_ReportList,
            Collected => mCollect_ReportList,
            // The record has its latest row last, and several fights may share a second.
            _ => Rows.Select(static row => row.ReportUnitData).Reverse(),
        };
        var shown = new List<BattleReportUnit>();
        foreach (var report in all.Where(report => attackType == AllKinds || (int)report.mBrrColSubType == attackType - 1)
            .OrderByDescending(static report => report.mBrrColDate))
        {
            report.mItemArrowState = GetReportArrowState(report);
            shown.Add(report);
            if (report.mItemArrowState == BattleReportArrowState.AlreadyGetServerInfo) shown.AddRange(GetSubReports(report));
        }
        return shown;
    }

    BattleReportArrowState GetReportArrowState(BattleReportUnit report) => report.mSubItemNums < 1 ? BattleReportArrowState.None
        : unfolded.Contains(report.mstrBrrColUid) ? BattleReportArrowState.AlreadyGetServerInfo : BattleReportArrowState.ClickShowSubItem;

    /// <summary>Folds a march, or unfolds it.</summary>
    public void SwitchArrowState(BattleReportUnit report)
    {
        if (!unfolded.Remove(report.mstrBrrColUid)) unfolded.Add(report.mstrBrrColUid);
    }

    /// <summary>The latest news needs no tap.</summary>
    public void ExtendUnread()
    {
        if (Rows.Where(static row => row.isRead == 0).MaxBy(static row => row.battleTime) is { subItemNums: > 0 } news) unfolded.Add(news.uID);
    }

    void ExtendUnread(IEnumerable<BattleReportUnit> reports)
    {
        if (reports.Where(static report => report.mBrrColIsRead == 0).MaxBy(static report => report.mBrrColDate) is { mSubItemNums: > 0 } news)
            unfolded.Add(news.mstrBrrColUid);
    }

    public void ClearAllExtendState() => unfolded.Clear();

    /// <summary>Empty until they are there, which SubReports_Received tells.</summary>
    List<BattleReportUnit> GetSubReports(BattleReportUnit parent)
    {
        if (mSubReportDicByFatherUID.TryGetValue(parent.mstrBrrColUid, out var known)) return known;
        Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_OVERLAY, parent.mBrrSourceType, parent.mstrBrrColUid);
        return mSubReportDicByFatherUID[parent.mstrBrrColUid] = [];
    }

    // ---------- one of them in full

    /// <summary>The answer comes as ReportDetail_Received, at once for a battle that was asked for before.</summary>
    public bool SendRequstReportDetail(BattleReportUnit report)
    {
        var uid = report.mstrBrrColUid;
        if (uid.Length == 0) return false;
        if (mDetailDic.TryGetValue(uid, out var known)) Tell(known);
        else if (report.mBrrSourceType == Chat) Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, Chat, uid, report.playerID);
        else Helper.Net.Send(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, report.mBrrSourceType, uid);
        return true;
    }

    /// <summary>For one of the player's own battles.</summary>
    public bool SendRequstReportDetail(string battleUID) => SendRequstReportDetail(GetBattleReportUnitByUID(battleUID) ?? new() { mstrBrrColUid = battleUID });

    static void Tell(BattleReportDetail detail) => API.Event.Send(EventDefine.ReportDetail_Received, VarStores.Of(detail));

    void OnReport(VarStore args)
    {
        args.Position = 3;
        var what = (SCSubMsgReport)args.GetInt(2);
        switch (what)
        {
            case SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS: OnList(args); break;
            case SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT or SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT:
                OnCollected(args.GetCount() > 3 ? args.GetString(3) : mSelectReportUid, what == SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT);
                break;
            case SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_OVERLAY: OnSubReports(args); break;
            case SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO when args.GetCount() > 7:
                OnDetail(new(args.GetString(7), args.GetWideStr(3), args.GetString(4), args.GetString(5), args.GetString(6)));
                break;
            case SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT:
                var shared = Read(args, Chat);
                OnDetail(new(shared.mstrBrrColUid, args.GetWideStr(), args.GetString(), args.GetString(), args.GetString()) { BattleUnitdata = shared });
                break;
        }
    }

    void OnDetail(BattleReportDetail detail)
    {
        mDetailDic[detail.mstrBrrColUid] = detail;
        Tell(detail);
    }

    void OnList(VarStore args)
    {
        var (source, _, count) = (args.GetInt(), args.GetInt(), Math.Min(args.GetInt(), Most));
        if (source is not (Alliance or Collected)) return;
        var reports = source == Alliance ? mAlliance_ReportList : mCollect_ReportList;
        // What the player folded stays folded when the list comes again.
        var seen = Received.Select(static report => report.mstrBrrColUid).ToHashSet();
        reports.Clear();
        for (var i = 0; i < count; i++)
        {
            var report = Read(args, source);
            if (source == Alliance) report.mPlayerName = args.GetWideStr();
            reports.Add(report);
        }
        ExtendUnread(reports.Where(report => !seen.Contains(report.mstrBrrColUid)));
        API.Event.Send(EventDefine.Reports_Received);
    }

    void OnCollected(string uid, bool collected)
    {
        foreach (var report in Received) if (report.mstrBrrColUid == uid) report.mBrrColIsCollect = collected ? 1 : 0;
        API.Event.Send(EventDefine.Report_Collected, VarStores.Of(uid, collected));
        SendRequstSimpleReport(Collected);
    }

    void OnSubReports(VarStore args)
    {
        var (count, parent) = (Math.Min(args.GetInt(), Most), args.GetString());
        // Who may read the last fight may read those before it.
        var source = GetBattleReportUnitByUID(parent)?.mBrrSourceType ?? Personal;
        var earlier = mSubReportDicByFatherUID[parent] = [];
        for (var i = 0; i < count; i++)
        {
            var report = Read(args, source);
            (report.mIsFatherItem, report.mstrFatherBrrColUid, report.subItemIndex) = (false, parent, count - 1 - i);
            earlier.Add(report);
        }
        API.Event.Send(EventDefine.SubReports_Received, VarStores.Of(parent));
    }

    static BattleReportUnit Read(VarStore args, int source)
    {
        var row = new BaseReportData
        {
            battleTime = args.GetInt64(), uID = args.GetString(), subType = (ShowAttack)args.GetInt(), posX = (short)args.GetInt(), posY = (short)args.GetInt(),
            resultType = (FightResultType)args.GetInt(), isRead = (short)args.GetInt(), isCollect = (short)args.GetInt(),
            attackResult = (AttackResult)args.GetInt(),
            subItemNums = (short)(args.GetInt() - 1), flowId = (short)args.GetInt(), unitStr = args.GetWideStr(),
        };
        row.ReportUnitData.mBrrSourceType = source;
        return row.ReportUnitData;
    }

    protected override void OnChange(RecordMode mode, BaseReportData? item)
    {
        API.Event.Send(EventDefine.Reports_Received);
        if (mode != RecordMode.ADD || item is null || GameTime.GetServerTimestamp - item.battleTime > FreshSeconds) return;
        var report = item.ReportUnitData;
        report.mWinCount = Rows.Count(other => other.flowId == item.flowId && other.resultType == FightResultType.Win);
        // Some drills are several fights, which are told together.
        if (report.mFlowId != told && report.challengeType is ChallengeType.CHALLENGE_FORMATION_NEW or ChallengeType.CHALLENGE_FORMATION_RANK
            && API.Scene.CurSceneType == SceneType.MainCityScene
            && !API.UIService.StateRunning<BattleReportPanelService>() && !API.UIService.StateRunning<BattleOverViewPanelService>())
        {
            told = report.mFlowId;
            API.UIService.Open<BattleDemoPanelService>(VarStores.Of(report.mFlowId, (int)report.challengeType));
        }
        if (API.Scene.CurSceneType == SceneType.MainScene) API.UIService.Running<MainPanelService>()?.ShowLastReport(report);
    }
}
