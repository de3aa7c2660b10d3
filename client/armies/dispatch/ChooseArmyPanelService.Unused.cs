/*
 * Reads the service's current plan under a second name, null until OnStart sets it.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class ChooseArmyPanelService
{
    MarchPlan? mChooseArmy => plan;
}
