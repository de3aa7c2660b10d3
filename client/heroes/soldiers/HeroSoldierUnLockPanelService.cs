namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for unlocking soldiers from a hero's card. Open it with <see cref="SoldiersOfHero"/>.
/// </summary>
public sealed class HeroSoldierUnLockPanelService : WindowService<HeroSoldierUnLockPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(HeroAnswers.SC_SUB_MSG_SOLDIER_UNLOCK, () => API.UIService.Close(this));
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSoldierUnLockPanel panel) =>
        panel.On<General, int>(HeroSoldierUnLockPanel.SOLDIER_UNLOCK, static (hero, soldiers) =>
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER,
                new SoldierOrder { Hero = hero.strUID, LevelType = soldiers }
            )
        );
}
