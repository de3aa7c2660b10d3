namespace Ordovan.GameLogic.Service;

/// <summary>All battles that the player has fought lately. A tap on one tells the whole of it.</summary>
public sealed class BattleReportPanelService : WindowService<BattleReportPanel>
{
    readonly ReportPersonallyRec reports = new();
    FightTurnSceneData? mFightTurnSceneData;

    protected override void OnStart(VarStore? varStore)
    {
        mFightTurnSceneData = varStore?.GetObject(0) as FightTurnSceneData;
        Keep(reports, Fill);
    }

    protected override void OnPanel(BattleReportPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => Fill());
        panel.On<BattleReportUnit>(BattleReportPanel.CLICK_OPEN_OVERVIEW, report => API.UIService.Open<BattleOverViewPanelService>(VarStores.Of(mFightTurnSceneData, report)));
    }

    void Fill() => Shown?.Fill([.. reports.Data.Select(static row => row.ReportUnitData).OrderByDescending(static report => report.mBrrColDate)]);
}
