/*
 * Reloads the shown ranking when the player's challenge level changes, hands rank answers to the
 * panel, and opens the role window for a clicked name.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window with the ranking of the hero challenge.</summary>
public sealed class ChallengeRankPanelService : WindowService<ChallengeRankPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        // Refresh asks for the player's own rank, whose answer arrives here, so this listener is
        // registered first.
        RankAnswer.Listen(Subscriptions, answer => Shown?.ShowMySelfRank(answer));
        Request(() => Shown?.Refresh());
        Follow(RolePropertyManager.GERNALCHALLENGLEVEL, () => Shown?.Refresh());
    }

    protected override void OnPanel(ChallengeRankPanel panel) =>
        panel.On<string>(ChallengeRankPanel.CLICK_SHOWPERSONAL, static player =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, player)
            )
        );
}
