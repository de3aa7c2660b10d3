using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for letting another hero train soldiers in place of manuals. That hero then leaves the player. The
/// arguments are the hero who leads the soldiers, and the soldiers.
/// </summary>
public sealed class HeroSoldierUpgradeCardService : WindowService<HeroSoldierUpgradeCardPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSoldierUpgradeCardPanel panel) =>
        panel.On(HeroSoldierUpgradeCardPanel.CLICK_SURE, data =>
        {
            if (data.GetObject(0) is General hero)
                Helper.Net.Send(
                    HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                    hero.strUID,
                    data.GetInt(1),
                    data.GetString(2)
                );
            API.UIService.Close(this);
        });
}
