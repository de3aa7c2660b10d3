namespace Ordovan.GameLogic.UI;

/// <summary>The origin of a revealed hero.</summary>
public enum HeroCardSouce
{
    None = 0,
    PubRecruit = 1,
    RewardGet = 2,
    MailGet = 3,
    Fragment = 4,
    EquipCompound = 5,
    HeroUpgradeStage = 10,
    HeroEvo = 11,
}
