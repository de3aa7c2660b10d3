/*
 * Sends a promotion order to the server when the panel raises SOLDIER_EVO, and refreshes the panel
 * when the answer arrives.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for promoting a hero's soldiers.</summary>
public sealed class HeroSoldierEvoPanelService : HeroSoldierService<HeroSoldierEvoPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        // The refresh runs the panel's Fill, which moves on to training once the hero has the
        // promoted soldiers.
        Receive(HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION, () => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSoldierEvoPanel panel) =>
        panel.On<General, int>(HeroSoldierEvoPanel.SOLDIER_EVO, static (hero, soldiers) =>
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION,
                new SoldierOrder { Hero = hero.strUID, LevelType = soldiers }
            )
        );
}
