namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for evolving a hero. The argument is the configuration of the evolution, or the card that it needs.
/// </summary>
public sealed class HeroEvoPanelService : WindowService<HeroEvoPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION, _ => API.UIService.Close(this));
        FollowHero(() => Shown?.Hero, () => Shown?.Refresh());
    }

    protected override void OnPanel(HeroEvoPanel panel) =>
        panel.On(HeroEvoPanel.SEND_CSMSG_EVO_HERO, static about =>
            Helper.Net.Send(
                (
                    (DHeroEvoInfo.EvoTypeEnum)about.GetInt(1) == DHeroEvoInfo.EvoTypeEnum.Evo1
                        ? HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION
                        : HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2
                ),
                about.GetString(0)
            )
        );
}
