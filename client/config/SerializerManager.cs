/*
 * Declares a manager whose update and destroy steps do nothing.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class SerializerManager
{
    public void Update() { }
    public void Destroy() { }
}
