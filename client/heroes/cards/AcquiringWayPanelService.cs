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
    /// <summary>The kind of card that the player needs, and whom or what it is for.</summary>
    /// <param name="Hero">For <see cref="AcquirType.Hero"/>, the hero whose card is needed. For HeroEvoCard, the needed
    /// card itself. Null for others.</param>
    /// <param name="Soldiers">The soldiers whose card the player needs, by their id in the table "SoldierSubTypeLv". 0
    /// for others.</param>
    /// <param name="Color">The quality of the hero whose skill needs a card. 0 for others.</param>
    public sealed record Arguments(AcquirType Kind, General? Hero = null, int Soldiers = 0, int Color = 0);

    protected override AcquiringWayPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<AcquiringWayPanel>(varStore);
}
