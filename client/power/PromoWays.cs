namespace Ordovan.GameLogic.Service;

/// <summary>
/// Opens the windows and places where players can increase a part of their power.
/// </summary>
static class PromoWays
{
    // Groups of land in the table of the land search.
    const int CreatureLand = 3;
    const int SoldierLand = 4;

    /// <summary>The id of the dialogue that leads to the arena's shop.</summary>
    const int ArenaShop = 20001;

    public static void Go(PromoWayEnum way)
    {
        switch (way)
        {
            case PromoWayEnum.HeroCardsPanel:
                API.UIService.Open<HeroCardsPanelService>();
                break;
            case PromoWayEnum.HeroCardsPanel_Item:
                API.UIService.Open<HeroCardsPanelService>(
                    new HeroCardsPanelService.Arguments(HeroCardsPanelService.FromWorld, HeroCardsPanel.TabType.ITEM)
                );
                break;
            case PromoWayEnum.PubRecruit:
                if (!API.DataService.StateRunning<MainCityDataService>())
                    API.DataService.Open<MainCityDataService>();
                API.UIService.Open<PubRecruitPanelService>();
                break;
            case PromoWayEnum.Train when !TrainGeneralPanelService.IsOpen:
                TrainGeneralPanelService.ShowRequirement();
                break;
            case PromoWayEnum.Train:
                API.GoToTools.GoToWindow<TrainGeneralPanelService>();
                break;
            case PromoWayEnum.SpecialRes:
                Search(CreatureLand);
                break;
            case PromoWayEnum.MapSoldier:
                Search(SoldierLand);
                break;
            case PromoWayEnum.MapTreasure or PromoWayEnum.Map:
                API.GoToTools.GoToTile(API.Role.MainCityPos);
                break;
            case PromoWayEnum.GrowthReward:
                API.UIService.Open<GrowthRewardPanelService>();
                break;
            case PromoWayEnum.OperaActivity:
                API.UIService.Open<OperationActivityService>();
                break;
            case PromoWayEnum.CountryShop:
                if (CountryShopPanelService.CheckAccess())
                    API.UIService.Open<CountryShopPanelService>();
                break;
            case PromoWayEnum.ExchangeShop:
                API.UIService.Open<WelfarePanelService>(
                    new WelfarePanelService.Arguments(WelfarePanel.SubPanel.ExchangeItem)
                );
                break;
            case PromoWayEnum.Arena:
                var shop = new CDialogDataFromOuter(ArenaShop, "UI_ShopAthletics_Title", null, null);
                API.UIService.Open<CDialogPanelService>(VarStores.Of(shop));
                break;
        }
    }

    /// <summary>
    /// Returns whether the player can increase their power in this way. Some worlds lack the kind of land that is
    /// needed.
    /// </summary>
    public static bool IsAvailable(PromoWayEnum way) =>
        way switch
        {
            PromoWayEnum.SpecialRes => HasLand(CreatureLand),
            PromoWayEnum.MapSoldier => HasLand(SoldierLand),
            _ => true,
        };

    static bool HasLand(int kind) => Tables.Get<DResourceSearchSer>()?.GetResInfoList(kind).Count > 0;

    static void Search(int kind) =>
        API.GoToTools.GoToWindow<ResearchPanelService>(VarStores.Of(new ResearchPanelService.Arguments(kind)));
}
