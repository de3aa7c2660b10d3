namespace Ordovan.GameLogic.UI;

public sealed partial class ChooseArmyPanel
{
    MarchPlan? mChooseArmyLogic => plan;
}
