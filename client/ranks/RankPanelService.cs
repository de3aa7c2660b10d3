namespace Ordovan.GameLogic.Service;

/// <summary>The window with the rankings of players and alliances.</summary>
public sealed class RankPanelService : WindowService<RankPanel>
{
    /// <summary>Starts the window. If the first argument is 1, it opens with the alliances.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.OnReceiveRankChange, e => Shown?.ShowMySelfRank(e.data));
        Request(() => Shown?.Refresh());
    }

    protected override void OnPanel(RankPanel panel)
    {
        panel.On(RankPanel.CLICK_SHOWPERSONAL, static data =>
            API.UIService.Open<RoleInfoPanelService>(
                VarStores.Of((int)RoleInfoPanelService.SourceType.FromRank, data.GetString(0))
            )
        );
        panel.On(RankPanel.CLICK_SHOWALLIANCE, static data =>
        {
            if (API.DataService.Running<AllianceService>() is not { } alliances)
                return;
            if (data.GetString(0) == API.Role.GuildName)
                alliances.LaunchPanelService(false);
            else
                alliances.Look(data.GetString(0));
        });
    }
}
