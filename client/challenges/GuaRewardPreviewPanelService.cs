namespace Ordovan.GameLogic.Service;

/// <summary>What the heroes won while the player was away, for him to take.</summary>
public sealed class GuaRewardPreviewPanelService : WindowService<GuaRewardPreviewPanel>
{
    readonly BattleFieldGuaItemRecord found = new();
    readonly BattleFieldGuaHeroExpRecord learned = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(found, UpdateUI);
        Keep(learned, UpdateUI);
        Follow(RolePropertyManager.BATTLEFIELD_TOTALONLINETIME, UpdateUI);
        Request(() =>
        {
            // An order to take it may have been lost with the connection: all is still there then, and no record tells of a change.
            UpdateUI();
            Helper.Net.Send(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);
        });
        Listen(EventDefine.ServiceState_Change, e =>
        {
            if (e.data?.GetString(0)?.Contains("FullRewardPanel", StringComparison.Ordinal) == true && e.data.GetInt(1) == ServiceBaseManager.Running)
                API.UIService.Close(this);
        });
    }

    protected override void OnPanel(GuaRewardPreviewPanel panel)
    {
        panel.AddEventListener(GuaRewardPreviewPanel.Take, static _ => Helper.Net.Send(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD));
    }

    protected override void OnShown(GuaRewardPreviewPanel panel) => UpdateUI();

    void UpdateUI() => Shown?.UpdateUI(found.Data);
}
