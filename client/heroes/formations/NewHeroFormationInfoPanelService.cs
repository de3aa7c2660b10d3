namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window about a hero's formations. From a certain level on, the player can replace them by
/// others.
/// </summary>
public sealed class NewHeroFormationInfoPanelService : HeroFormationInfoService<NewHeroFormationInfoPanel>;
