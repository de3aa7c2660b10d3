namespace Ordovan.GameLogic.UI;

/// <summary>An army of the player's that is being attacked.</summary>
public sealed class FightArmyItemData;
