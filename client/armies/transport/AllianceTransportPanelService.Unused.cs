/*
 * Lets this partial class read the selected army under a second name.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class AllianceTransportPanelService
{
    ArmyItem? mArmyInfo => chosen;
}
