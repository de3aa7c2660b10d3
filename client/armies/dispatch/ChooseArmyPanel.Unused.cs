/*
 * Forwards second names to the panel's plan, lesson and CanLearn, including its message.
 */
namespace Ordovan.GameLogic.UI;

public sealed partial class ChooseArmyPanel
{
    MarchPlan? mChooseArmyLogic => plan;
    string mPropLimitType => lesson;

    bool Attackable(ArmyItem row) => CanLearn(row);
}
