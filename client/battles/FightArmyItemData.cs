namespace Ordovan.GameLogic.UI;

/// <summary>An army of the player's that fights, and the tile where it does.</summary>
public sealed record FightArmyItemData(ArmyInfo armyInfo, int nDataX, int nDataY);
