namespace Ordovan.GameLogic.Service;

/// <summary>The places where players can increase their power. The values are those in the score table.</summary>
public enum PromoWayEnum
{
    HeroCardsPanel = 1,
    SpecialRes,
    PubRecruit,
    Train,
    MapTreasure,
    GrowthReward,
    OperaActivity,
    Map,
    MapSoldier,
    HeroCardsPanel_Item,
    CountryShop,
    ExchangeShop,
    Arena,
}

/// <summary>The window that explains the player's power, and how to increase it.</summary>
public sealed class ForceIncreasePanelService : WindowService<ForceIncreasePanel>
{
    public void UpdateShow() => Shown?.UpdateShow();
}
