namespace Ordovan.GameLogic.Service;

public enum AcquirType { Soldier = 0, Skill = 1, Hero = 2, HeroEvoCard = 3 }

/// <summary>Where the player gets something; the numbers after the country's shop are our own.</summary>
public enum AcquirGetWay { PubRecruit = 0, Map = 1, NationShop = 3, ExploitShop = 4 }

/// <summary>
/// Tells where a card comes from, and leads there. Started with an <see cref="AcquirType"/> and the soldiers' level type, the colour or the hero.
/// </summary>
public sealed class AcquiringWayPanelService : WindowService<AcquiringWayPanel>
{
    protected override AcquiringWayPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<AcquiringWayPanel>(varStore);
}
