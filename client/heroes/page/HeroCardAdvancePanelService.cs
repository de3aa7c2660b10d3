using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>Adds a star to a hero, for a card of his own and money. It stays open for the next one.</summary>
public sealed class HeroCardAdvancePanelService : WindowService<HeroCardAdvancePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, OnAnswer);
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroCardAdvancePanel panel) =>
        panel.On<General>(HeroCardAdvancePanel.SURE_ADVANCE, hero => Cultivate(CS_SUB_MSG.CS_SUB_MSG_STAGE_UP, hero, panel.MaterialId, 1));

    /// <summary>The hero has changed by now, and thanks the player.</summary>
    void OnAnswer(VarStore args)
    {
        const int what = 2;
        if (args.GetInt(what) != (int)CS_SUB_MSG.CS_SUB_MSG_STAGE_UP || Shown?.Hero is not { } hero) return;
        API.UIService.Open<GetHeroCradPanelService>(VarStores.Of((int)HeroCardSouce.HeroUpgradeStage, hero));
        if (hero.nStage >= hero.nColor) API.UIService.Close(this);
    }
}
