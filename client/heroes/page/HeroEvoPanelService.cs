/*
 * Closes the window when the server reports an evolution, refreshes it when the followed hero
 * changes, and sends the order that the panel raises.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for evolving a hero. Open it with the <see cref="DHeroEvoInfo"/> of the evolution.</summary>
public sealed class HeroEvoPanelService : WindowService<HeroEvoPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION, () => API.UIService.Close(this));
        FollowHero(() => Shown?.Hero, () => Shown?.Refresh());
    }

    /// <summary>
    /// The row's EvoType picks the message: Evo1 has its own, and any other value takes the second.
    /// The order names the hero by the HeroID of its old form.
    /// </summary>
    protected override void OnPanel(HeroEvoPanel panel) =>
        panel.On<DHeroEvoInfo>(HeroEvoPanel.SEND_CSMSG_EVO_HERO, static evolution =>
            Helper.Net.Send(
                evolution.EvoType == DHeroEvoInfo.EvoTypeEnum.Evo1
                    ? HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION
                    : HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2,
                evolution.HeroID
            )
        );
}
