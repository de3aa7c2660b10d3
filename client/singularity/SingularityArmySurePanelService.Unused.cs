/*
 * Gives the chosen army and the return to the map second names.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class SingularityArmySurePanelService
{
    ArmyItem? mArmyInfo => chosen;

    void OnSureChooseArmy() => ReturnToMap();
}
