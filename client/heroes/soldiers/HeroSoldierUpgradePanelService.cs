using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for training soldiers. With an optional third argument, the window begins with the effect for a
/// promotion.
/// </summary>
public sealed class HeroSoldierUpgradePanelService : HeroSoldierService<HeroSoldierUpgradePanel>
{
    protected override void OnPanel(HeroSoldierUpgradePanel panel) =>
        panel.On(HeroSoldierUpgradePanel.SOLDIER_UPGRADE, static data =>
        {
            if (data.GetObject(0) is General hero)
                Helper.Net.Send(
                    HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                    hero.strUID,
                    data.GetInt(1),
                    data.GetString(2),
                    data.GetInt(3)
                );
        });

    protected override void OnAnswer(HeroAnswers what)
    {
        if (what != HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP)
            return;
        Shown?.PlayEffect();
        Shown?.Refresh();
    }
}
