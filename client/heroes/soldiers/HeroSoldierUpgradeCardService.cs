namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for letting another hero train soldiers in place of manuals. That hero then leaves the player. Open it
/// with <see cref="SoldiersOfHero"/>.
/// </summary>
public sealed class HeroSoldierUpgradeCardService : WindowService<HeroSoldierUpgradeCardPanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());

    protected override void OnPanel(HeroSoldierUpgradeCardPanel panel) =>
        panel.On<LetHeroTeach>(HeroSoldierUpgradeCardPanel.CLICK_SURE, order =>
        {
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP, order);
            API.UIService.Close(this);
        });
}
