/*
 * Derives the window's mode from IsNew, so it needs no state.
 */
using UIType = Ordovan.GameLogic.Service.PersonalBuildUPanelSvr.UIType;

namespace Ordovan.GameLogic.UI;

public sealed partial class PersonalBuildUPanel
{
    UIType muiType => IsNew ? UIType.NewBuild : UIType.UpgradeBuild;
}
