namespace Ordovan.GameLogic.Service;

/// <summary>The purpose of the card that the player needs.</summary>
public enum AcquirType
{
    /// <summary>A card for a hero's soldiers, such as one that unlocks or trains them.</summary>
    Soldier = 0,

    /// <summary>A card that improves a hero's skill.</summary>
    Skill = 1,

    /// <summary>A card of a hero.</summary>
    Hero = 2,

    /// <summary>A card with which a hero evolves.</summary>
    HeroEvoCard = 3,
}

/// <summary>The places where the player can get a card.</summary>
public enum AcquirGetWay
{
    /// <summary>The guests of the pub.</summary>
    PubRecruit = 0,

    /// <summary>Places on the world map.</summary>
    Map = 1,
    NationShop = 3,
    ExploitShop = 4,
}

/// <summary>
/// The service for the window that says where to get a card, and leads the player there.
/// </summary>
public sealed class AcquiringWayPanelService : WindowService<AcquiringWayPanel>
{
    /// <summary>The card that the player needs. Only one of the values after its kind is set.</summary>
    /// <param name="Card">The ID of a hero, or of a card with which a hero evolves.</param>
    /// <param name="Soldiers">The soldiers whose card the player needs, by their id in the table
    /// "SoldierSubTypeLv".</param>
    /// <param name="HeroColor">The quality of the hero whose skill needs a treatise.</param>
    public sealed record Arguments(AcquirType Kind, string Card = "", int Soldiers = 0, int HeroColor = 0);

    /// <summary>
    /// Says where to get the card of a hero. If the player already has the hero, the card brings a star.
    /// </summary>
    public static void OpenForHero(string hero) => Open(new(AcquirType.Hero, Card: hero));

    /// <summary>Says where to get a card with which a hero evolves.</summary>
    public static void OpenForEvolution(string card) => Open(new(AcquirType.HeroEvoCard, Card: card));

    /// <summary>Says where to get the treatises for the skill of heroes of this quality.</summary>
    public static void OpenForSkill(int heroColor) => Open(new(AcquirType.Skill, HeroColor: heroColor));

    /// <summary>Says where to get the card that unlocks, trains or promotes these soldiers.</summary>
    public static void OpenForSoldiers(int soldiers) => Open(new(AcquirType.Soldier, Soldiers: soldiers));

    static void Open(Arguments arguments) => API.UIService.Open<AcquiringWayPanelService>(arguments);

    protected override AcquiringWayPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<AcquiringWayPanel>(varStore);
}
