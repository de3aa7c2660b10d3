using OpenType = Ordovan.GameLogic.UI.FightTurnSceneData.OpenType;
using ReportFrom = Ordovan.GameLogic.UI.FightTurnSceneData.ReportFrom;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that shows how a battle ended. When the player closes the window, it opens the report or returns to where
/// the player came from.
/// </summary>
public sealed class BattleResultPanelService : WindowService<BattleResultPanel>
{
    FightTurnSceneData? mFightTurnSceneData;
    BattleReportUnit? mSelectUnitdata;

    protected override void OnStart(VarStore? varStore)
    {
        mFightTurnSceneData = varStore?.GetObject(0) as FightTurnSceneData;
        mSelectUnitdata = varStore?.GetObject(1) as BattleReportUnit;
    }

    protected override void OnPanel(BattleResultPanel panel) =>
        panel.On<BattleReportUnit>(BattleResultPanel.NextStage, report =>
        {
            API.UIService.Close(this);
            if (API.DataService.Running<ChallengeDataService>()?.GoOn(report) == true)
                FightSceneService.AwaitNextStage(mFightTurnSceneData);
            else
                FightTurnSceneData.LeaveFight(mFightTurnSceneData);
        });

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        API.Event.Send(EventDefine.Fight_Result_Close);
        var next = mFightTurnSceneData is { mReportFrom: not ReportFrom.ArenaBattle, mOpenType: var open }
            ? open
            : OpenType.None;
        // Don't open the report during the tutorial, which shows the player something else now.
        if (next == OpenType.OverView && API.DataService.Running<GuideDataService>()?.HasGuide() == true)
            next = OpenType.None;
        var values = VarStores.Of(mFightTurnSceneData, mSelectUnitdata);
        if (next == OpenType.OverView && mSelectUnitdata is not null)
            API.UIService.Open<BattleOverViewPanelService>(values);
        else if (next is OpenType.ReportPanel or OpenType.FormationChallenge)
            API.UIService.Open<BattleReportPanelService>(values);
        else
            FightTurnSceneData.LeaveFight(mFightTurnSceneData);
    }

    public override bool Reset() => true;
}
