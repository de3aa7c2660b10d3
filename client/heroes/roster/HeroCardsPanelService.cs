namespace Ordovan.GameLogic.Service;

/// <summary>The player's heroes, cards and items.</summary>
public sealed class HeroCardsPanelService : WindowService<HeroCardsPanel>
{
    // The places where the window can be opened. Only the two scenes have a main screen, which is hidden in the
    // meantime.
    public const int FromWindow = -1;
    public const int FromWorld = 0;
    public const int FromCity = 1;

    /// <summary>The tab to show first, and where the window was opened from.</summary>
    /// <param name="From">The place where the window was opened: <see cref="FromWindow"/>, <see cref="FromWorld"/> or
    /// <see cref="FromCity"/>.</param>
    public sealed record Arguments(int From, HeroCardsPanel.TabType Tab = HeroCardsPanel.TabType.GENERALTAB);

    /// <summary>The place where the window was opened.</summary>
    int nOpenInCity;

    protected override void OnStart(VarStore? varStore)
    {
        nOpenInCity = varStore?.Get<Arguments>()?.From ?? FromWorld;
        if (nOpenInCity >= FromWorld)
            API.UIService.Stop<MainPanelService>();
        // Update the window once per frame only, because a reward changes many cards together.
        ListenToAll(
            OncePerFrame(() => Shown?.Refresh()),
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.MaterialInfoDataView_Change,
            EventDefine.CapitalRecord_Change
        );
    }

    protected override void OnPanel(HeroCardsPanel panel)
    {
        panel.On<MaterialCard>(HeroCardsPanel.OPEN_MATERIAL, static card =>
            API.UIService.Open<HeroCardMaterialPanelService>(card)
        );
        panel.On<NewHeroCardInfoPanelSvr.Arguments>(HeroCardsPanel.OPEN_HERO_CARD_INFO, OnOpenHeroCardInfo);
        panel.On<General>(HeroCardsPanel.OPEN_SOLDIER_INFO, OnOpenSoldier);
        panel.On<General>(HeroCardsPanel.ON_CLICK_MATITEM, OnClickMaterItem);
    }

    static void OnOpenHeroCardInfo(NewHeroCardInfoPanelSvr.Arguments page) =>
        API.UIService.Open<NewHeroCardInfoPanelSvr>(page);

    protected override void OnDestroy()
    {
        if (nOpenInCity >= FromWorld)
            API.UIService.Start<MainPanelService>();
    }

    static void OnOpenSoldier(General card) => HeroSoldierInfoPanelService.OpenFor(card.nSoldierLvType);

    static void OnClickMaterItem(General card)
    {
        if (card is MaterialCard item)
            API.UIService.Open<ItemUsePanelService>(new ItemUsePanelService.Arguments(item));
    }
}
