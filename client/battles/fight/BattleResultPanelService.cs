using OpenType = Ordovan.GameLogic.UI.FightTurnSceneData.OpenType;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that shows how a battle ended. When the window closes, it opens the report or returns to where the player
/// came from.
/// </summary>
public sealed class BattleResultPanelService : WindowService<BattleResultPanel>
{
    /// <param name="WayBack">The way back from the battle, which the player takes after this window.</param>
    public sealed record Arguments(FightTurnSceneData WayBack, BattleReportUnit Report, BattleReportDetail Detail);

    Arguments? battle;

    /// <summary>The way back from the battle, which the player takes after this window.</summary>
    FightTurnSceneData? mFightTurnSceneData => battle?.WayBack;

    protected override void OnStart(VarStore? varStore) => battle = varStore?.Get<Arguments>();

    protected override void OnPanel(BattleResultPanel panel) =>
        panel.On<BattleReportUnit>(BattleResultPanel.NextStage, report =>
        {
            API.UIService.Close(this);
            if (API.DataService.Running<ChallengeDataService>()?.StartNextStage(report) == true)
                FightSceneService.AwaitNextStage(mFightTurnSceneData);
            else
                FightTurnSceneData.LeaveFight(mFightTurnSceneData);
        });

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        API.Event.Send(EventDefine.Fight_Result_Close);
        var next = mFightTurnSceneData?.mOpenType ?? OpenType.None;
        // Don't open the report during the tutorial, which shows the player something else now.
        if (next == OpenType.OverView && API.DataService.Running<GuideDataService>()?.HasGuide() == true)
            next = OpenType.None;
        if (next == OpenType.OverView && battle is not null)
            API.UIService.Open<BattleOverViewPanelService>(
                new BattleOverViewPanelService.Arguments(battle.WayBack, battle.Report)
            );
        else if (next is OpenType.ReportPanel or OpenType.FormationChallenge)
            API.UIService.Open<BattleReportPanelService>(
                new BattleReportPanelService.Arguments(mFightTurnSceneData, IsAfterBattle: true)
            );
        else
            FightTurnSceneData.LeaveFight(mFightTurnSceneData);
    }

    public override bool Reset() => true;
}
