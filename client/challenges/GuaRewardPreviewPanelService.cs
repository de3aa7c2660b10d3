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
        Request(static () => Send(0));
        Listen(EventDefine.ServiceState_Change, e =>
        {
            if (e.data?.GetString(0)?.Contains("FullRewardPanel", StringComparison.Ordinal) == true && e.data.GetInt(1) == ServiceBaseManager.Running)
                API.UIService.Close(this);
        });
    }

    protected override void OnPanel(GuaRewardPreviewPanel panel)
    {
        panel.AddEventListener(GuaRewardPreviewPanel.Take, static _ => Send(GuaFightDataSvr.CS_ONLINE_REWARD_GET_REWARD));
    }

    protected override void OnShown(GuaRewardPreviewPanel panel) => UpdateUI();

    void UpdateUI() => Shown?.UpdateUI(found.Data);

    static void Send(int order) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_BATTLE_FIELD, VarStores.Of(order));
}
