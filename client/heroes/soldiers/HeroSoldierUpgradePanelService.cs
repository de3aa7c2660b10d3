/*
 * Sends the panel's training order to the server. When the answer arrives, the window, if one is
 * shown, plays the effect and refreshes, so that it can go on to the next level.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for training soldiers.</summary>
public sealed class HeroSoldierUpgradePanelService : HeroSoldierService<HeroSoldierUpgradePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        Receive(HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP, () =>
        {
            Shown?.PlayEffect();
            Shown?.Refresh();
        });
    }

    protected override void OnPanel(HeroSoldierUpgradePanel panel) =>
        panel.On<TrainSoldiers>(HeroSoldierUpgradePanel.SOLDIER_UPGRADE, static order =>
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP, order)
        );
}
