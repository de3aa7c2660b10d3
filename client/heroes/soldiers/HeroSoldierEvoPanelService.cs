using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>Promotes soldiers, and goes on with those that they have become.</summary>
public sealed class HeroSoldierEvoPanelService : HeroSoldierService<HeroSoldierEvoPanel>
{
    VarStore? about;

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        about = varStore?.Clone();
    }

    protected override void OnPanel(HeroSoldierEvoPanel panel) =>
        panel.On(HeroSoldierEvoPanel.SOLDIER_EVO, static data => Send(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, data));

    protected override void OnAnswer(HeroAnswers what)
    {
        if (what != HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION || about?.GetObject(0) is not General hero) return;
        var now = API.Serial.GetXmlSerializer<DSoldierEvoSer>()?.GetBySoldierLvType(about.GetInt(1))?.TargetSoldierLvType ?? 0;
        API.UIService.Close(this);
        API.UIService.Open<HeroSoldierUpgradePanelService>(VarStores.Of(hero, now, true));
    }
}
