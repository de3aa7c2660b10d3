namespace Ordovan.GameLogic.UI;

/// <summary>One of the player's armies that is fighting, and the tile where it fights.</summary>
public sealed record FightArmyItemData(ArmyInfo armyInfo, int nDataX, int nDataY);
