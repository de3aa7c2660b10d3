namespace Ordovan.GameLogic.Service;

/// <summary>The service for collecting the idle rewards, which add up even while the player is away.</summary>
public sealed class GuaRewardPreviewPanelService : WindowService<GuaRewardPreviewPanel>
{
    readonly BattleFieldGuaItemRecord items = new();
    readonly BattleFieldGuaHeroExpRecord experience = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(items, UpdateUI);
        Keep(experience, UpdateUI);
        Follow(RolePropertyManager.BATTLEFIELD_TOTALONLINETIME, UpdateUI);
        Request(() =>
        {
            // After a reconnect, switch the button on again: the request to collect may have been lost, and then no
            // record changes.
            UpdateUI();
            GuaFightDataSvr.RequestItems();
        });
        Watch<FullRewardPanelService>(state =>
        {
            if (state == ServiceBaseManager.Running)
                API.UIService.Close(this);
        });
    }

    protected override void OnPanel(GuaRewardPreviewPanel panel)
    {
        panel.On(GuaRewardPreviewPanel.Take, static () =>
            Helper.Net.Send(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD)
        );
    }

    protected override void OnShown(GuaRewardPreviewPanel panel) => UpdateUI();

    void UpdateUI() => Shown?.UpdateUI(items.Data);
}
