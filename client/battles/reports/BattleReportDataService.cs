namespace Ordovan.GameLogic.Service;

/// <summary>The player's battle reports. On the world map a new one is shown at once.</summary>
public sealed class BattleReportDataService : RecordService<ReportPersonallyRec, BaseReportData>
{
    const int FreshSeconds = 3;
    const int Detail = 2, Personal = 0;

    readonly Dictionary<string, BattleReportDetail> mDetailDic = [];

    public ReportPersonallyRec reportPersonallyRecord => Kept;

    public BattleReportUnit? GetBattleReportUnitByUID(string battleUID) => Kept.GetUnitDataByBattleUID(battleUID);
    public List<BattleReportUnit> GetReportUnitDataByFlowID(int flowID) => Kept.GetUnitDataByFlowId(flowID);

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, OnReport);
        AtEnd(mDetailDic.Clear);
        return true;
    }

    /// <summary>The answer comes as ReportDetail_Received, at once for a battle that was asked for before.</summary>
    public bool SendRequstReportDetail(string battleUID)
    {
        if (battleUID.Length == 0) return false;
        if (mDetailDic.TryGetValue(battleUID, out var known)) API.Event.Send(EventDefine.ReportDetail_Received, VarStores.Of(known));
        else Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, VarStores.Of(Detail, Personal, battleUID));
        return true;
    }

    void OnReport(VarStore args)
    {
        if (args.GetCount() < 8 || args.GetInt(2) != Detail) return;
        var detail = new BattleReportDetail(args.GetString(7), args.GetWideStr(3), args.GetString(4), args.GetString(5), args.GetString(6));
        mDetailDic[detail.mstrBrrColUid] = detail;
        API.Event.Send(EventDefine.ReportDetail_Received, VarStores.Of(detail));
    }

    protected override void OnChange(RecordMode mode, BaseReportData? item)
    {
        if (mode != RecordMode.ADD || item is null || GameTime.GetServerTimestamp - item.battleTime > FreshSeconds) return;
        var report = item.ReportUnitData;
        report.mWinCount = Rows.Count(other => other.flowId == item.flowId && other.resultType == FightResultType.Win);
        if (API.Scene.CurSceneType == SceneType.MainScene) API.UIService.Running<MainPanelService>()?.ShowLastReport(report);
    }
}
