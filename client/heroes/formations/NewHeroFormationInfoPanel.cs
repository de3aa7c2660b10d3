namespace Ordovan.GameLogic.UI;

/// <summary>A hero's formations: the positions in each, and its advantages.</summary>
[Layout("NewHeroFormationInfoPanel")]
public sealed class NewHeroFormationInfoPanel : HeroFormationInfoBase;
