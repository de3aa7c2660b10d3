/*
 * Exposes the window's fort flag read-only.
 */
namespace Ordovan.GameLogic.UI;

public sealed partial class RecruitPanel
{
    /// <summary>
    /// Changes only when OnShow finds the army.
    /// </summary>
    bool bFlag => isInFort;
}
