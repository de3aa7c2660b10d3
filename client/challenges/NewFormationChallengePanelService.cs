namespace Ordovan.GameLogic.Service;

/// <summary>
/// The formation challenge: an army of the city attacks one camp after the other, with a few tries per day.
/// </summary>
public sealed class NewFormationChallengePanelService : WindowService<NewFormationChallengePanel>
{
    readonly NewFormationChallengeRecord challenges = new();
    readonly NewFormationChallengeGuardRecord guards = new();

    NewFormationChallengeData? Today => challenges.GetNewFormationChallengeData(ChallengeType.CHALLENGE_FORMATION_NEW);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(challenges, Refresh);
        Keep(guards, Refresh);
        // Hide the controls while the player chooses an army, so that the camps stay visible. A window that has only
        // stopped can start again.
        Watch<ChooseArmyPanelService>(state =>
        {
            if (state != ServiceBaseManager.Stoped)
                Shown?.SetUIControlsShowState(isVisible: state == ServiceBaseManager.Destroied);
        });
    }

    protected override void OnPanel(NewFormationChallengePanel panel) =>
        panel.On(NewFormationChallengePanel.Attack, TryChallenge);

    protected override void OnShown(NewFormationChallengePanel panel) => Refresh();

    void Refresh()
    {
        if (Today is { } today)
            Shown?.ShowByRecordData(today, guards.Data);
    }

    /// <summary>Lets the player choose an army, which is then sent to the challenge.</summary>
    void TryChallenge()
    {
        if (Today is { } today)
            ChallengeDataService.TryChooseArmy(today, ChallengeDataService.CreateNextArmy(today, guards));
    }
}
