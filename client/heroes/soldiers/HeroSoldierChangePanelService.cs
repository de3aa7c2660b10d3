namespace Ordovan.GameLogic.Service;

/// <summary>The service for changing a hero's soldiers to others that the hero knows.</summary>
public sealed class HeroSoldierChangePanelService : HeroSoldierService<HeroSoldierChangePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        // The change becomes possible when the hero's army comes home.
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Shown?.Refresh());
        Receive(HeroAnswers.SC_SUB_SOLDIER_CHANGE, () => API.UIService.Close(this));
    }

    protected override void OnPanel(HeroSoldierChangePanel panel) =>
        panel.On<General, int>(HeroSoldierChangePanel.SOLDIER_CHANGE, static (hero, soldiers) =>
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER,
                new SoldierOrder { Hero = hero.strUID, LevelType = soldiers }
            )
        );
}
