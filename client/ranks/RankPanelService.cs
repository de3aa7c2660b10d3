/*
 * Refreshes the rankings panel, passes it the server's answers about the player's own rank and
 * row, and opens other windows when rows are clicked.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window with the rankings of players and alliances.</summary>
public sealed class RankPanelService : WindowService<RankPanel>
{
    /// <summary>Whether the window opens with the rankings of alliances.</summary>
    public sealed record Arguments(bool ShowsAlliances);

    protected override void OnStart(VarStore? varStore)
    {
        // Answers with whole pages arrive here too, but ShowMySelfRank ignores them, because each
        // RankData listens for its own pages.
        RankAnswer.Listen(Subscriptions, answer => Shown?.ShowMySelfRank(answer));
        Request(() => Shown?.Refresh());
    }

    protected override void OnPanel(RankPanel panel)
    {
        panel.On<string>(RankPanel.CLICK_SHOWPERSONAL, static player =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, player)
            )
        );
        panel.On<string>(RankPanel.CLICK_SHOWALLIANCE, static alliance =>
        {
            if (API.DataService.Running<AllianceService>() is not { } alliances)
                return;
            // The click carries only a name, so the player's own alliance is recognised by
            // comparing names.
            if (alliance == API.Role.GuildName)
                alliances.OpenWindow();
            else
                alliances.OpenDetails(alliance);
        });
    }
}
