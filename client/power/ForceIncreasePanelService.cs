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

/// <summary>The window that explains the player's power, and how to increase it.</summary>
public sealed class ForceIncreasePanelService : WindowService<ForceIncreasePanel>
{
    public void UpdateShow() => Shown?.UpdateShow();
}
