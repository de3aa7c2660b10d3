namespace Ordovan.GameLogic.Service;

/// <summary>One battle in full. The arguments are where the player came from, and the report.</summary>
public sealed class BattleOverViewPanelService : WindowService<BattleReporOverViewPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetObject(1) is not BattleReportUnit report) return;
        Listen(EventDefine.ReportDetail_Received, e =>
        {
            if (e.data?.GetObject(0) is BattleReportDetail detail && detail.mstrBrrColUid == report.mstrBrrColUid) Shown?.ShowDetail(detail);
        });
        Request(() => API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(report.mstrBrrColUid));
    }

    protected override void OnPanel(BattleReporOverViewPanel panel)
    {
        panel.On(BattleReporOverViewPanel.GoThere, data =>
        {
            API.UIService.Close<BattleReportPanelService>();
            API.UIService.Close(this);
            API.GoToTools.GoToTile(data.GetInt(0), data.GetInt(1));
        });
        panel.On<BattleReportDetail>(BattleReporOverViewPanel.CLICK_MOVIE, detail =>
        {
            if (detail.BattleUnitdata is not { } report) return;
            var camera = API.Camera.MainCityCamera?.Owner.Get<RtsCamera>()?.LookAt ?? default;
            API.CommonUI.GotoBattleScene(FightSceneService.Request(detail, report, FightTurnSceneData.ReportFrom.BattleOver, MainCitySceneService.Shown?.CityUID ?? "", camera));
        });
    }
}
