using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>Adds a star to a hero, for a card of his own and money. It stays open for the next one.</summary>
public sealed class HeroCardAdvancePanelService : WindowService<HeroCardAdvancePanel>
{
    /// <summary>The player wanted a star: the window stays until the server has answered, and the hero thanks for it.</summary>
    bool waits;

    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, OnAnswer);
        // An answer is lost with the connection.
        Request(() => waits = false);
        AboutHero(() => Shown?.Hero, () =>
        {
            Shown?.Refresh();
            if (!waits) CloseAtLastStar();
        });
    }

    protected override void OnPanel(HeroCardAdvancePanel panel) => panel.On<General>(HeroCardAdvancePanel.SURE_ADVANCE, hero =>
    {
        waits = true;
        Helper.Net.Send(HeroOrders.CS_SUB_MSG_STAGE_UP, hero.strUID, panel.MaterialId, 1);
    });

    /// <summary>The hero has changed by now.</summary>
    void OnAnswer(VarStore args)
    {
        const int what = 2;
        if (args.GetInt(what) != (int)HeroAnswers.SC_SUB_MSG_STAGE_UP || Shown?.Hero is not { } hero) return;
        waits = false;
        API.UIService.Open<GetHeroCradPanelService>(VarStores.Of((int)HeroCardSouce.HeroUpgradeStage, hero));
        CloseAtLastStar();
    }

    void CloseAtLastStar()
    {
        if (Shown?.Hero is { } hero && hero.nStage >= hero.nColor) API.UIService.Close(this);
    }
}
