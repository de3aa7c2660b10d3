/*
 * Accepts three calls about pools and does nothing in any of them.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class GlobalPoolManager
{
    public void DestroyImgs() { }
    public void ReloadEntryCity() { }
    public void Destroy() { }
}
