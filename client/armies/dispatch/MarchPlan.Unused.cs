/*
 * Adds no behaviour of its own: the classes only hand their constructor arguments to their bases.
 */
namespace Ordovan.GameLogic.Scene.World;

// The older names of plans for marches and fights.

public abstract class ChooseArmyLogicBase(MarchType purpose, int x, int y) : MarchPlan(purpose, x, y);

public sealed class ChooseArmyLogicWorldMap(MarchType purpose, int x, int y) : MapMarch(purpose, x, y);

public sealed class ChooseArmyLogicInnerCity(int x, int y) : RegionAttack(x, y);

public sealed class ChooseArmyLogicChallenge(int x, int y) : ChallengeAttempt(x, y);

public abstract partial class MarchPlan
{
    /// <summary>
    /// Runs the override of Send in the plan's own class, for example MapMarch.
    /// </summary>
    public void OnSendChooseArmy(MarchChoice choice) => Send(choice);
}
