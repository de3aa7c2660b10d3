/*
 * Reports normal priority; its update and deep reset do nothing.
 */
namespace Ordovan.Core.Helpers;

public sealed class GuiHelper : BaseHelper, IUpdate
{
    public override int Prior => SystemPrior.PRIOR_NORMAL;
    public void Update() { }
    public void ResetDeep() { }
}
