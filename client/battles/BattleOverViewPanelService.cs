namespace Ordovan.GameLogic.Service;

/// <summary>One report. Its window is still to be made: until then the player watches the battle itself.</summary>
public sealed class BattleOverViewPanelService : BaseService
{
    const string Patience = "BattleOverView_Patience";
    const float PatientSeconds = 3;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        var from = (varStore?.GetObject(0) as FightTurnSceneData)?.mReportFrom ?? default;
        var uid = (varStore?.GetObject(1) as BattleReportUnit)?.mstrBrrColUid ?? "";
        Listen(EventDefine.ReportDetail_Received, e =>
        {
            if (e.data?.GetObject(0) is BattleReportDetail { BattleUnitdata: { } report } detail && detail.mstrBrrColUid == uid)
                API.CommonUI.GotoBattleScene(FightSceneService.Request(detail, report, from));
        });
        API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(uid);
        // The server may not know the battle any more.
        Helper.Timer.CreateNormalTimer(Patience, PatientSeconds, _ => API.UIService.Close(this));
        AtEnd(static () => Helper.Timer.DestroyTimer(Patience));
        return true;
    }
}
