namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that shows how a battle ended. Open it with the <see cref="FightSceneService.Playback"/>.
/// </summary>
public sealed partial class BattleResultPanelService : WindowService<BattleResultPanel>
{
    protected override void OnPanel(BattleResultPanel panel) =>
        panel.On<BattleReportUnit>(BattleResultPanel.NextStage, report =>
        {
            API.UIService.Close(this);
            if (API.DataService.Running<ChallengeDataService>()?.StartNextStage(report) == true)
                FightSceneService.AwaitNextStage();
            else
                FightSceneService.Leave();
        });

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        API.Event.Send(EventDefine.Fight_Result_Close);
        API.SceneService.Running<FightSceneService>()?.ShowReportsOrLeave();
    }

    // ---------- not in use

    /// <summary>Doesn't restart the window, because a battle that is played back doesn't need the server.</summary>
    public override bool Reset() => true;
}
