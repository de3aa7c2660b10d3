using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>The service for changing a hero's soldiers to others that the hero knows.</summary>
public sealed class HeroSoldierChangePanelService : HeroSoldierService<HeroSoldierChangePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        // The change becomes possible when the hero's army comes home.
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSoldierChangePanel panel) =>
        panel.On(HeroSoldierChangePanel.SOLDIER_CHANGE, static data =>
            Send(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, data)
        );

    protected override void OnAnswer(HeroAnswers what)
    {
        if (what == HeroAnswers.SC_SUB_SOLDIER_CHANGE)
            API.UIService.Close(this);
    }
}
