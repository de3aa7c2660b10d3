namespace Ordovan.GameLogic.Service;

/// <summary>The service for promoting a hero's soldiers.</summary>
public sealed class HeroSoldierEvoPanelService : HeroSoldierService<HeroSoldierEvoPanel>
{
    protected override void OnPanel(HeroSoldierEvoPanel panel) =>
        panel.On(HeroSoldierEvoPanel.SOLDIER_EVO, static data => Send(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, data));

    protected override void OnAnswer(HeroAnswers what)
    {
        if (what == HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION)
            Shown?.Refresh();
    }
}
