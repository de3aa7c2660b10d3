/*
 * Derives the kind of window from IsNew, which alone decides it.
 */
using UIType = Ordovan.GameLogic.Service.AllianceBuildUPanelSvr.UIType;

namespace Ordovan.GameLogic.UI;

public sealed partial class AllianceBuildUPanel
{
    UIType muiType => IsNew ? UIType.NewBuild : UIType.UpgradeBuild;
}
