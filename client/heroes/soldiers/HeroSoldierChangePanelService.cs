using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>Changes soldiers for others that the hero knows.</summary>
public sealed class HeroSoldierChangePanelService : HeroSoldierService<HeroSoldierChangePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        // He may come home meanwhile.
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSoldierChangePanel panel) =>
        panel.On(HeroSoldierChangePanel.SOLDIER_CHANGE, static data => Send(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, data));

    protected override void OnAnswer(HeroAnswers what)
    {
        if (what == HeroAnswers.SC_SUB_SOLDIER_CHANGE) API.UIService.Close(this);
    }
}
