namespace Ordovan.GameLogic.Service;

/// <summary>The service of the fight's controls. It tells the battle scene which buttons the player pressed.</summary>
public sealed class FightMainPanelService : WindowService<FightMainPanel>
{
    /// <summary>The fight that is shown.</summary>
    public sealed record Arguments(BattleReportUnit? Fight);

    static readonly (int Button, EventDefine Event)[] buttonEvents =
    [
        (FightMainPanel.FightScene_StopWar, EventDefine.Fight_Stop),
        (FightMainPanel.FightScene_ShowTeamName, EventDefine.Fight_Change_ShowName),
        (FightMainPanel.FightScene_AddSpeed, EventDefine.Fight_Add_Speed),
        (FightMainPanel.FightScene_SlowSpeed, EventDefine.Fight_Slow_Speed),
        (FightMainPanel.FightScene_PauseWar, EventDefine.Fight_Pause),
    ];

    protected override void OnStart(VarStore? varStore) => API.UIService.Close<MainPanelService>();

    protected override void OnPanel(FightMainPanel panel)
    {
        foreach (var (button, eventId) in buttonEvents)
            panel.On(button, () =>
            {
                if (button == FightMainPanel.FightScene_PauseWar)
                    API.Setting.BattlePause = !API.Setting.BattlePause;
                API.Event.Send(eventId);
            });
    }

    /// <returns>False when the window isn't open. The battle then has to start without its intro.</returns>
    public bool BeginFight(BattleReportUnit report, Action begin)
    {
        Shown?.BeginFight(report, begin);
        return Shown is not null;
    }

    /// <summary>Shows or hides the controls, as the setting ShowBattleUI says.</summary>
    public void SwitchShow() => Shown?.SwitchShow();

    /// <summary>Shows how many seconds the battle has lasted.</summary>
    public void SetTimeCount(int time) => Shown?.SetTimeCount(time);

    public void ChangeTeamCount(int left, int right) => Shown?.ChangeTeamCount(left, right);

    public void SetSpeed(float speed) => Shown?.SetSpeed(speed);

    /// <summary>Resets the controls for a battle that starts from the beginning.</summary>
    public void Replay(BattleReportUnit? report) => Shown?.Reset(report);

    public void ShowResult() => Shown?.ShowResult();

    // ---------- not in use

    /// <summary>Doesn't restart the window, because a battle that is played back doesn't need the server.</summary>
    public override bool Reset() => true;
}
