namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use, like <see cref="HeroCardInfoPanel"/>: a formation in the list of those that the hero knows.
/// </summary>
/// <param name="mShowEffect">Whether to highlight the formation, because it has just replaced another one.</param>
public sealed record HeroFormationCellClass(DFormationInfo mCurrentInfo, bool mShowEffect);
