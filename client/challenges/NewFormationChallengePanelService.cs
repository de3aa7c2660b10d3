namespace Ordovan.GameLogic.Service;

/// <summary>The formation challenge: an army of the city tries itself against a row of camps, a few times a day.</summary>
public sealed class NewFormationChallengePanelService : WindowService<NewFormationChallengePanel>
{
    readonly NewFormationChallengeRecord days = new();
    readonly NewFormationChallengeGuardRecord guards = new();

    NewFormationChallengeData? Today => days.GetNewFormationChallengeData(ChallengeDataService.CHALLENGE_FORMATION_NEW);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(days, Refresh);
        Keep(guards, Refresh);
        // While an army is chosen, the camps stay in sight.
        Listen(EventDefine.ServiceState_Change, e =>
        {
            if (e.data?.GetString(0)?.Contains("ChooseArmyPanel", StringComparison.Ordinal) != true) return;
            if (e.data.GetInt(1) is not ServiceBaseManager.Stoped and var state) Shown?.SetUIControlsShowState(state == ServiceBaseManager.Destroied);
        });
    }

    protected override void OnPanel(NewFormationChallengePanel panel) => panel.AddEventListener(NewFormationChallengePanel.Attack, _ => TryChallenge());

    protected override void OnShown(NewFormationChallengePanel panel) => Refresh();

    void Refresh()
    {
        if (Today is { } today) Shown?.ShowByRecordData(today, guards.Data);
    }

    void TryChallenge()
    {
        if (Today is not { } today) return;
        if (NewFormationChallengePanel.WhyNot(today) is { } reason) API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
        else ChallengeDataService.ChooseArmy(ChallengeDataService.CHALLENGE_FORMATION_NEW);
    }
}
