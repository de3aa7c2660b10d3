namespace Ordovan.GameLogic.Service;

/// <summary>Soldiers that a window is about, and the hero who leads them or could lead them.</summary>
/// <param name="Soldiers">An id of the table "SoldierSubTypeLv", which stands for a kind and its level.</param>
/// <param name="ArePromoted">Whether the soldiers have just been promoted.</param>
public sealed record SoldiersOfHero(General Hero, int Soldiers, bool ArePromoted = false);
