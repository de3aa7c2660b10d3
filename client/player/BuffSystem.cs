namespace Ordovan.GameLogic.Manager;

public sealed class BuffSystem
{
    public void Reset() { }
    public void Destroy() { }
}
