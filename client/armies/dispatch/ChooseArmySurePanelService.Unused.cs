/*
 * Forwards to the chosen row and to ReturnToMap.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class ChooseArmySurePanelService
{
    ArmyItem? mArmyInfo => chosen;

    /// <summary>
    /// Sends no march order itself.
    /// </summary>
    void OnSureChooseArmy() => ReturnToMap();
}
