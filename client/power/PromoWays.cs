namespace Ordovan.GameLogic.Service;

/// <summary>The places where players can increase their power. The values are those in the score table.</summary>
public enum PromoWayEnum
{
    /// <summary>The list of the player's heroes.</summary>
    HeroCardsPanel = 1,

    /// <summary>The search for land that gives its owner a bonus, such as horses.</summary>
    SpecialRes,
    PubRecruit,

    /// <summary>The training of heroes.</summary>
    Train,

    /// <summary>The treasures near the player's main city.</summary>
    MapTreasure,

    /// <summary>The window that leads to the long-term activities in which players earn heroes.</summary>
    GrowthReward,

    /// <summary>The window with the activities.</summary>
    OperaActivity,

    /// <summary>The surroundings of the player's main city.</summary>
    Map,

    /// <summary>The search for training yards, which alliances can hold.</summary>
    MapSoldier,

    /// <summary>The player's items.</summary>
    HeroCardsPanel_Item,

    /// <summary>The shop of the player's nation.</summary>
    CountryShop,

    /// <summary>The page where the player exchanges items.</summary>
    ExchangeShop,

    /// <summary>The shop of the arena.</summary>
    Arena,
}

/// <summary>Functions that open the windows and places where players can increase a part of their power.</summary>
static class PromoWays
{
    /// <summary>The group of land with bonuses in the table of the land search.</summary>
    const int LandWithBonus = 3;

    public static void Open(PromoWayEnum way)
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
                OpenLandSearch(LandWithBonus);
                break;
            case PromoWayEnum.MapSoldier:
                OpenLandSearch(ResearchPanelService.SoldierCardGroup);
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
                API.UIService.Open<WelfarePanelService>(new WelfarePanelService.Arguments(WelfarePage.Exchange));
                break;
            case PromoWayEnum.Arena:
                ArenaWindows.OpenShop();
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
            PromoWayEnum.SpecialRes => HasLand(LandWithBonus),
            PromoWayEnum.MapSoldier => HasLand(ResearchPanelService.SoldierCardGroup),
            _ => true,
        };

    static bool HasLand(int kind) => Tables.Get<DResourceSearchSer>()?.GetResInfoList(kind).Count > 0;

    static void OpenLandSearch(int kind) =>
        API.GoToTools.GoToWindow<ResearchPanelService>(VarStores.Of(new ResearchPanelService.Arguments(kind)));
}
