/*
 * Sends nothing: SendCustom leaves a note with Shell and returns false, whatever its arguments
 * are.
 */
namespace Ordovan.Core.Helpers;

public sealed class NetHelper : BaseHelper, IUpdate
{
    public override int Prior => SystemPrior.PRIOR_MIDDLE;
    public void Update() { }
    public void Reset() { }

    public bool SendCustom(int iMSG, VarStore? varStore)
    {
        Shell.Note("The game connection");
        return false;
    }
}
