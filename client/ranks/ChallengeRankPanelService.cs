namespace Ordovan.GameLogic.Service;

/// <summary>The window with the ranking of the hero challenge.</summary>
public sealed class ChallengeRankPanelService : WindowService<ChallengeRankPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.OnReceiveRankChange, e => Shown?.ShowMySelfRank(e.data));
        Request(() => Shown?.Refresh());
        Follow(RolePropertyManager.GERNALCHALLENGLEVEL, () => Shown?.Refresh());
    }

    protected override void OnPanel(ChallengeRankPanel panel) =>
        panel.On(ChallengeRankPanel.CLICK_SHOWPERSONAL, static data =>
            API.UIService.Open<RoleInfoPanelService>(
                VarStores.Of((int)RoleInfoPanelService.SourceType.FromRank, data.GetString(0))
            )
        );
}
