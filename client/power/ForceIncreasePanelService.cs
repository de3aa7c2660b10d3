namespace Ordovan.GameLogic.Service;

/// <summary>Where a way to more power leads. The numbers stand in the score table.</summary>
public enum PromoWayEnum
{
    HeroCardsPanel = 1, SpecialRes, PubRecruit, Train, MapTreasure, GrowthReward, OperaActivity, Map, MapSoldier,
    HeroCardsPanel_Item, CountryShop, ExchangeShop, Arena,
}

/// <summary>Shows what the player's power is made of, and how to raise it.</summary>
public sealed class ForceIncreasePanelService : WindowService<ForceIncreasePanel>
{
    public void UpdateShow() => Shown?.UpdateShow();
}
