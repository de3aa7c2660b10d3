namespace Ordovan.GameLogic.Service;

/// <summary>The player's battle reports, and those that his alliance or a chat lets him see. On the world map a new one is shown at once.</summary>
public sealed class BattleReportDataService : RecordService<ReportPersonallyRec, BaseReportData>
{
    /// <summary>Where a report comes from. The server knows whose battle it is by that.</summary>
    public const int Personal = 0, Alliance = 1, Chat = 3;

    const int FreshSeconds = 3, Most = 50, AllKinds = 0;
    /// <summary>What the client asks for, and what the server answers.</summary>
    const int List = 1, Detail = 2, ReadAll = 3, Collect = 4, SharedDetail = 6;

    readonly Dictionary<string, BattleReportDetail> mDetailDic = [];
    readonly List<BattleReportUnit> mAlliance_ReportList = [];

    public ReportPersonallyRec reportPersonallyRecord => Kept;
    /// <summary>Of other members, the latest first.</summary>
    public IReadOnlyList<BattleReportUnit> AllianceReports => mAlliance_ReportList;

    public BattleReportUnit? GetBattleReportUnitByUID(string battleUID) =>
        Kept.GetUnitDataByBattleUID(battleUID) ?? mAlliance_ReportList.Find(report => report.mstrBrrColUid == battleUID);
    public List<BattleReportUnit> GetReportUnitDataByFlowID(int flowID) => Kept.GetUnitDataByFlowId(flowID);

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, OnReport);
        AtEnd(mDetailDic.Clear);
        AtEnd(mAlliance_ReportList.Clear);
        return true;
    }

    /// <summary>Asks for the battles of the alliance; Reports_Received tells when they are there.</summary>
    public void SendRequstSimpleReport() => Send(List, Alliance, AllKinds, 0, Most);
    public void SendReportRead() => Send(ReadAll);
    /// <summary>Keeps one of the player's own reports, or no longer. Its row tells what came of it.</summary>
    public void SendReportCollect(BattleReportUnit report) => Send(Collect, report.mstrBrrColUid, report.mBrrSourceType);

    /// <summary>The answer comes as ReportDetail_Received, at once for a battle that was asked for before.</summary>
    public bool SendRequstReportDetail(BattleReportUnit report)
    {
        var uid = report.mstrBrrColUid;
        if (uid.Length == 0) return false;
        if (mDetailDic.TryGetValue(uid, out var known)) Tell(known);
        else if (report.mBrrSourceType == Chat) Send(Detail, Chat, uid, report.playerID);
        else Send(Detail, report.mBrrSourceType, uid);
        return true;
    }

    /// <summary>For one of the player's own battles.</summary>
    public bool SendRequstReportDetail(string battleUID) => SendRequstReportDetail(GetBattleReportUnitByUID(battleUID) ?? new() { mstrBrrColUid = battleUID });

    static void Send(params ReadOnlySpan<object> values) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, VarStores.Of(values));

    static void Tell(BattleReportDetail detail) => API.Event.Send(EventDefine.ReportDetail_Received, VarStores.Of(detail));

    void OnReport(VarStore args)
    {
        args.Position = 3;
        switch (args.GetInt(2))
        {
            case List: OnList(args); break;
            case Detail when args.GetCount() > 7: OnDetail(new(args.GetString(7), args.GetWideStr(3), args.GetString(4), args.GetString(5), args.GetString(6))); break;
            case SharedDetail:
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
        var (source, _, count) = (args.GetInt(), args.GetInt(), args.GetInt());
        if (source != Alliance) return;
        mAlliance_ReportList.Clear();
        for (var i = 0; i < Math.Min(count, Most); i++)
        {
            var report = Read(args, source);
            report.mPlayerName = args.GetWideStr();
            mAlliance_ReportList.Add(report);
        }
        API.Event.Send(EventDefine.Reports_Received);
    }

    static BattleReportUnit Read(VarStore args, int source)
    {
        var row = new BaseReportData
        {
            battleTime = args.GetInt64(), uID = args.GetString(), subType = (ShowAttack)args.GetInt(), posX = (short)args.GetInt(), posY = (short)args.GetInt(),
            resultType = (FightResultType)args.GetInt(), isRead = (short)args.GetInt(), isCollect = (short)args.GetInt(), attackResult = (AttackResult)args.GetInt(),
            subItemNums = (short)(args.GetInt() - 1), flowId = (short)args.GetInt(), unitStr = args.GetWideStr(),
        };
        row.ReportUnitData.mBrrSourceType = source;
        return row.ReportUnitData;
    }

    protected override void OnChange(RecordMode mode, BaseReportData? item)
    {
        if (mode != RecordMode.ADD || item is null || GameTime.GetServerTimestamp - item.battleTime > FreshSeconds) return;
        var report = item.ReportUnitData;
        report.mWinCount = Rows.Count(other => other.flowId == item.flowId && other.resultType == FightResultType.Win);
        // Some drills are several fights, which are told together.
        if (report.challengeType is ChallengeType.CHALLENGE_FORMATION_NEW or ChallengeType.CHALLENGE_FORMATION_RANK && API.Scene.CurSceneType == SceneType.MainCityScene
            && !API.UIService.StateRunning<BattleReportPanelService>() && !API.UIService.StateRunning<BattleOverViewPanelService>() && !API.UIService.StateRunning<BattleDemoPanelService>())
            API.UIService.Open<BattleDemoPanelService>(VarStores.Of(report.mFlowId, (int)report.challengeType));
        if (API.Scene.CurSceneType == SceneType.MainScene) API.UIService.Running<MainPanelService>()?.ShowLastReport(report);
    }
}
