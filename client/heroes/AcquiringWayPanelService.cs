namespace Ordovan.GameLogic.Service;

public enum AcquirType
{
    Soldier = 0,
    Skill = 1,
    Hero = 2,
    HeroEvoCard = 3,
}

/// <summary>
/// The places where the player can get a card. The values after the nation shop are used by the client only.
/// </summary>
public enum AcquirGetWay
{
    PubRecruit = 0,
    Map = 1,
    NationShop = 3,
    ExploitShop = 4,
}

/// <summary>
/// The service for the window that says where to get a card, and leads the player there. The arguments are an <see
/// cref="AcquirType"/>, and the level type of the soldiers, the colour or the hero.
/// </summary>
public sealed class AcquiringWayPanelService : WindowService<AcquiringWayPanel>
{
    protected override AcquiringWayPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<AcquiringWayPanel>(varStore);
}
