namespace Ordovan.GameLogic.UI;

/// <summary>The origin of a revealed hero or card.</summary>
public enum HeroCardSouce
{
    None = 0,

    /// <summary>The player has won the hero in the pub.</summary>
    PubRecruit = 1,

    /// <summary>The hero or card was part of a reward.</summary>
    RewardGet = 2,

    /// <summary>The hero came with a mail.</summary>
    MailGet = 3,

    /// <summary>The hero or card was put together from fragments.</summary>
    Fragment = 4,

    /// <summary>The card is a piece of equipment that the player has forged, or got by using an item.</summary>
    EquipCompound = 5,

    /// <summary>Not a new hero: one of the player's heroes has a new star.</summary>
    HeroUpgradeStage = 10,

    /// <summary>Not a new hero: one of the player's heroes has evolved.</summary>
    HeroEvo = 11,
}
