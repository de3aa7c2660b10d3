namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for teaching a hero to lead new soldiers, which costs money and a card. The server chooses the soldiers
/// at random.
/// </summary>
public sealed class SoldierLearnPanelService : WindowService<SoldierLearnPanel>
{
    /// <summary>Whether the new soldiers come in addition or in place of others.</summary>
    public enum LearnType
    {
        /// <summary>The new soldiers come in addition to the others.</summary>
        Learn = 0,

        /// <summary>The new soldiers replace others.</summary>
        Switch = 1,
    }

    /// <summary>
    /// The hero who is to learn, and whether the new soldiers come in addition or in place of others.
    /// </summary>
    /// <param name="Soldiers">For <see cref="LearnType.Learn"/>, soldiers of the subclass that the hero is to learn.
    /// For <see cref="LearnType.Switch"/>, the soldiers that the hero gives up.</param>
    public sealed record Arguments(LearnType Type, General Hero, int Soldiers);

    public static void OpenFor(General hero) =>
        API.UIService.Open<SoldierLearnPanelService>(
            new Arguments(
                LearnType.Learn,
                hero,
                HeroManager.Instance.GetHeroInfoByHeroId(hero.strID)?.SoldierLvType ?? hero.nSoldierLvType
            )
        );

    protected override void OnStart(VarStore? varStore)
    {
        // The window shows how many heroes have learned each type, and therefore needs the soldiers of all heroes.
        API.DataService.Running<HeroSoldierDataService>()?.QueryAllHeroSoldiersRecordData(bfilterRequery: true);
    }

    protected override void OnPanel(SoldierLearnPanel panel)
    {
        panel.On<General, int>(SoldierLearnPanel.OnClickLearnH, (hero, soldiers) =>
        {
            API.DataService.Running<HeroSoldierDataService>()?.Learn(hero, soldiers);
            API.UIService.Close(this);
        });
        panel.On<General, int>(SoldierLearnPanel.OnClickSwitchH, (hero, soldiers) =>
        {
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE,
                new SoldierOrder { Hero = hero.strUID, LevelType = soldiers }
            );
            API.UIService.Close(this);
        });
    }

    /// <summary>
    /// Asks the player about soldiers that the hero was offered. The hero's pages call this when the server answers,
    /// because the window for learning is already closed then.
    /// </summary>
    /// <param name="toReplace">The soldiers that the player wanted to replace. Other offers are ignored.</param>
    public static void AskAboutOffer(General hero, SoldierLvTypeInfo? toReplace, OfferedSoldiers offer)
    {
        if (offer.Hero == hero.strUID && toReplace is not null && offer.OldSoldiers == toReplace.SoldierLvType)
            API.UIService.Open<ConfirmChangeSoldierPanelService>(
                new ConfirmChangeSoldierPanelService.Arguments(
                    hero,
                    offer.OldSoldiers,
                    toReplace.Level,
                    offer.NewSoldiers
                )
            );
    }
}
