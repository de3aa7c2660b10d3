/*
 * Connects the two records of the formation challenge, progress and guards, with the window. A
 * change of either record leads to Refresh, which fills the window again or closes it.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for the details of the formation challenge.</summary>
public sealed class NewChallengePanelService : WindowService<NewChallengePanel>
{
    readonly NewFormationChallengeRecord challenges = new();
    readonly NewFormationChallengeGuardRecord guards = new();

    NewFormationChallengeData? Today => challenges.GetNewFormationChallengeData(ChallengeType.CHALLENGE_FORMATION_NEW);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(challenges, Refresh);
        Keep(guards, Refresh);
    }

    protected override void OnPanel(NewChallengePanel panel)
    {
        panel.On(NewChallengePanel.Attack, () =>
        {
            // The window closes only if TryChooseArmy returns true; otherwise it stays open for
            // another attempt.
            if (
                Today is { } today
                && ChallengeDataService.TryChooseArmy(today, ChallengeDataService.CreateNextArmy(today, guards))
            )
                API.UIService.Close(this);
        });
    }

    protected override void OnShown(NewChallengePanel panel) => Refresh();

    /// <summary>
    /// Does nothing until there is a progress row. NextGuard is null for an empty guard list too,
    /// so the count keeps the window open until guards have arrived.
    /// </summary>
    void Refresh()
    {
        if (Today is not { } today)
            return;
        // The last camp can be defeated while the window is open.
        if (guards.NextGuard is null && guards.Data.Count > 0)
            API.UIService.Close(this);
        else
            Shown?.Fill(today, ChallengeDataService.CreateNextArmy(today, guards));
    }
}
