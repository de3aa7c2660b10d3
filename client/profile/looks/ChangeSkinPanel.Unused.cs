namespace Ordovan.GameLogic.UI;

// Older names of the selected look.
public sealed partial class ChangeSkinPanel
{
    StyleConfInfo? mLastOuterStyleConfInfo => selectedLook;
    int mStyleConfInfoId => selectedLook?.ID ?? 0;
}
