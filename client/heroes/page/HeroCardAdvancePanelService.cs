namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for adding a star to a hero. This costs a star card of the hero and money. The window stays open for the
/// next star.
/// </summary>
public sealed class HeroCardAdvancePanelService : WindowService<HeroCardAdvancePanel>
{
    /// <summary>
    /// Whether the last order hasn't been answered yet. The window must stay open until then, because the answer shows
    /// the hero's thanks. A refusal leaves it true, which does no harm: the hero then still lacks a star.
    /// </summary>
    bool isWaiting;

    protected override void OnStart(VarStore? varStore)
    {
        Receive(HeroAnswers.SC_SUB_MSG_STAGE_UP, OnNewStar);
        // After a reconnect, the answer to an earlier order won't come any more.
        Request(() => isWaiting = false);
        FollowHero(
            () => Shown?.Hero,
            () =>
            {
                Shown?.Refresh();
                if (!isWaiting)
                    CloseAtLastStar();
            }
        );
    }

    protected override void OnPanel(HeroCardAdvancePanel panel) =>
        panel.On<General>(HeroCardAdvancePanel.SURE_ADVANCE, hero =>
        {
            isWaiting = true;
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_STAGE_UP,
                new AddStar { Hero = hero.strUID, Card = panel.MaterialId }
            );
        });

    /// <summary>Reveals the hero with the new star. The hero's data has already changed by then.</summary>
    void OnNewStar()
    {
        if (Shown?.Hero is not { } hero)
            return;
        isWaiting = false;
        GetHeroCradPanelService.Reveal(HeroCardSouce.HeroUpgradeStage, hero);
        CloseAtLastStar();
    }

    void CloseAtLastStar()
    {
        if (Shown?.Hero is { } hero && HeroLevels.HasAllStars(hero.nStage, hero.nColor))
            API.UIService.Close(this);
    }
}
