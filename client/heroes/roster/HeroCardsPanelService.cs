namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's heroes, cards and items. The arguments are where the window was opened from (0 for the world, 1 for the
/// city, a negative number for another window), and the tab to begin with.
/// </summary>
public sealed class HeroCardsPanelService : WindowService<HeroCardsPanel>
{
    public const int FromWorld = 0;
    public const int FromCity = 1;

    int nOpenInCity;
    bool refreshing;

    protected override void OnStart(VarStore? varStore)
    {
        nOpenInCity = varStore?.GetCount() > 0 ? varStore.GetInt(0) : FromWorld;
        if (nOpenInCity >= FromWorld)
            API.UIService.Stop<MainPanelService>();
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
    }

    protected override void OnPanel(HeroCardsPanel panel)
    {
        panel.On(HeroCardsPanel.OPEN_HERO_CARD_INFO, OnOpenHeroCardInfo);
        panel.On<General>(HeroCardsPanel.OPEN_SOLDIER_INFO, OnOpenSoldier);
        panel.On<General>(HeroCardsPanel.ON_CLICK_MATITEM, OnClickMaterItem);
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
            return false;
        if (nOpenInCity == FromCity)
            API.UIService.Start<MainPanelService>(VarStores.Of(FromCity));
        else if (nOpenInCity == FromWorld)
            API.UIService.Start<MainPanelService>();
        return true;
    }

    /// <summary>Updates the window once per frame only, because a reward changes many cards at once.</summary>
    void Refresh()
    {
        if (refreshing)
            return;
        refreshing = true;
        API.NextFrame.Add(1, _ =>
        {
            refreshing = false;
            Shown?.Refresh();
        });
    }

    static void OnOpenHeroCardInfo(VarStore data)
    {
        if (data.GetObject(0) is not General card)
            return;
        if (card is MaterialCard)
            API.UIService.Open<HeroCardMaterialPanelService>(data);
        else
            API.UIService.Open<NewHeroCardInfoPanelSvr>(data);
    }

    static void OnOpenSoldier(General card) =>
        API.UIService.Open<HeroSoldierInfoPanelService>(VarStores.Of(card.nSoldierLvType));

    static void OnClickMaterItem(General card) => API.UIService.Open<ItemUsePanelService>(VarStores.Of(card));
}
